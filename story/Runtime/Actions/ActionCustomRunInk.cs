using Ink;

namespace Corvel;

/// <summary>
/// Plays the queued sections of a story. Each call of <see cref="Run"/> does one step: it waits, or runs one tag, one line or
/// the choices, or moves on to the next section. Lines do their work in <see cref="runtimeActions"/>, and the next line is read
/// when that list has ended. Unless the settings ask for exceptions, a faulty line is logged and dropped, and a section that
/// cannot be continued is logged and abandoned.
/// </summary>
public class ActionCustomRunInk : Action
{
    /// <summary>Plays the automation story and its queue instead of the main ones.</summary>
    public bool isAutomationAction;

    /// <summary>Plays <see cref="hardCodedPath"/> only and leaves the queue alone.</summary>
    public bool isHardCodedPath;
    public string hardCodedPath = "";
    public object? hardCodedParam;

    private readonly ChoiceListener _choiceListener = new();
    private Story _story = null!;
    private Queue<InkPath> _inkQueue = null!;
    private InkPath? _inkPath;
    private string? _currentLine;
    private string? _postponedLine;
    private bool _isRunningPostponedLine;
    private bool _previousWasAutomationCommand;
    private bool _forceExitStitchOnNext;
    private bool _hasEnteredSection;

    /// <summary>An element has run, and its actions may still be running.</summary>
    private bool _isRunningInk;

    /// <summary>The tags of the current line that have not run yet.</summary>
    private readonly Queue<string> _tags = [];

    static ActionCustomRunInk() => GameRun.RegisterReset(static () => StitchFinished = null);

    public ActionCustomRunInk() => willWait = true;

    /// <summary>The main story's queue has been played out; the argument is the last section.</summary>
    public static event Action<InkPath>? StitchFinished;

    public override ActionCategory Category => ActionCategory.ThirdParty;
    public override string Title => "Run ink (Pellwick)";
    public override string Description => "Runs an Ink stitch.";

    /// <summary>The list into which the current line queues its actions.</summary>
    public ActionListAsset runtimeActions { get; private set; } = null!;

    /// <summary>The translation line of the next speech, from its id tag; -1 without one.</summary>
    public int lineID { get; internal set; } = -1;

    /// <summary>Whether a character said the last speech line since the section began or offered choices.</summary>
    public bool previousWasSpeech { get; private set; }

    /// <summary>Queues the section on the main queue and makes an action that plays it.</summary>
    public static Action Create(string inkPath, bool isAutomationAction)
    {
        RuntimeGameState.InkQueue.Enqueue(new InkPath(inkPath));
        return new ActionCustomRunInk { isAutomationAction = isAutomationAction };
    }

    /// <summary>While the viewer has paused a playthrough or reads a document, the bars that its commands use are hidden.</summary>
    private static bool MustScriptWait => RuntimeGameState.IsAutomationWaiting || RuntimeMenu.IsPaused;

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        base.AssignValues(parameters);
        _story = isAutomationAction ? SettingsResolver.InkStoryAutomation : SettingsResolver.InkStory;
        _inkQueue = isAutomationAction ? RuntimeGameState.InkQueueAutomation : RuntimeGameState.InkQueue;
        runtimeActions = SettingsResolver.GetActionList(
            isAutomationAction ? KnownActionList._RuntimeInkListAutomation : KnownActionList._RuntimeInkList
        );
        if (isHardCodedPath)
            _inkPath = new InkPath(hardCodedPath, hardCodedParam is null ? [] : [hardCodedParam]);
        else
            _inkQueue.TryDequeue(out _inkPath);

