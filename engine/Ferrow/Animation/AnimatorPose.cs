/*
 * Resolves each path that the controller's clips address to an object once, then on every call to
 * Show writes the layers' blended result to those objects. Values and sprites follow the same
 * scheme: remember what was there when animation takes hold, write while it lasts, put it back
 * once when it ends. Animator undoes IK and root motion before it calls Show or Release, and drops
 * this object when its controller changes, since the arrays are sized for one controller.
 */
namespace Ferrow;

/// <summary>
/// Applies an animator's clips to its object and children. Only values that a playing state animates are written; when none does
/// any more, the value is restored.
/// </summary>
internal sealed class AnimatorPose
{
    private readonly Animator _animator;
    private readonly (string Path, ClipProperty Property)[] _channels;
    private readonly AnimatedPart?[] _parts;
    /// <summary>
    /// An entry means something only while the same index in _isMoved is true.
    /// </summary>
    private readonly float[] _rest;
    private readonly bool[] _isMoved;
    private readonly AnimatedPart?[] _spriteTargets;
    private readonly Sprite?[] _restSprites;
    private readonly bool[] _isSpriteSet;

    public AnimatorPose(Animator animator, AnimatorController controller)
    {
        _animator = animator;
        _channels = controller.Channels;
        _rest = new float[_channels.Length];
        _isMoved = new bool[_channels.Length];
        _restSprites = new Sprite?[controller.SpritePaths.Length];
        _isSpriteSet = new bool[_restSprites.Length];

        Dictionary<string, AnimatedPart?> parts = [];
        // Keeps the order of the controller's channels, so one index serves here and in each
        // state's Curves.
        _parts = Array.ConvertAll(_channels, channel => FindPart(channel.Path));
        _spriteTargets = Array.ConvertAll(controller.SpritePaths, FindPart);

        AnimatedPart? FindPart(string path)
        {
            if (parts.TryGetValue(path, out AnimatedPart? part))
                return part;
            part = AnimatedPart.Find(animator.Transform, path);
            if (part is null)
                Log.Warning(
                    $"{animator.Name}: clips of \"{controller.Name}\" move \"{path}\", and there is no such object.",
                    animator
                );
            // A null is stored too, so a missing path that several channels share is searched for
            // and warned about once.
            return parts[path] = part;
        }
    }

    public void Show(AnimatorLayer[] layers)
    {
        for (int i = 0; i < _parts.Length; i++)
            if (_parts[i] is { IsGone: false } part)
                Move(i, part, layers);
        for (int i = 0; i < _spriteTargets.Length; i++)
            if (_spriteTargets[i] is { IsGone: false } part)
                SetPicture(i, part, layers);
    }

    /// <summary>Restores every animated value to what it was before.</summary>
    public void Release() => Show([]);

    private void Move(int channel, AnimatedPart part, AnimatorLayer[] layers)
    {
        (string path, ClipProperty property) = _channels[channel];
        // Clips change the position of the animator's own object only through root motion.
        bool isOwnPosition = path == "" && property is ClipProperty.X or ClipProperty.Y or ClipProperty.Z;
        // Turning MovesRoot on during play makes these channels count as unmoved, so the next Show
        // restores them.
        bool isRootMotion = _animator.MovesRoot && path == _animator.RootBone && RootMotion.Includes(property);
        bool mayMove = !isOwnPosition && !isRootMotion;
        bool isMoved = false;
        foreach (AnimatorLayer layer in layers)
            isMoved |= mayMove && layer.Moves(channel);
        // Read only on the first moved frame; later the part holds an animated value.
        if (isMoved && !_isMoved[channel])
            _rest[channel] = part.Get(property);
        if (isMoved || _isMoved[channel])
        {
            // Starting from the rest value keeps partial weights from adding up: with rest 10, a
            // clip at 20 and weight 0.5, each frame gives 15, not 15 and then 17.5.
            float value = _rest[channel];
            if (isMoved)
                foreach (AnimatorLayer layer in layers)
                    value = layer.Blend(channel, value);
            part.Set(property, value);
        }
        // After the one restoring write this is false, and other code's changes to the value stay.
        _isMoved[channel] = isMoved;
    }

    private void SetPicture(int index, AnimatedPart part, AnimatorLayer[] layers)
    {
        Sprite? sprite = null;
        // Null means that the layer has no say, so the last layer with a sprite wins.
        foreach (AnimatorLayer layer in layers)
            sprite = layer.SpriteOf(index) ?? sprite;
        if (sprite is not null && !_isSpriteSet[index])
            _restSprites[index] = part.Sprite;
        if (sprite is not null || _isSpriteSet[index])
            part.Sprite = sprite ?? _restSprites[index];
        _isSpriteSet[index] = sprite is not null;
    }
}
