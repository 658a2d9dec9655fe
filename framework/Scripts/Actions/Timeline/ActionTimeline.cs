/*
 * Controls a timeline director from an action list and tells the characters bound to its tracks
 * when they enter and leave the timeline. AssignValues resolves the director and the new bindings.
 * The first Run prepares and plays it, later ones compare its time with that of the call before,
 * and Finish puts the camera and characters back. Skip takes a timeline that does not loop to its
 * end, so that the scene is left as if it had played.
 */
namespace TLW;

public enum ActionDirectorMethod
{
    Play,
    Stop,
}

/// <summary>Plays, resumes, pauses or stops a timeline director.</summary>
public class ActionTimeline : Action
{
    /// <summary>Switches the main camera off while the action waits; stopping switches it on again.</summary>
    public bool disableCamera;
    public Director? director;
    public Timeline? newTimeline;
    public int directorConstantID;
    public int directorParameterID = -1;
    public ActionDirectorMethod method;
    /// <summary>
    /// Applies the new timeline and bindings and starts from time 0; otherwise the director plays
    /// on from where it is.
    /// </summary>
    public bool restart = true;
    /// <summary>
    /// Used by the Stop method: the director is paused where it stands instead of being stopped.
    /// </summary>
    public bool pause;
    public bool updateBindings;

    /// <summary>By the positions of the tracks.</summary>
    public BindingData[] newBindings = [];

    protected Director? runtimeDirector;

    /// <summary>
    /// Keeps the order of newBindings, since the position decides the track; a null entry leaves
    /// its track's binding alone.
    /// </summary>
    private GameObject?[] _runtimeBindings = [];
    /// <summary>
    /// Holds the director's time as of the latest Run, not a length.
    /// </summary>
    private double _lastFrameDuration;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Control Timeline";
    public override string Description => "Plays, resumes, pauses or stops a timeline.";

