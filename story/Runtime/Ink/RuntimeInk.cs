using System.Globalization;
using Ink;

namespace Corvel;

/// <summary>
/// The bridge to the main story: runs its sections, calls its functions, reads and writes its variables. Sections wait in
/// <see cref="RuntimeGameState.InkQueue"/> and are played one after the other by <see cref="ActionCustomRunInk"/>.
/// Content places exactly one of these components on a persistent object.
/// </summary>
public sealed class RuntimeInk : Component
{
    private const int NoSaveId = -1;

    static RuntimeInk() =>
        GameRun.RegisterReset(static () =>
        {
            PostInkActions.Clear();
            timerStartedAt = default;
        });

    /// <summary>Callbacks that run, in order, when the queued sections have been played. A game reset keeps them.</summary>
    public static Queue<System.Action> PostInkActions { get; } = [];

    /// <summary>When the story last called <c>startTimer</c>.</summary>
    public static DateTime timerStartedAt { get; set; }

    private static Story Story => SettingsResolver.InkStory;
    private static ActionListAsset Runner => SettingsResolver.GetActionList(KnownActionList._RunInkStitch);

    public override void OnWake() => ActionCustomRunInk.StitchFinished += OnStitchFinished;

    /// <summary>A list that stops all others, or a restart, stops the story's list too, which then cannot report its end.</summary>
    public override void OnUpdate()
    {
        if (
            !RuntimeGameState.IsRunningInk
            || KickStarter.sceneChanger.IsLoading()
            || KickStarter.actionListAssetManager.IsListRunning(Runner)
        )
            return;
        Log.Warning($"The list \"{Runner.Name}\" was stopped, and with it the section that it played");
        Release();
        if (RuntimeGameState.InkQueue.Count > 0)
            StartRunner();
    }

    public override void OnDestroy() => ActionCustomRunInk.StitchFinished -= OnStitchFinished;

    /// <summary>Binds the external functions and the error handler, once per run of the program.</summary>
    public static void WireUp()
    {
        ExternalFunctions.BindTo(Story);
        SettingsResolver.EnsureCustomInkFunctionsRegistered();
        foreach (Story story in new[] { Story, SettingsResolver.InkStoryAutomation })
        {
            story.ProblemFound -= InkStory_onError;
            story.ProblemFound += InkStory_onError;
        }
        SettingsResolver.ResetGame(ResetGameReason.InkWiredUp);
    }

    public static void OnGameReset()
    {
        Story.ResetState();
        SetSymbols();
    }

    public static void OnGameLoaded()
    {
        SetSymbols();
        RunStitch(KnownGlobalStitch._onGameLoaded);
    }

    public static void SetSymbols()
    {
        SetVar(KnownInkVar.PRE_RELEASE, SettingsResolver.Settings.IsPreRelease);
        SetVar(KnownInkVar.DEV, SettingsResolver.Settings.IsDevMode);
    }

    /// <summary>Queues a section, and starts the story action unless it is running already.</summary>
    public static void RunStitch(string stitchPath, params object?[] args) => RunStitch(new InkPath(stitchPath, args));

    internal static void RunStitch(InkPath section)
    {
        if (!InkUtils.CheckPathExistsInMetadata(section.StitchPath))
            throw new InkException($"Stitch path \"{section.StitchPath}\" not found");

        RuntimeGameState.InkQueue.Enqueue(section);
        if (!RuntimeGameState.IsRunningInk)
            StartRunner();
    }

    /// <summary>The story neither plays nor waits any more, however its last section has ended.</summary>
    internal static void Release()
    {
        RuntimeGameState.IsRunningInk = false;
        RuntimeGameState.IsInkAwaitingLoaded = false;
        RuntimeGameState.IsInkAwaitingPlayable = false;
        RuntimeGameState.InkAwaitingNotificationName = null;
    }

    /// <summary>
    /// Breaks off what the story plays and drops what it has planned. A watched game or an opening is left in the middle of a
    /// section, which might wait for an answer.
    /// </summary>
    internal static void Abandon()
    {
        RuntimeGameState.InkQueue.Clear();
        RuntimeGameState.IsFirstGameplayStarted = false;
        RuntimeGameState.IsAutoSavePending = false;
        PostInkActions.Clear();

        if (KickStarter.playerInput.activeConversation is not null)
            KickStarter.playerInput.EndConversation();
        KickStarter.dialog.KillDialog(stopCharacter: true, forceMenusOff: true);
        KickStarter.actionListAssetManager.EndAssetList(SettingsResolver.GetActionList(KnownActionList._RuntimeInkList));
        KickStarter.actionListAssetManager.EndAssetList(Runner);
        Release();
    }

