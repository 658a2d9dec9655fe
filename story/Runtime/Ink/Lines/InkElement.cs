using System.Globalization;

namespace Corvel;

/// <summary>
/// One line of the story, one tag or one set of choices. It is parsed, bound once and run once. Binding reads every parameter
/// and resolves every name, so that a mistake surfaces before anything has happened. Mistakes are thrown as
/// <see cref="InkException"/>, never logged. Design-time checks bind the same elements while the game is not playing.
/// </summary>
public abstract partial class InkElement
{
    protected static readonly IFormatProvider formatProvider = CultureInfo.InvariantCulture;
    protected const StringComparison stringComparison = StringComparison.InvariantCultureIgnoreCase;

    /// <summary>The wait that asks for the story action's next step in the next frame.</summary>
    public readonly float defaultPauseTime = -1;
    public string fullText = "";

    /// <summary>The section that is being played.</summary>
    public InkPath? inkPath;

    static InkElement() => GameRun.RegisterReset(static () => GameObjectFound = null);

    /// <summary>Tells design-time tools of every scene object that a look-up resolves.</summary>
    public static event Action<GameObject?>? GameObjectFound;

    /// <summary>The line's place in the source; none in play.</summary>
    public InkProcessingInfo? ProcessingInfo { get; set; }

    public bool IsAutomationCommand => this is AutomationCommand;
    public bool IsProcessingAutomationKnot => ProcessingInfo?.KnotName == LibraryConstants.Ink_AutomationKnotName;
    public bool IsProcessingCurrentSceneKnot => ProcessingInfo?.KnotName is { } knot && knot == SettingsResolver.CurrentSceneName;

    /// <summary>Whether the line belongs to no scene's knot, so that it has to say which scene its objects are in.</summary>
    public bool IsProcessingSpecialKnot =>
        IsProcessingAutomationKnot
        || ProcessingInfo is { KnotName: null or nameof(KnownInkKnot.Shared) or nameof(KnownInkKnot.System) };

    public SceneData? ProcessingScene =>
        ProcessingInfo is null ? null : SettingsResolver.GetSceneByName(ProcessingInfo.KnotName ?? "");

    public void Bind()
    {
        if (IsAutomationCommand)
            CheckAutomationIsAllowed();
        BindInk();
        AfterBindInk();
    }

    /// <returns>The wait until the story action's next step: seconds, or -1 for the next frame.</returns>
    public float Run(ActionCustomRunInk inkAction)
    {
        inkAction.ClearRuntimeActions();
        return RunInk(inkAction);
    }

    /// <summary>Reads the parameters and resolves them into fields.</summary>
    protected virtual void BindInk() { }

    protected virtual void AfterBindInk() { }

    /// <summary>A design-time check has met an object of a scene that is not open.</summary>
    protected virtual void ReferenceToExternalGameObjectFound(string text) { }

    /// <summary>Performs the line, directly or through <see cref="Queue"/>.</summary>
    protected abstract float RunInk(ActionCustomRunInk inkAction);

    /// <summary>Appends the actions to the story action's run-time list and starts it. The story waits until it has ended.</summary>
    protected float Queue(ActionCustomRunInk inkAction, params IEnumerable<Action> actions)
    {
        inkAction.runtimeActions.actions.AddRange(actions);
        inkAction.runtimeActions.Interact();
        return defaultPauseTime;
    }

    // Typed values. A design-time check accepts a run-time value for each of them and goes on with a substitute.

    public static float? GetFloat(string text, bool throwOnFail = true)
    {
        if (InkUtils.IsRuntimeValue(text))
            return 0;
        // "NaN" and "Infinity" parse too, and a pause of that length would never end.
        if (float.TryParse(text, NumberStyles.Float, formatProvider, out float value) && float.IsFinite(value))
            return value;
        return throwOnFail ? throw new InkParseException($"\"{text}\" is not a float") : null;
    }

    public static int? GetInt(string text, bool throwOnFail = true)
    {
        if (InkUtils.IsRuntimeValue(text))
            return -1;
        if (int.TryParse(text, NumberStyles.Float, formatProvider, out int value))
            return value;
        return throwOnFail ? throw new InkParseException($"\"{text}\" is not an int") : null;
    }

    public static bool? GetBool(string text, bool throwOnFail = true)
    {
        if (InkUtils.IsRuntimeValue(text))
            return false;
        if (bool.TryParse(text, out bool value))
            return value;
        return throwOnFail ? throw new InkParseException($"\"{text}\" is not a bool") : null;
    }

    public static string GetString(string text, bool throwOnFail = true)
    {
        if (InkUtils.IsRuntimeValue(text))
            return "";
        return throwOnFail && string.IsNullOrWhiteSpace(text) ? throw new InkParseException("Invalid string") : text;
    }

    public static T? GetEnum<T>(string text, bool throwOnFail = true, bool ignoreCase = true)
        where T : struct, Enum
    {
        if (InkUtils.IsRuntimeValue(text))
            return default(T);
        // The parser would also combine "A, B" into a third value.
        if (!text.Contains(',') && Enum.TryParse(text, ignoreCase, out T value) && Enum.IsDefined(value))
            return value;
        return throwOnFail ? throw new InkParseException($"\"{text}\" is not a valid {typeof(T).Name}") : null;
    }

    public static string GetGameState(string text, bool throwOnFail = true)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new InkParseException("State must not be empty");
        bool isValid =
            InkUtils.IsRuntimeValue(text)
            || Enum.IsDefined(typeof(KnownGameState), text)
            || SettingsResolver.Settings.CustomGameStates.Contains(text);
        return isValid || !throwOnFail ? text : throw new InkParseException($"\"{text}\" is not a recognized state");
    }

    private void CheckAutomationIsAllowed()
    {
        if (!App.IsPlaying)
        {
            if (!IsProcessingAutomationKnot)
                throw new InkException("Automation commands can only be used from the \"Automation\" knot");
        }
        else if (
            KickStarter.playerInput.activeConversation.Alive() && this is not (AutomateChoiceCommand or AutomateStartNewGame)
        )
        {
            throw new InkException(
                "Cannot run automation command other than AutomateChoiceCommand or AutomateStartNewGame when a conversation is active"
            );
        }
    }
}
