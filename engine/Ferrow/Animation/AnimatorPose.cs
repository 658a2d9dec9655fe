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
    private readonly float[] _rest;
    private readonly bool[] _isMoved;
    private readonly AnimatedPart?[] _pictures;
    private readonly Sprite?[] _restPictures;
    private readonly bool[] _isPictureSet;

    public AnimatorPose(Animator animator, AnimatorController controller)
    {
        _animator = animator;
        _channels = controller.Channels;
        _rest = new float[_channels.Length];
        _isMoved = new bool[_channels.Length];
        _restPictures = new Sprite?[controller.PicturePaths.Length];
        _isPictureSet = new bool[_restPictures.Length];

        Dictionary<string, AnimatedPart?> parts = [];
        _parts = Array.ConvertAll(_channels, channel => FindPart(channel.Path));
        _pictures = Array.ConvertAll(controller.PicturePaths, FindPart);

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
            return parts[path] = part;
        }
    }

    public void Show(AnimatorLayer[] layers)
    {
        for (int i = 0; i < _parts.Length; i++)
            if (_parts[i] is { IsGone: false } part)
                Move(i, part, layers);
        for (int i = 0; i < _pictures.Length; i++)
            if (_pictures[i] is { IsGone: false } part)
                SetPicture(i, part, layers);
    }

    /// <summary>Restores every animated value to what it was before.</summary>
    public void Release() => Show([]);

    private void Move(int channel, AnimatedPart part, AnimatorLayer[] layers)
    {
        (string path, ClipProperty property) = _channels[channel];
        // Clips change the position of the animator's own object only through root motion.
        bool isOwnPosition = path == "" && property is ClipProperty.X or ClipProperty.Y or ClipProperty.Z;
        bool isRootMotion = _animator.MovesRoot && path == _animator.RootBone && RootMotion.Includes(property);
        bool mayMove = !isOwnPosition && !isRootMotion;
        bool isMoved = false;
        foreach (AnimatorLayer layer in layers)
            isMoved |= mayMove && layer.Moves(channel);
        if (isMoved && !_isMoved[channel])
            _rest[channel] = part.Get(property);
        if (isMoved || _isMoved[channel])
        {
            float value = _rest[channel];
            if (isMoved)
                foreach (AnimatorLayer layer in layers)
                    value = layer.Blend(channel, value);
            part.Set(property, value);
        }
        _isMoved[channel] = isMoved;
    }

    private void SetPicture(int index, AnimatedPart part, AnimatorLayer[] layers)
    {
        Sprite? picture = null;
        foreach (AnimatorLayer layer in layers)
            picture = layer.PictureOf(index) ?? picture;
        if (picture is not null && !_isPictureSet[index])
            _restPictures[index] = part.Sprite;
        if (picture is not null || _isPictureSet[index])
            part.Sprite = picture ?? _restPictures[index];
        _isPictureSet[index] = picture is not null;
    }
}
