namespace TLW;

/// <summary>A timeline clip that animates a character from the motion that other tracks give it.</summary>
public abstract class CharacterAnimationShot : TrackClip;

/// <summary>Takes over the bound character's animation while its clip runs, and measures how far the character has moved.</summary>
internal abstract class CharacterAnimationBehaviour(CharacterAnimationShot shot) : ClipBehaviour
{
    private Char? _character;
    private Vector3? _lastFramePosition;
    private bool _hasWarned;

    public override void OnFrame(FerrowObject? binding)
    {
        _character = _character.OrNull() ?? TrackInputs.FindBound<Char>(binding);
        if (_character is null || !IsSuitable(_character))
            return;
        _character.ActiveCharacterAnimationShot = shot;
        Vector3 position = _character.Transform.Position;
        Animate(_character, position - _lastFramePosition);
        _lastFramePosition = position;
    }

    public override void OnPause()
    {
        if (_character?.ActiveCharacterAnimationShot == shot)
            _character.ActiveCharacterAnimationShot = null;
        _lastFramePosition = null;
    }

    /// <summary>Why the track cannot animate this character; none when it can.</summary>
    protected abstract string? FindSetupError(Char character);

    /// <param name="movement">Since the last frame; none in the clip's first frame.</param>
    protected abstract void Animate(Char character, Vector3? movement);

    private bool IsSuitable(Char character)
    {
        if (FindSetupError(character) is not { } error)
            return true;
        if (!_hasWarned)
            TLWDebug.LogWarning(error, character);
        _hasWarned = true;
        return false;
    }
}