        _choiceListener.Stop();
        _tags.Clear();
        _hasEnteredSection = false;
        _currentLine = null;
        _postponedLine = null;
        _isRunningPostponedLine = false;
        _isRunningInk = false;
        previousWasSpeech = false;
        lineID = -1;
    }

    /// <summary>A run that is killed while it offers choices must not go on listening.</summary>
    public override void Reset(ActionList? actionList)
    {
        base.Reset(actionList);
        _choiceListener.Stop();
    }

    public override float Run()
    {
        if (isAutomationAction && RuntimeGameState.CancelAutomation)
            _forceExitStitchOnNext = true;
        // Set before any wait: the list takes a call that leaves the flag clear for the action's end.
        isRunning = true;
        if (_isRunningInk && KickStarter.actionListAssetManager.IsListRunning(runtimeActions))
            return defaultPauseTime;
        if (!isAutomationAction && SceneDeparture.HasFailed)
        {
            // The rest of the section was written for the other scene.
            SceneDeparture.GiveOldPlaceBack(_inkPath);
            return GiveUpSection();
        }
        if (isAutomationAction ? MustScriptWait : RuntimeGameState.IsInkWaiting)
            return defaultPauseTime;
        _isRunningInk = false;

        if (!_hasEnteredSection)
            return EnterSection(_inkPath ?? throw new InvalidOperationException("No ink path specified"));
        if (_tags.TryDequeue(out string? tag))
            return RunElement(InkTag.Parse, tag).Wait;

        if (string.IsNullOrWhiteSpace(_currentLine) && !_forceExitStitchOnNext)
        {
            if (!Attempt(static action => action.ReadLine()))
                return GiveUpSection();
            if (_tags.Count > 0)
                return defaultPauseTime;
        }
        _forceExitStitchOnNext = false;

        if (!string.IsNullOrWhiteSpace(_currentLine))
            return InkCommand.IsMatch(_currentLine) ? RunCommand(_currentLine) : RunSpeech(_currentLine);
        previousWasSpeech = false;
        return _story.CurrentChoices.Count > 0 ? RunChoices() : EndSection();
    }

    public void ClearRuntimeActions() => runtimeActions.actions.Clear();

    private float EnterSection(InkPath path)
    {
        _inkPath = path;
        _hasEnteredSection = true;
        return Attempt(static action => InkUtils.ChooseInkPath(action._story, action._inkPath!))
            ? defaultPauseTime
            : GiveUpSection();
    }

    private void ReadLine()
    {
        _isRunningPostponedLine = _postponedLine is not null;
        _currentLine = _postponedLine;
        _postponedLine = null;
        if (_isRunningPostponedLine || !_story.CanContinue)
            return;

        do _currentLine = _story.Continue();
        while (string.IsNullOrWhiteSpace(_currentLine) && _story.CanContinue);
        foreach (string tag in _story.CurrentTags)
            _tags.Enqueue(tag);
    }

    private float RunSpeech(string line)
    {
        _currentLine = null;
        (InkElement? element, float wait) = RunElement(InkSpeech.Parse, line);
        lineID = -1;
        previousWasSpeech = element is InkSpeech { speakerInfo.SystemSpeaker: KnownSystemSpeaker.None };
        return wait;
    }

    private float RunCommand(string line)
    {
        if (_previousWasAutomationCommand)
        {
            _previousWasAutomationCommand = false;
            return RuntimeAutomation.AutomationCommandDelay;
        }
        // No state changes after the command: loading a game ends this run and starts the next one, on this same object.
        _previousWasAutomationCommand = isAutomationAction;
        _currentLine = null;
        return RunElement(InkCommand.Parse, line).Wait;
    }

    private float RunChoices()
    {
        if (_choiceListener.IsAwaitingConversation)
        {
            if (_choiceListener.HasEndedWithoutAnswer)
            {
                Corvel.Log.Message($"The choices ended without an answer, and so does the section ({_inkPath})");
                return GiveUpSection();
            }
            bool isUndecided = _choiceListener.SelectedConversationOption < 0;
            return isUndecided || Attempt(static action => action.Choose()) ? defaultPauseTime : GiveUpSection();
        }

        if (
            Attempt(static action => action._choiceListener.Start(action))
            && RunElement(InkChoice.Parse, _story.CurrentText) is (not null, var wait)
        )
            return wait;
        return GiveUpSection();
    }

    private void Choose()
    {
        int index = _choiceListener.SelectedConversationOption;
        _choiceListener.Stop();
        RuntimeGameState.ExtendedSaveState.SelectedChoices.Add(_story.CurrentChoices[index].SourcePath);
        _story.Choose(index);
    }

    /// <summary>Parses, binds and runs one element. There is none in the result when one of the three has failed.</summary>
    private (InkElement? Element, float Wait) RunElement(
        Func<string, InkPath?, InkProcessingInfo?, InkElement> parse,
        string text
    )
    {
        _isRunningInk = true;
        InkPath? path = _inkPath;
        try
        {
            InkElement element = parse(text, path, null);
            element.Bind();
            if (!_isRunningPostponedLine && StartsTimelineOfCharacter(element))
            {
                _postponedLine = text;
                element = new NoOperationCommand();
            }
            return (element, element.Run(this));
        }
        catch (Exception exception)
        {
            if (!TryLog(exception, $"{path}: \"{text.Trim()}\""))
                throw;
            return (null, defaultPauseTime);
        }
    }

    /// <summary>Such a line is held back for one step, so that it starts after the character's own change of animation.</summary>
    private static bool StartsTimelineOfCharacter(InkElement element) =>
        element is TimelineCommand { addNop: true, playMode: TimelinePlayMode.Play, director: { } director }
        && director.GameObject.Get<Char>(Scope.Parents) is not null;

    /// <summary>Runs a step whose errors belong to the section and not to one line. False when it has failed.</summary>
    private bool Attempt(Action<ActionCustomRunInk> step)
    {
        try
        {
            step(this);
            return true;
        }
        catch (Exception exception)
        {
            if (!TryLog(exception, $"{_inkPath}"))
                throw;
            return false;
        }
    }

    /// <summary>Adds the place to a story error's message. False when the settings want the exception thrown, not logged.</summary>
    private static bool TryLog(Exception exception, string place)
    {
        if (exception is InkException)
            exception.SetMessage($"{exception.Message} ({place})");
        if (SettingsResolver.Settings.ThrowOnInkError)
            return false;
        Corvel.Log.Error(exception.Message);
        return true;
    }

    /// <summary>The ink runtime rewinds a line that has failed, so reading on would repeat its calls and fail again.</summary>
    private float GiveUpSection()
    {
        _choiceListener.Stop();
        previousWasSpeech = false;
        Attempt(static action => InkUtils.ReturnToGateway(action._story));
        return EndSection();
    }

    private float EndSection()
    {
        foreach (string error in _story.Errors)
            Ferrow.Log.Error(error);
        foreach (string warning in _story.Warnings)
            Ferrow.Log.Warning(warning);

        if (!isHardCodedPath)
        {
            if (RuntimeInk.GetVar<bool>(KnownInkVar._skipNextStitch))
                SkipNextSection();
            while (_inkQueue.TryDequeue(out InkPath? next))
            {
                if (next.SceneName is null || next.SceneName == SettingsResolver.CurrentSceneName)
                    return EnterSection(next);
            }
        }
        Finish();
        return 0;
    }

    private void SkipNextSection()
    {
        RuntimeAutomation.LogComment($"_skipNextStitch was true - skipping next, inkQueue.Count:{_inkQueue.Count}", true);
        RuntimeInk.SetVar(KnownInkVar._skipNextStitch, false);
        if (!_inkQueue.TryDequeue(out _))
            Corvel.Log.Error("Tried to skip next stitch but none were found in queue");
    }

    /// <summary>Listeners come last: one that runs a section starts this same object anew.</summary>
    private void Finish()
    {
        isRunning = false;
        ClearRuntimeActions();
        RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = false;
        if (isAutomationAction)
        {
            RunAutomationCommand.OnCompleted();
            return;
        }
        RuntimeInk.Release();
        StitchFinished?.Invoke(_inkPath!);
    }
}
