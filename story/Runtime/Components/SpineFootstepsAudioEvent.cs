/*
 * Subscribes to the events of the skeletons below its object and plays a footstep when one of the
 * configured events arrives. OnReady finds the sounds and the skeletons, Follow gathers the
 * matching events into one list shared by all skeletons, and OnEvent checks each arriving event
 * against it. OnDestroy drops the subscriptions.
 */
using TLW;

namespace Corvel;

/// <summary>Lets a character's steps be heard when his skeletons' animations say that a foot comes down.</summary>
public class SpineFootstepsAudioEvent : Component
{
    public string footstepEventNames = ""; // with commas between them
    public bool logDebugMessage;

    private readonly List<SkeletonAnimation> _skeletons = [];
    private readonly List<SkeletonEvent> _events = [];
    private FootstepSounds? _footstepSounds;

    public override void OnReady()
    {
        _footstepSounds = GameObject.Get<FootstepSounds>();
        if (_footstepSounds == null)
        {
            Ferrow.Log.Error($"Footstep sounds is null :{Name}", this);
            return;
        }
        GameObject.GetAll(_skeletons, Scope.AllChildren);
        if (_skeletons.Count == 0)
            Ferrow.Log.Error($"No SkeletonAnimation components found under {Name}", this);
        foreach (SkeletonAnimation skeleton in _skeletons)
            Follow(skeleton);
    }

    public override void OnDestroy()
    {
        foreach (SkeletonAnimation skeleton in _skeletons)
            skeleton.Happened -= OnEvent;
    }

    public void Play() => _footstepSounds.OrNull()?.PlayFootstep();

    private void Follow(SkeletonAnimation skeleton)
    {
        // Names must match exactly: "left,right" gives two names, while a space after the comma
        // would become part of the second.
        string[] names = footstepEventNames.Split(',');
        // The list may already hold earlier skeletons' events, so only growth beyond this count
        // shows that this one added any: 2 before and 2 after logs the error.
        int known = _events.Count;
        foreach (SkeletonEvent it in skeleton.Data?.Events ?? [])
        {
            if (names.Contains(it.Name))
                _events.Add(it);
        }
        if (_events.Count == known)
        {
            Ferrow.Log.Error(
                $"None of the specified event names ('{footstepEventNames}') found on {Name} - {skeleton.Name}",
                this
            );
        }
        skeleton.Happened += OnEvent;
    }

    private void OnEvent(SkeletonEvent it)
    {
        if (logDebugMessage)
            Ferrow.Log.Info($"Spine animation event:{it.Name}", this);
        if (_events.Contains(it))
            Play();
    }
}