    public static void RunStitch(KnownGlobalStitch stitch, params object?[] args) =>
        RunStitch(InkUtils.ConstructStitchPath(stitch), args);

    public static void RunStitch(KnownSystemStitch stitch, params object?[] args) =>
        RunStitch(InkUtils.ConstructStitchPath(stitch), args);

    public static void RunStitch(KnownTitleScreenStitch stitch, params object?[] args) =>
        RunStitch(InkUtils.ConstructStitchPath(stitch), args);

    public static void RunStitch(StitchInfo stitch) => RunStitch(stitch.Name, [.. stitch.Parameters]);

    /// <summary>Tells the story that a new game has reached its first scene.</summary>
    public static void InvokeNewGameStarted()
    {
        GameSettings settings = SettingsResolver.Settings;
        bool wasDevStart = RuntimeGameState.WasDevStart;
        int seed = settings.RandomSeedOverride >= 0 ? settings.RandomSeedOverride : Chance.Int(1, 1024);
        int defaultPlayerId = KickStarter.settingsManager.GetDefaultPlayerID();
        int sceneId = GetInkListId(KnownInkList._scene, SettingsResolver.CurrentSceneName);
        int saveId = GetSaveIdToAutoLoad(settings);

        if (settings.TargetFrameRate != -1)
        {
            Log.Message($"Setting targetFrameRate to {settings.TargetFrameRate}");
            App.FrameRate = settings.TargetFrameRate;
        }
        if (!wasDevStart && !RuntimeGameState.IsWatched)
        {
            SettingsResolver.SaveOptionsState(static options =>
            {
                options.HasStartedNewGame = true;
                options.LastCompletedAct = 0;
            });
        }
        RuntimeMenu.UpdatePlayerButtons();
        RuntimeAutomation.RecordStartNewGame(seed, PlayerUtils.CurrentPlayer.Name, SettingsResolver.CurrentSceneName);
        RunStitch(KnownSystemStitch._onNewGameStarted, wasDevStart ? 1 : 0, seed, defaultPlayerId + 1, sceneId, saveId);
    }

    public static void InvokeTitleScreenCommand(string elementTitle) =>
        RunStitch(KnownTitleScreenStitch._onTitleScreenCommand, elementTitle);

    public static void InvokeSwitchPlayer(int playerId) => RunStitch(KnownSystemStitch._onSwitchPlayer, playerId + 1);

    public static void InvokeSeedRandom(int seed) => RunStitch(KnownSystemStitch._onSeedRandom, seed);

    /// <summary>Evaluates a story function. A section that is being played stays where it is.</summary>
    public static object? InvokeFunction(string functionName, params object?[] arguments)
    {
        object? result = Story.Call(functionName, arguments);
        LogStoryErrors();
        return result;
    }

    public static object? InvokeFunction(KnownSystemFunction function, params object?[] arguments) =>
        InvokeFunction(function.ToString(), arguments);

    public static bool CheckPlayerEnabled(int playerId) => AskAboutPlayer(KnownSystemFunction._checkPlayerEnabled, playerId);

    public static bool CheckPlayerAnimsLocked(int playerId) =>
        AskAboutPlayer(KnownSystemFunction._checkPlayerAnimsLocked, playerId);

    public static bool CheckPlayerItemTransferEnabled(int playerId) =>
        AskAboutPlayer(KnownSystemFunction._checkPlayerItemTransferEnabled, playerId);

    // Enum.GetName instead of ToString: menus ask every frame, and ToString would box.
    public static T? GetVar<T>(KnownInkVar variable) => GetVar<T>(Enum.GetName(variable)!);

    /// <summary>A variable that the story does not declare reads as the type's default.</summary>
    public static T? GetVar<T>(string variableName)
    {
        object? value = Story[variableName];
        LogStoryErrors();
        return value switch
        {
            null => default,
            T typed => typed,
            _ => (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture),
        };
    }

    public static void SetVar<T>(KnownInkVar variable, T value) => SetVar(variable.ToString(), value);

