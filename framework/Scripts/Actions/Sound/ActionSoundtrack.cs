/*
 * Holds what the music and ambience actions have in common; a subclass only names its engine
 * through GetSoundtrack. AssignValues fetches that engine and the parameter values, and has to
 * come before Run and Skip, which do nothing without a live engine. The first Run calls Start,
 * which issues the command through Perform and works out the wait. Later Runs either end the
 * action or, when it waits for the whole track, poll the engine. Skip issues the same command with
 * a transition time of 0.
 */
namespace TLW;

public enum MusicAction
{
    Play,
    Stop,
    Crossfade,
    ResumeLastStopped,
}

/// <summary>Plays, queues, stops or resumes the tracks of a soundtrack. The factories make actions of the kind <typeparamref name="TSelf"/>.</summary>
public abstract class ActionSoundtrack<TSelf> : Action
    where TSelf : ActionSoundtrack<TSelf>, new()
{
    public int trackID;
    public int trackIDParameterID = -1;
    public float fadeTime;
    public int fadeTimeParameterID = -1;
    public bool loop;
    /// <summary>
    /// A queued track may start much later, so a queued action waits neither for the transition nor
    /// for the end of the track.
    /// </summary>
    public bool isQueued;
    public bool resumeFromStart = true;
    public bool resumeIfPlayedBefore;

    /// <summary>Waits for the end of the track; <see cref="Action.willWait"/> only waits for the transition.</summary>
    public bool willWaitComplete;
    public MusicAction musicAction;
    public float loopingOverlapTime;

    private Soundtrack? _soundtrack;

    public override ActionCategory Category => ActionCategory.Sound;

    /// <summary>A repeat would queue a track twice, or restart the one that is playing.</summary>
    public override bool RepeatsWhenSkipped => false;

    /// <summary>
    /// Looping rules this out because the track would have no end. Stop and resume are excluded
    /// too, even with willWaitComplete set.
    /// </summary>
    private bool WaitsForCompletion =>
        willWaitComplete && !loop && !isQueued && musicAction is MusicAction.Play or MusicAction.Crossfade;

    /// <summary>
    /// The wait requested here covers only the transition; to wait for the whole track, a caller
    /// sets willWaitComplete on the result and passes false for loop, whose default is true.
    /// </summary>
    public static TSelf CreateNew_Play(
        int trackID,
        bool loop = true,
        bool addToQueue = false,
        float transitionTime = 0,
        bool doCrossfade = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            trackID = trackID,
            fadeTime = transitionTime,
            loop = loop,
            isQueued = addToQueue,
            musicAction = doCrossfade ? MusicAction.Crossfade : MusicAction.Play,
            willWait = waitUntilFinish,
        };

    public static TSelf CreateNew_Stop(float transitionTime = 0, bool waitUntilFinish = false) =>
        new()
        {
            fadeTime = transitionTime,
            musicAction = MusicAction.Stop,
            willWait = waitUntilFinish,
        };

    /// <summary>A resume never waits for its fade: the timing of existing stories relies on that.</summary>
    public static TSelf CreateNew_ResumeLastTrack(
        float transitionTime = 0,
        bool doRestart = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            fadeTime = transitionTime,
            musicAction = MusicAction.ResumeLastStopped,
            resumeFromStart = doRestart,
            willWaitComplete = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        trackID = AssignInteger(parameters, trackIDParameterID, trackID);
        fadeTime = AssignFloat(parameters, fadeTimeParameterID, fadeTime);
        _soundtrack = GetSoundtrack();
    }

    public override float Run()
    {
        float wait = 0;
        // The wait for completion goes on between tracks and while a track that will end is
        // playing. It is over as soon as the engine's current track is no longer trackID, for
        // instance because another action has changed it.
        if (_soundtrack.Alive() && !isRunning)
            wait = Start(_soundtrack);
        else if (_soundtrack.Alive() && WaitsForCompletion && _soundtrack.GetCurrentTrackID() == trackID)
            wait = _soundtrack.IsBetweenTracks || (_soundtrack.IsPlaying() && !_soundtrack.IsEndless) ? defaultPauseTime : 0;
        // Whether the next Run starts afresh or polls depends on this: after a wait of 0, a new
        // Run issues the command again.
        isRunning = wait != 0;
        return wait;
    }

    public override void Skip()
    {
        if (_soundtrack.Alive())
            Perform(_soundtrack, seconds: 0);
    }

    protected abstract Soundtrack GetSoundtrack();

    private float Start(Soundtrack soundtrack)
    {
        float transitionTime = Perform(soundtrack, fadeTime);
        // The track's length isn't used: the action returns a short pause and lets the following
        // Runs poll the engine.
        if (WaitsForCompletion)
            return defaultPauseTime;
        // The wait is the time the engine reports, not fadeTime. If a stop reports 2, the first
        // Run returns 2 and the next 0, which ends the action.
        return willWait && !isQueued ? MathF.Max(0, transitionTime) : 0;
    }

    /// <summary>
    /// Returns the transition time that the engine reports. Run passes fadeTime and Skip passes 0,
    /// so both send the same command and differ only in its duration.
    /// </summary>
    private float Perform(Soundtrack soundtrack, float seconds) =>
        musicAction switch
        {
            MusicAction.Play => soundtrack.Play(trackID, loop, isQueued, seconds, resumeIfPlayedBefore, 0, loopingOverlapTime),
            MusicAction.Crossfade => soundtrack.Crossfade(
                trackID,
                loop,
                isQueued,
                seconds,
                resumeIfPlayedBefore,
                0,
                loopingOverlapTime
            ),
            MusicAction.Stop => soundtrack.StopAll(seconds),
            _ => soundtrack.ResumeLastQueue(seconds, resumeFromStart),
        };
}
