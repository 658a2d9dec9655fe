namespace Corvel;

/// <summary>
/// <c>$timeline(director, [Play|Stop|Pause|Restart], [noidle], [nomix], [async])</c> controls a timeline. When the story has
/// waited for it, the characters that it animated return to their idle animation.
/// </summary>
public class TimelineCommand : InkCommand
{
    public Director? director;
    public TimelinePlayMode playMode;

    /// <summary>Lets the story action hold the line back for one step when the director belongs to a character.</summary>
    public bool addNop = true;

    protected bool noIdle;
    protected bool skipNextMixDuration;

    /// <summary>The story waits this many seconds instead of for the timeline's end.</summary>
    protected float? overrideWaitTime;

    /// <summary>The actions are only appended: the derived command adds its own and starts the list.</summary>
    protected bool skipInteract;

    public static ActionTimeline ConstructAction(Director director, TimelinePlayMode playMode, bool isAsync)
    {
        ActionTimeline action;
        if (playMode is TimelinePlayMode.Stop or TimelinePlayMode.Pause)
        {
            action = ActionTimeline.CreateNew_Stop(director, pauseTimeline: playMode == TimelinePlayMode.Pause);
        }
        else
        {
            if (director.IsPlaying)
                director.Stop();
            action = ActionTimeline.CreateNew_Play(director, waitUntilFinish: !isAsync);
        }
        action.restart = playMode != TimelinePlayMode.Pause;
        return action;
    }

    protected override void BindInk()
    {
        director = NextRequiredComponent<Director>();
        playMode = NextEnum<TimelinePlayMode>(throwOnFail: false) ?? TimelinePlayMode.Play;
        noIdle = NextBoolString("noidle", throwOnFail: false);
        skipNextMixDuration = NextBoolString("nomix", throwOnFail: false);
        isAsync = NextAsync();
        if (director is null || playMode is TimelinePlayMode.Stop or TimelinePlayMode.Pause)
            return;

        if (App.IsPlaying)
            TimelineUtils.ProcessDirector(director);
        if (director.Wrap == WrapMode.Loop && !isAsync)
            throw new InkException("Cannot play a looping timeline synchronously", director);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        List<Action> actions = inkAction.runtimeActions.actions;
        actions.Add(ConstructAction(director!, playMode, isAsync || overrideWaitTime is not null));
        if (overrideWaitTime is { } seconds)
            actions.Add(ActionPause.CreateNew(seconds));

        bool isAwaited = !isAsync || overrideWaitTime is not null;
        if (isAwaited && !noIdle)
        {
            foreach (Char character in TimelineUtils.GetCharactersFromTimeline(director))
                actions.Add(new ActionCustomForceIdle { character = character, skipNextMixDuration = skipNextMixDuration });
        }
        return skipInteract ? defaultPauseTime : Queue(inkAction);
    }
}

public enum TimelinePlayMode
{
    Play,
    Stop,
    Pause,
    Restart,
}
