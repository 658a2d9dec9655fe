/*
 * Answers a story's questions about inventory, objectives, players, positions, settings and a
 * timer. BindTo registers each row of _table under its name, and a call from the story then runs
 * that row's delegate with the raw arguments. The delegates convert these with helpers such as
 * Text, Number and ItemId, then ask the framework's managers or the runtime state. No answer is
 * cached here. Some rows also change state: the action counter, the timer's start and the list
 * given to filterObjectives.
 */
using System.Globalization;
using Ink;

namespace Corvel;

/// <summary>
/// The functions that a story declares as <c>EXTERNAL</c> to ask the game for facts. Items and objectives are given as items
/// of the story's lists; a player number is the framework's player id plus 1; positions are local.
/// </summary>
internal static class ExternalFunctions
{
    /// <summary>
    /// Delegates read their arguments by position, so a row has to agree with the story's
    /// declaration in name and parameter order. Outside play the three objective queries answer
    /// false and getPlayerSceneId answers -1, without converting the argument. resetActionCounter
    /// sets the counter to 1, not 0. stopTimer only reads the clock: it returns the seconds since
    /// startTimer, so 3.14159 gives 3.14, and a second call measures from the same start.
    /// </summary>
    private static readonly (string Name, Func<object?[], object?> Code)[] _table =
    [
        ("isEditor", _ => App.IsEditor),
        ("isEnglishLang", _ => TranslationUtils.IsCurrentLanguageEnglish),
        ("hasItem", args => KickStarter.runtimeInventory.IsCarryingItem(ItemId(args[0]))),
        ("playerHasItem", args =>
            CountItem(ItemId(args[0]), SettingsResolver.GetPlayerByNameOrAlias(Text(args[1]))!.PlayerPrefab)
        ),
        ("anyoneHasItem", args => AnyoneHas(ItemId(args[0]))),
        ("hasStartedObjective", args => App.IsPlaying && ObjectiveUtils.HasStarted(ObjectiveId(args[0]))),
        ("workingOnObjective", args => App.IsPlaying && ObjectiveUtils.IsWorkingOn(ObjectiveId(args[0]))),
        ("hasCompletedObjective", args => App.IsPlaying && ObjectiveUtils.HasCompleted(ObjectiveId(args[0]))),
        ("getPlayerSceneId", args => App.IsPlaying ? GetPlayerSceneId(Number(args[0])) : -1),
        ("filterObjectives", args => FilterObjectives(args[0])),
        ("getObjectiveDescription", args => GetObjectiveDescription(Text(args[0]))),
        ("getGameObjectPosX", args => ObjectPosition(args[0]).X),
        ("getGameObjectPosY", args => ObjectPosition(args[0]).Y),
        ("getPlayerPosXByPlayerId", args => PlayerPosition(args[0]).X),
        ("getPlayerPosYByPlayerId", args => PlayerPosition(args[0]).Y),
        ("getPlayerSpeechPosXByPlayerId", args => SpeechPosition(args[0]).X),
        ("getPlayerSpeechPosYByPlayerId", args => SpeechPosition(args[0]).Y),
        ("getHasStartedNewGame", _ => RuntimeGameState.ExtendedOptionsState.HasStartedNewGame),
        ("resetActionCounter", WithoutResult(() => RuntimeGameState.ExtendedSaveState.ActionCounter = 1)),
        ("getActionCounter", _ => RuntimeGameState.ExtendedSaveState.ActionCounter),
        ("isRunningAutomation", _ => RuntimeGameState.IsRunningAutomation),
        ("isGameClientInitialized", _ => SettingsResolver.GameHost?.IsInitialized ?? false),
        ("isLinkingEnabled", _ => SettingsResolver.Settings.IsLinkingEnabled),
        ("getIsSkipActsUIVisible", _ => SettingsResolver.Settings.IsSkipActsUIVisible),
        ("getAutomationSpeed", _ => SettingsResolver.Settings.AutomationSpeed),
        ("startTimer", WithoutResult(() => RuntimeInk.timerStartedAt = DateTime.Now)),
        ("stopTimer", _ => Math.Round((DateTime.Now - RuntimeInk.timerStartedAt).TotalSeconds, 2, MidpointRounding.ToEven)),
        ("hasInGameSaves", _ => RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves),
    ];

    /// <summary>None is safe for look-ahead: the command line before the call may change the answer.</summary>
    public static void BindTo(Story story)
    {
        foreach ((string name, Func<object?[], object?> code) in _table)
            story.Bind(name, code, isSafeToLookAhead: false);
    }

