namespace TLW;

/// <summary>Decides how strongly a draggable's slide sound plays, and when it knocks against an end of its track.</summary>
internal sealed class DragSounds(Moveable_Drag draggable)
{
    /// <summary>How far along the track the object must leave an end before that end sounds again.</summary>
    private const float EndMargin = 0.03f;
    private const float EndTolerance = 1e-5f;

    private float _lastTrackValue;
    private bool _hasStepped;
    private bool _canPlayEndSound;

    public void OnPhysicsStep() => _hasStepped = true;

    /// <summary>An object that was placed on its track did not slide there.</summary>
    public void IgnoreJump() => _lastTrackValue = draggable.trackValue;

    public void UpdateMoveSound()
    {
        // A frame without a physics step shows no movement, and would start to fade the sound out in mid-slide.
        if (!_hasStepped)
            return;
        _hasStepped = false;

        if (draggable.MoveSound is not null)
            draggable.PlayMoveSound(GetIntensity());
        _lastTrackValue = draggable.trackValue;
    }

    public void UpdateEndSound()
    {
        float value = draggable.trackValue;
        bool isAtEnd = value < EndTolerance || (value > 1 - EndTolerance && !draggable.onlyPlayLowerCollisionSound);
        if (value is > EndMargin and < 1 - EndMargin)
            _canPlayEndSound = true;
        else if (isAtEnd && _canPlayEndSound)
        {
            _canPlayEndSound = false;
            draggable.PlayCollideSound();
        }
    }

    private float GetIntensity() =>
        draggable.ActiveTrack is { } track
            ? track.GetMoveSoundIntensity(draggable.trackValue - _lastTrackValue)
            : draggable.Rigidbody?.Velocity.Length() ?? 0;
}