    public static ActionTimeline CreateNew_Play(
        Director director,
        Timeline? timelineAsset = null,
        bool playFromBeginning = true,
        bool disableTLWCamera = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            director = director,
            newTimeline = timelineAsset,
            restart = playFromBeginning && timelineAsset is not null,
            disableCamera = disableTLWCamera,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// The enableTLWCamera argument goes into disableCamera because, for a stop, that flag means
    /// that the camera is switched on again.
    /// </summary>
    public static ActionTimeline CreateNew_Stop(Director director, bool pauseTimeline = true, bool enableTLWCamera = true) =>
        new()
        {
            method = ActionDirectorMethod.Stop,
            director = director,
            pause = pauseTimeline,
            disableCamera = enableTLWCamera,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeDirector = AssignFile(parameters, directorParameterID, directorConstantID, director);
        _runtimeBindings = Array.ConvertAll(newBindings, binding => AssignBinding(binding, parameters));
    }

    public override float Run()
    {
        if (!runtimeDirector.Alive())
        {
            // The director was lost during the wait. The camera has to come back here, as Finish
            // will no longer be reached.
            if (isRunning)
                EnableCamera();
            isRunning = false;
        }
        else if (method == ActionDirectorMethod.Stop)
            Stop(runtimeDirector);
        else if (!isRunning)
            Play(runtimeDirector);
        else if (IsStillPlaying(runtimeDirector))
            _lastFrameDuration = runtimeDirector.Time;
        else
            Finish(runtimeDirector);
        return WaitWhile(isRunning);
    }

    public override void Skip()
    {
        // Done before the director is checked, so the camera returns even if the director is gone.
        EnableCamera();
        if (!runtimeDirector.Alive())
            return;
        if (method == ActionDirectorMethod.Stop)
        {
            Stop(runtimeDirector);
            return;
        }

        // A timeline that is already running was prepared by Play; doing it again would tell the
        // characters twice that they enter.
        if (restart && !isRunning)
            PrepareDirector(runtimeDirector);
        if (runtimeDirector.IsActiveAndEnabled)
            runtimeDirector.Play();
        // A looping timeline has no end to jump to, so it is left playing.
        if (runtimeDirector.Wrap == WrapMode.Loop)
            return;
        // The time is set first, so that the advance by zero works at the end position. The
        // characters leave the timeline after that.
        runtimeDirector.Time = runtimeDirector.Duration;
        runtimeDirector.Advance(0);
        PrepareDirectorEnd(runtimeDirector);
    }

    public override void Reset(ActionList? actionList)
    {
        // An action cut off in its wait is ended through Skip, which brings the camera back before
        // the base class resets.
        if (isRunning)
            Skip();
        base.Reset(actionList);
    }

    private static IEnumerable<(Char Character, int TrackIndex)> GetBoundCharacters(Director director)
    {
        // A director without a timeline yields nothing. A character bound to two tracks comes up
        // twice, once with each index.
        foreach ((int index, Track track) in (director.Timeline?.Tracks ?? []).Index())
        {
            FerrowObject? binding = director.GetBinding(track);
            // The animator may sit on a child object, so the character is looked for among its
            // parents too.
            Char? character = binding is Animator animator
                ? animator.GameObject.Get<Char>(Scope.Parents)
                : TrackInputs.FindBound<Char>(binding);
            if (character is not null)
                yield return (character, index);
        }
    }

    private static void PrepareDirectorEnd(Director director)
    {
        foreach ((Char character, int trackIndex) in GetBoundCharacters(director))
            character.OnExitTimeline(director, trackIndex);
    }

    private GameObject? AssignBinding(BindingData binding, List<ActionParameter>? parameters)
    {
        if (!binding.isPlayer)
            return AssignFile(parameters, binding.parameterID, binding.constantID, binding.gameObject);
        // For a player binding, parameterID refers to the player's ID and not to an object.
        Player? player = AssignPlayer(binding.playerID, parameters, binding.parameterID);
        if (player is null)
            LogWarning("Cannot bind timeline track to Player, because no Player was found!");
        return player?.GameObject;
    }

    private void PrepareDirector(Director target)
    {
        // The director keeps its bindings by track position.
        if (newTimeline.Alive())
            target.Timeline = newTimeline;
        if (updateBindings && target.Timeline is { } timeline)
        {
            // Zip ends with the shorter list: with three tracks and two bindings, the third track
            // keeps what it has.
            foreach ((Track track, GameObject? binding) in timeline.Tracks.Zip(_runtimeBindings))
                if (binding.Alive())
                    target.Bind(track, binding);
        }
        // Has to follow the binding step, because the characters are read from the director's
        // current bindings.
        foreach ((Char character, int trackIndex) in GetBoundCharacters(target))
            character.OnEnterTimeline(target, trackIndex);
        target.Time = 0;
    }

    private void Play(Director target)
    {
        if (restart)
            PrepareDirector(target);
        target.Play();
        // Without willWait the action is over after this call, so later calls do not poll the
        // director.
        isRunning = willWait;
        _lastFrameDuration = target.Time;
        // The camera is switched off just for a wait, since it is the end of the wait that
        // switches it on again.
        if (willWait && disableCamera)
            KickStarter.mainCamera?.Disable();
    }

    /// <summary>A looping timeline counts as finished when its time jumps back, a holding one when it has reached its end.</summary>
    private bool IsStillPlaying(Director target)
    {
        // A director that has stopped counts as finished only while the app is focused or runs in
        // the background; otherwise the halt may come from the app itself.
        if (!target.IsPlaying && (App.IsFocused || App.RunsInBackground))
            return false;
        // With a duration of 10, going from 4.0 to 4.1 is still playing and from 9.8 to 0.1 is a
        // loop's end. A held end is seen one call late: first 10 is stored, then 10 < 10 fails.
        return target.Time >= _lastFrameDuration && _lastFrameDuration < target.Duration;
    }

    private void Finish(Director target)
    {
        EnableCamera();
        PrepareDirectorEnd(target);
        isRunning = false;
    }

    private void Stop(Director target)
    {
        EnableCamera();
        // A paused timeline can be resumed, so its characters are not told that they leave it.
        if (pause)
        {
            target.Pause();
            return;
        }
        // The characters leave before the director stops, while it is still in the state they were
        // playing in.
        PrepareDirectorEnd(target);
        target.Stop();
    }

    private void EnableCamera()
    {
        // Without the flag this action leaves the camera alone, so a camera switched off elsewhere
        // stays off.
        if (disableCamera)
            KickStarter.mainCamera?.Enable();
    }
}