    /// <summary>
    /// Fits an action into the delegate type of the table: the arguments are ignored and the story
    /// gets null.
    /// </summary>
    private static Func<object?[], object?> WithoutResult(System.Action action) =>
        _ =>
        {
            action();
            return null;
        };

    /// <summary>A list value reads as the name of its item.</summary>
    private static string Text(object? argument) => Convert.ToString(argument, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// Where GetInt gives null, Value throws, so an unreadable number does not turn into 0.
    /// </summary>
    private static int Number(object? argument) => InkElement.GetInt(Text(argument))!.Value;

    /// <summary>
    /// The list item's name is converted to the game's name before the lookup. An unknown item
    /// throws, so a misspelt name is not mistaken for an item that nobody carries.
    /// </summary>
    private static int ItemId(object? name) =>
        KickStarter.inventoryManager.GetItem(InkUtils.InkListItemNameToGameName(Text(name)))?.id
        ?? throw new InkParseException($"Unknown inventory item \"{name}\"");

    private static int CountItem(int itemId, PlayerPrefab player) => KickStarter.runtimeInventory.GetCount(itemId, player.ID);

    /// <summary>
    /// Goes through the players in the settings, not just the active one, and stops at the first
    /// who has at least one.
    /// </summary>
    private static bool AnyoneHas(int itemId) =>
        KickStarter.settingsManager.players.Exists(player => CountItem(itemId, player) > 0);

    private static int ObjectiveId(object? name) => ObjectiveUtils.GetByInkName(Text(name)).ID;

    /// <summary>
    /// Player number 1 becomes framework id 0. The result is the id of the scene's item in the
    /// story's _scene list, found by the scene's name.
    /// </summary>
    private static int GetPlayerSceneId(int playerNumber) =>
        RuntimeInk.GetInkListId(KnownInkList._scene, PlayerUtils.GetPlayerScene(playerNumber - 1).Name);

    /// <summary>Removes all but the active objectives from the list itself, so a variable that was passed changes too.</summary>
    private static InkList FilterObjectives(object? argument)
    {
        InkList list = argument as InkList ?? throw new InkParseException($"\"{argument}\" is not a list of objectives");
        // Titles are converted to list item names, the form in which the story's list holds them.
        // Active objectives that are missing from the list are not added.
        HashSet<string> active =
        [
            .. ObjectiveUtils
                .GetAll(null)
                .Where(info => info is { DisplayMode: ObjectiveDisplayMode.ShowAsActive, Objective: not null })
                .Select(info => InkUtils.GameNameToInkListItemName(info.Objective!.Title)),
        ];
        // The matches are copied to an array first, so the list is not changed while it is being
        // enumerated.
        foreach (InkListItem item in list.Where(item => !active.Contains(item.Name)).ToArray())
            list.Remove(item);
        return list;
    }

    private static string GetObjectiveDescription(string inkName)
    {
        string title = InkUtils.InkListItemNameToGameName(inkName);
        // The list pattern accepts exactly one match, so a title that is missing and a title used
        // twice both throw.
        if (KickStarter.inventoryManager.objectives.FindAll(candidate => candidate.Title == title) is not [var objective])
            throw new InkParseException($"Expected exactly one objective \"{title}\"");
        string text = TranslationUtils.GetTranslationInGame(objective.descriptionLineID, objective.description);
        // Adds a full stop only after a letter or digit: "Find the key" becomes "Find the key.",
        // while "Ready?" and an empty text stay as they are.
        return text is [.., var last] && char.IsLetterOrDigit(last) ? text + "." : text;
    }

    private static Vector3 ObjectPosition(object? name) => RuntimeInk.FindGameObject(Text(name)).Transform.LocalPosition;

    /// <summary>
    /// The number is passed on unchanged, without the subtraction that GetPlayerSceneId makes.
    /// </summary>
    private static Vector3 PlayerPosition(object? number) =>
        RuntimeInk.GetPlayerByInkListId(Number(number)).Transform.LocalPosition;

    /// <summary>
    /// The position is that of the speech menu placement relative to its own parent, not to the
    /// player's. A player without a placement is an error, so the story does not receive a made-up
    /// position.
    /// </summary>
    private static Vector3 SpeechPosition(object? number)
    {
        Player player = RuntimeInk.GetPlayerByInkListId(Number(number));
        return player.speechMenuPlacement?.LocalPosition
            ?? throw new InkObjectReferenceException($"Player \"{player.Name}\" has no speech menu placement", player);
    }
}
