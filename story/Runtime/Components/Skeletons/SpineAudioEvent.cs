/*
 * Ties one named skeleton event to one sound. OnReady checks the references, looks the event up by
 * name once and subscribes; OnEvent then compares each raised event with the one found and calls
 * Play, which other code may call as well.
 */
namespace Corvel;

/// <summary>Plays a sound, at a slightly random pitch, whenever a skeleton's animation raises the named event.</summary>
public sealed class SpineAudioEvent : Component
{
    public SkeletonAnimation? skeletonAnimation;
    public string eventName = "";
    public AudioSource? audioSource;
    public AudioClip? audioClip;
    public float basePitch = 1;
    public float randomPitchOffset = 0.1f;
    public bool logDebugMessage;

    private SkeletonEvent? _event;

    public override void OnReady()
    {
        if (!audioSource.Alive())
            Ferrow.Log.Error($"Audio source is null on start:{Name}", this);
        else if (!skeletonAnimation.Alive())
            Ferrow.Log.Error($"Anim is null on start:{Name}", this);
        else if (skeletonAnimation.Data is null)
            Ferrow.Log.Error($"Anim is invalid on start:{Name}", this);
        else
            Subscribe(skeletonAnimation, skeletonAnimation.Data);
    }

    /// <summary>
    /// Removing a handler that was not added does nothing, so this also holds after a failed
    /// OnReady.
    /// </summary>
    public override void OnDestroy() => skeletonAnimation?.Happened -= OnEvent;

    public void Play()
    {
        if (!audioSource.Alive() || !audioClip.Alive())
            return;
        // With the defaults, 1 and 0.1, the pitch falls between 0.9 and 1.1.
        audioSource.Pitch = basePitch + Chance.Float(-randomPitchOffset, randomPitchOffset);
        audioSource.PlayOnce(audioClip);
    }

    private void Subscribe(SkeletonAnimation skeleton, SkeletonData data)
    {
        _event = data.Events.FirstOrDefault(candidate => candidate.Name == eventName);
        if (_event is null)
            Ferrow.Log.Error($"Event data is null on start:{Name} - {skeleton.Name}", this);
        // Subscribes even without a match, so the debug message can still list the events that are
        // raised.
        skeleton.Happened += OnEvent;
    }

    private void OnEvent(SkeletonEvent raised)
    {
        if (logDebugMessage)
            Ferrow.Log.Info($"Spine animation event:{raised.Name}", this);
        if (raised == _event)
            Play();
    }
}
