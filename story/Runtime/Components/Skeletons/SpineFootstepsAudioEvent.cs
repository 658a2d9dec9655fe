/*
 * Turns the events of several skeletons into footsteps on one FootstepSounds. OnReady collects all
 * skeletons below the object, gathers the matching events of each into one list and subscribes to
 * each; OnEvent plays a step when the raised event is in that list.
 */
namespace Corvel;

/// <summary>Plays a character's footstep whenever one of its skeletons raises one of the named animation events.</summary>
public class SpineFootstepsAudioEvent : Component
{
    /// <summary>Separated by commas, without spaces.</summary>
    public string footstepEventNames = "";
    public bool logDebugMessage;

    private readonly List<SkeletonAnimation> _skeletons = [];
    private readonly List<SkeletonEvent> _events = [];
    private FootstepSounds? _footstepSounds;

    public override void OnReady()
    {
        _footstepSounds = GameObject.Get<FootstepSounds>();
        if (_footstepSounds is null)
        {
            Ferrow.Log.Error($"Footstep sounds is null :{Name}", this);
            return;
        }

        // All skeletons but the visible one are inactive.
        GameObject.GetAll(_skeletons, Scope.AllChildren);
        if (_skeletons.Count == 0)
            Ferrow.Log.Error($"No SkeletonAnimation components found under {Name}", this);
        foreach (SkeletonAnimation skeleton in _skeletons)
        {
            if (skeleton.Data is null)
            {
                Ferrow.Log.Error($"Anim is invalid:{Name}", this);
                // One skeleton without data silences the whole character: those already subscribed
                // keep their handler, but the empty list matches nothing.
                _events.Clear();
                return;
            }
            Subscribe(skeleton, skeleton.Data);
        }
    }

    public override void OnDestroy()
    {
        // The list may hold skeletons that were not subscribed; removing the handler from them has
        // no effect.
        foreach (SkeletonAnimation skeleton in _skeletons)
            skeleton.Happened -= OnEvent;
    }

    public void Play() => _footstepSounds.OrNull()?.PlayFootstep();

    private void Subscribe(SkeletonAnimation skeleton, SkeletonData data)
    {
        // Names are compared exactly: "step_L,step_R" gives two usable names, while a space after
        // the comma would become part of the second.
        string[] names = footstepEventNames.Split(',');
        int countBefore = _events.Count;
        _events.AddRange(data.Events.Where(candidate => names.Contains(candidate.Name)));
        // The list is shared, so only its growth shows whether this skeleton contributed an event.
        if (_events.Count == countBefore)
            Ferrow.Log.Error(
                $"None of the specified event names ('{footstepEventNames}') found on {Name} - {skeleton.Name}",
                this
            );
        skeleton.Happened += OnEvent;
    }

    private void OnEvent(SkeletonEvent raised)
    {
        if (logDebugMessage)
            Ferrow.Log.Info($"Spine animation event:{raised.Name}", this);
        if (_events.Contains(raised))
            Play();
    }
}