    public static void SetVar<T>(string variableName, T value)
    {
        Story[variableName] = value;
        LogStoryErrors();
    }

    public static bool GetIsSituation() => GetVar<bool>(KnownInkVar._isSituation);

    public static void SetIsSituation(bool isSituation) => SetVar(KnownInkVar._isSituation, isSituation);

    public static bool GetIsInHintSystem() => GetVar<bool>(KnownInkVar._isInHintSystem);

    public static bool GetIsGameHidden() => GetVar<bool>(KnownInkVar._isGameHidden);

    /// <summary>Every item that the list declares; none when the variable holds no list.</summary>
    public static IReadOnlyList<InkListItem>? GetList(KnownInkList inkList) =>
        (GetVar<object>(inkList.ToString()) as InkList)?.AllItems;

    /// <summary>The number by which the story knows a player, scene or item: its position in the list, from 1.</summary>
    public static int GetInkListId(KnownInkList inkList, string gameItemName, bool throwOnFail = true)
    {
        string inkName = InkUtils.GameNameToInkListItemName(gameItemName);
        IReadOnlyList<InkListItem> items = GetList(inkList) ?? [];
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i].Name == inkName)
                return i + 1;
        }
        return throwOnFail ? throw new InkException($"Failed to find ink list item \"{gameItemName}\" on list {inkList}") : -1;
    }

    /// <summary>The scene's player for one of the story's player numbers, which are the framework's ids plus 1.</summary>
    public static Player GetPlayerByInkListId(int playerId) =>
        Find.Component<Player>(SettingsResolver.GetPlayerByInkListId(playerId).Name)!;

    public static GameObject FindGameObject(string gameObjectName) =>
        gameObjectName == LibraryConstants.Ink_CurrentPlayerToken
            ? PlayerUtils.CurrentPlayer.GameObject
            : Find.GameObject(gameObjectName)!;

    private static void StartRunner()
    {
        // A skip runs a list again from its start, which would lose the section.
        Runner.isSkippable = false;
        RuntimeGameState.IsRunningInk = true;
        ActionListUtils.Run(Runner);
    }

    private static int GetSaveIdToAutoLoad(GameSettings settings)
    {
        if (settings.IsDevMode)
            return NoSaveId;
        return settings.AutoLoadSaveId != 0 ? settings.AutoLoadSaveId : SaveUtils.GetLatestSaveFile()?.saveID ?? NoSaveId;
    }

    private static bool AskAboutPlayer(KnownSystemFunction function, int playerId)
    {
        string? answer = InvokeFunction(function, playerId + 1)?.ToString();
        return bool.TryParse(answer, out bool isSo)
            ? isSo
            : throw new InkException($"Invalid response (\"{answer}\") returned from custom Ink method \"{function}\"");
    }

    private static void OnStitchFinished(InkPath lastPath)
    {
        // A new game that stays in its first scene loads no other one that would end its start.
        RuntimeGameState.IsInitializingNewGame = false;

        // The section may have shown buttons that could not be highlighted before.
        RuntimeMenu.HighlightCurrentPlayerButton();
        if (lastPath.StitchPath == InkUtils.ConstructStitchPath(KnownSystemStitch._onNewGameStarted))
        {
            RuntimeAutomation.RecordNewGameStarted();
        }
        else if (KickStarter.playerInteraction.GetHotspotMovingTo() is null || !RuntimeHotspotInteraction.IsApproachingHotspot)
        {
            // A section that a trigger ran on the way to a hotspot is not the one that the playthrough waits for.
            RuntimeGameState.AwaitedAutomationDescription = null;
        }

        // What a callback queues waits for the next end of the queue.
        for (int left = PostInkActions.Count; left > 0 && PostInkActions.TryDequeue(out System.Action? followUp); left--)
            followUp();
    }

    private static void InkStory_onError(StoryProblem problem)
    {
        LogLevel level = problem.Kind switch
        {
            ProblemKind.Note => LogLevel.Info,
            ProblemKind.Warning => LogLevel.Warning,
            _ => LogLevel.Error,
        };
        Log.WriteToLog(level, $"Ink integration: {problem.Text}");
    }

    private static void LogStoryErrors()
    {
        for (int i = 0; i < Story.Errors.Count; i++)
            Ferrow.Log.Error(Story.Errors[i]);
    }
}
