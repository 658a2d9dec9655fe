/*
 * Holds the configured side of the game and answers lookups on it. Load has to come first: it
 * reads the settings, builds the Configuration that the lookups reach through Loaded, and ends in
 * LoadInk, which creates both stories and the metadata. Until then those lookups throw, while
 * plain properties such as Settings are just null. Many lookups come in two forms, one that must
 * succeed and one whose flag lets a miss return null. Unload empties the registry when the run is
 * reset, whereas ResetGame leaves the configuration in place.
 */
using System.Diagnostics.CodeAnalysis;
using Ink;

namespace Corvel;

/// <summary>
/// The registry of everything that is configured rather than played: settings, metadata, the two stories, the platform host,
/// players, scenes and named assets. <see cref="Load"/> fills it once; a new or loaded game renews only the run-time state.
/// </summary>
public static class SettingsResolver
{
    /// <summary>
    /// Null means that nothing is loaded; Loaded turns that into an exception.
    /// </summary>
    private static Configuration? _configuration;

    /// <summary>
    /// A static constructor runs before the first use of the class, so Unload is registered before
    /// Load can store anything.
    /// </summary>
    static SettingsResolver() => GameRun.RegisterReset(Unload);

    /// <summary>
    /// This and the next four properties don't go through Loaded: read before Load, they give null
    /// and not its explanatory exception.
    /// </summary>
    public static GameAssetReferences AssetReferences { get; private set; } = null!;
    public static GameSettings Settings { get; private set; } = null!;
    public static GameMetadata GameMetadata { get; private set; } = null!;
    public static Story InkStory { get; private set; } = null!;
    public static Story InkStoryAutomation { get; private set; } = null!;
    /// <summary>
    /// Stays null when Load runs outside play mode, so callers must allow for a missing host.
    /// </summary>
    public static IGameHost? GameHost { get; private set; }

    /// <summary>Set by the game layer once its object exists, after <see cref="Load"/> has returned.</summary>
    public static ICustomGameRuntimeService? CustomGameRuntimeService { get; set; }
    public static GameObject? CustomPersistentGameObject { get; set; }

    /// <summary>Set by a checker that walks through all scenes; false in the running game.</summary>
    public static bool IsProcessingAllScenes { get; set; }

    public static PlayerData[] AllPlayers => Loaded.AllPlayers;
    public static PlayerData[] NonDummyPlayers => Loaded.NonDummyPlayers;
    public static PlayerData DummyPlayer => Loaded.DummyPlayer;
    public static PlayerData DefaultPlayer => Loaded.DefaultPlayer;
    /// <summary>
    /// The dummy player doesn't count: one real player and the dummy give false, two real players
    /// give true.
    /// </summary>
    public static bool HasMultiplePlayers => NonDummyPlayers.Length > 1;

    /// <summary>Every configured scene and the title screen, sorted by name.</summary>
    public static SceneData[] Scenes => Loaded.Scenes;
    public static int PauseMusicStorageId => Loaded.PauseMusicStorageId;
    public static string FullVersion => Settings.VersionString;

    /// <summary>
    /// RuntimeGameState follows the scene only in a running game, so outside play the name comes
    /// from the active scene itself.
    /// </summary>
    public static string CurrentSceneName => App.IsPlaying ? RuntimeGameState.CurrentSceneName : Ferrow.Scenes.Active.Name;
    /// <summary>
    /// Throws if the current scene is not among Scenes.
    /// </summary>
    public static SceneData CurrentSceneData => GetSceneByName(CurrentSceneName);

    /// <summary>
    /// In play this is a stored flag. Outside play it is an exact name comparison, case included,
    /// unlike the scene lookup by name.
    /// </summary>
    public static bool IsInLoaderScene =>
        App.IsPlaying ? RuntimeGameState.IsInLoaderScene : CurrentSceneName == LibraryConstants.LoaderSceneName;

    public static bool IsInTitleScreenScene =>
        App.IsPlaying ? RuntimeGameState.IsInTitleSceneScene : CurrentSceneName == LibraryConstants.TitleScreenSceneName;

    private static Configuration Loaded =>
        _configuration ?? throw new InvalidOperationException("The game settings have not been loaded yet");

    /// <summary>
    /// The order matters: the settings feed the Configuration, the Configuration feeds the player
    /// lookups, and the stories come last, because wiring them up may rely on all of it.
    /// </summary>
    public static void Load(GameAssetReferences assetReferences)
    {
        // Comes before any reading, so that numbers are parsed and written alike whatever the
        // machine's language.
        CultureUtils.SetToInvariant();
        AssetReferences = assetReferences;
        Settings = ResourceLoader.LoadGameSettings(assetReferences.gameSettings?.Text);
        // A second Load in the same run keeps the host it already has; only Unload clears it.
        if (App.IsPlaying)
            GameHost ??= GameHostResolver.Resolve();
        _configuration = new Configuration(Settings, assetReferences);
        // NonDummyPlayers reads through Loaded, so this loop would throw if it stood before the
        // assignment above.
        foreach (PlayerData player in NonDummyPlayers)
            player.Hotspot = PlayerUtils.GetPlayerHotspot(player.PlayerPrefab.playerOb);
        LoadInk();
    }

    /// <summary>
    /// Can also be called alone after Load to build fresh stories from the same assets. The
    /// settings and the Configuration stay as they are.
    /// </summary>
    public static void LoadInk()
    {
        InkStory = LoadStory(AssetReferences.story, nameof(AssetReferences.story));
        InkStoryAutomation = LoadStory(AssetReferences.automationStory, nameof(AssetReferences.automationStory));
        GameMetadata = ResourceLoader.LoadGameMetadata();
        // Wiring waits until both stories and the metadata have been replaced, so it never sees
        // the previous objects.
        if (App.IsPlaying)
            RuntimeInk.WireUp();
    }

    /// <summary>Renews the run-time state and the main story. The reason only documents the call.</summary>
    public static void ResetGame(ResetGameReason reason)
    {
        // Clears the queues and waiting flags first, so that RuntimeInk resets against an empty
        // state. Values kept for the whole run survive, among them the mark that the custom
        // functions are registered.
        RuntimeGameState.OnGameReset();
        RuntimeInk.OnGameReset();
    }

    /// <summary>
    /// May be called repeatedly. Without a service it returns and leaves the flag unset, so a later
    /// call can still do the binding.
    /// </summary>
    public static void EnsureCustomInkFunctionsRegistered()
    {
        if (CustomGameRuntimeService is null || RuntimeGameState.HasRegisteredCustomInkFunctions)
            return;
        if (InkStory is null)
            throw new InvalidOperationException(
                "Ink story must be initialized before calling EnsureCustomInkFunctionsRegistered"
            );
        // Set before the binding, so that a call arriving from inside BindCustomInkFunctions
        // returns at once and doesn't bind twice.
        RuntimeGameState.HasRegisteredCustomInkFunctions = true;
        CustomGameRuntimeService.BindCustomInkFunctions();
        // Runs after the binding, since before it the game's own functions would be reported too.
        // A missing function is only logged here and doesn't stop the game.
        foreach (string function in InkStory.FindUnboundFunctions())
            Log.Warning($"The story calls the external function \"{function}\", which the game does not have: correct its name");
    }

    /// <summary>The one way to change the extended options: applies the change and stores the profile.</summary>
    public static void SaveOptionsState(Action<ExtendedOptionsState> action)
    {
        // The action changes the live object in place. It must run before the next two calls,
        // which hand that object over and then store the profile; otherwise the old values would
        // be saved.
        action(RuntimeGameState.ExtendedOptionsState);
        VariableUtils.SetExtendedOptionsState(RuntimeGameState.ExtendedOptionsState);
        Options.SavePrefs(true);
    }

    /// <summary>The player's progress, which a playthrough that is only watched leaves alone.</summary>
    public static void MarkActAsCompleted(int completedAct)
    {
        Log.Message($"Act {completedAct} completed");
        // A watched run is still logged above, but its acts don't reach the profile.
        if (RuntimeGameState.IsWatched)
            return;
        SaveOptionsState(state =>
        {
            // The last act follows the latest completion, while the highest never falls: finishing
            // act 3 and then act 1 again leaves 1 and 3.
            state.LastCompletedAct = completedAct;
            state.HighestCompletedAct = Math.Max(state.HighestCompletedAct, completedAct);
        });
    }

    public static ActionListAsset GetActionList(KnownActionList list) =>
        Loaded.ActionLists.GetValueOrDefault(list) ?? throw new KeyNotFoundException($"Action list \"{list}\" not found");

    public static bool HasAudioClip(string name) => Loaded.AudioClips.ContainsKey(name);

    /// <summary>
    /// The ! holds because throwOnFail is true, so a miss throws and doesn't return null.
    /// GetSprite, GetSceneByName and the player lookups pair up in the same way.
    /// </summary>
    public static AudioClip GetAudioClip(string name) => GetAudioClip(name, throwOnFail: true)!;

    public static AudioClip? GetAudioClip(string name, bool throwOnFail) =>
        Loaded.AudioClips.GetValueOrDefault(name) ?? Find.Miss<AudioClip>(throwOnFail, $"Audio clip \"{name}\" not found");

    public static Sprite GetSprite(string name) => GetSprite(name, throwOnFail: true)!;

    public static Sprite? GetSprite(string name, bool throwOnFail) =>
        Loaded.Sprites.GetValueOrDefault(name) ?? Find.Miss<Sprite>(throwOnFail, $"Sprite \"{name}\" not found");

    public static bool CheckIsDocumentItem(int itemId) => Loaded.DocumentItemIds.Contains(itemId);

    public static SceneData GetSceneByName(string sceneName) => GetSceneByName(sceneName, isThrowing: true)!;

    public static SceneData? GetSceneByName(string? sceneName, bool isThrowing)
    {
        // Case is ignored, and if two names differ only in case, the first in the sorted array
        // wins.
        foreach (SceneData scene in Scenes)
        {
            if (scene.Name.EqualsInvariant(sceneName, isCaseSesitive: false))
                return scene;
        }
        return Find.Miss<SceneData>(isThrowing, $"Scene \"{sceneName}\" not found - make sure it's defined in GameSettings");
    }

    /// <summary>
    /// With isThrowing set, the result can only be true, since a null or unknown name throws.
    /// Without it, both give false.
    /// </summary>
    public static bool CheckSceneExists([NotNullWhen(true)] string? sceneName, bool isThrowing = false)
    {
        if (sceneName is null && isThrowing)
            throw new ArgumentException("No scene name provided");
        return GetSceneByName(sceneName, isThrowing) is not null;
    }

    public static AliasMapping? GetAliasMapping(string alias) =>
        Settings.AliasMappings.AtMostOne(mapping => mapping.Alias == alias, $"alias mapping \"{alias}\"");

    /// <summary>Looks a player up by the framework's ID.</summary>
    public static PlayerData GetPlayerById(int playerId)
    {
        // Compares the prefab's ID and not the array position, so the order of AllPlayers is free.
        // The story's entry 1 arrives here as ID 0.
        foreach (PlayerData player in AllPlayers)
        {
            if (player.PlayerPrefab.ID == playerId)
                return player;
        }
        throw new InvalidOperationException($"Unrecognized player id:{playerId}");
    }

    /// <summary>The story's player list counts from 1.</summary>
    public static PlayerData GetPlayerByInkListId(int inkListPlayerId) => GetPlayerById(inkListPlayerId - 1);

    public static PlayerData GetPlayerByName(string playerName) => GetPlayerByName(playerName, acceptDummyPlayer: false)!;

    public static PlayerData? GetPlayerByName(string? playerName, bool acceptDummyPlayer = false, bool throwOnError = true)
    {
        // Empty and blank names are treated like null: an exception, or null if throwOnError is
        // false.
        if (string.IsNullOrWhiteSpace(playerName))
            return throwOnError ? throw new ArgumentNullException(nameof(playerName)) : null;
        // Checked before the general search, so that the dummy is returned only to callers that
        // accept it. It answers to its story name too; other players are found here by Name alone.
        if (playerName == DummyPlayer.Name || playerName == DummyPlayer.InkName)
        {
            return acceptDummyPlayer
                ? DummyPlayer
                : Find.Miss<PlayerData>(throwOnError, $"Name \"{playerName}\" belongs do dummy player");
        }
        return Array.Find(AllPlayers, player => player.Name == playerName)
            ?? Find.Miss<PlayerData>(throwOnError, $"Unrecognized player name: {playerName}");
    }

    public static PlayerData GetPlayerByNameOrAlias(string playerName) =>
        GetPlayerByNameOrAlias(playerName, acceptDummyPlayer: false)!;

    public static PlayerData? GetPlayerByNameOrAlias(string playerName, bool acceptDummyPlayer = false, bool throwOnError = true)
    {
        // Errors are switched off for this first try, so that a miss goes on to the token and the
        // aliases. The caller's own throwOnError counts only at the last step.
        if (GetPlayerByName(playerName, acceptDummyPlayer, throwOnError: false) is { } named)
            return named;
        // The token stands for whoever is being played, so it resolves only in a running game;
        // outside play it is looked up like any other name.
        if (App.IsPlaying && playerName == LibraryConstants.Ink_CurrentPlayerToken)
            return GetPlayerById(PlayerUtils.CurrentPlayer.ID);
        // Searches real players only, so a dummy refused above can't come back through its story
        // name. If two players share an alias, the first one wins.
        return Array.Find(NonDummyPlayers, it => it.InkName == playerName || it.PlayerInfo.InkAliases.Contains(playerName))
            ?? Find.Miss<PlayerData>(throwOnError, $"Unrecognized player name or alias: {playerName}");
    }

    /// <summary>
    /// A missing asset and an asset without text end in the same exception, which names the field
    /// to fill in.
    /// </summary>
    private static Story LoadStory(TextAsset? json, string field) =>
        new(json?.Text ?? throw new InvalidOperationException($"No story is assigned to \"{field}\""));

    /// <summary>
    /// Returns the class to its state before Load. From here on, lookups through Loaded throw until
    /// Load runs again, and the game layer has to set its service and object anew.
    /// </summary>
    private static void Unload()
    {
        _configuration = null;
        AssetReferences = null!;
        Settings = null!;
        GameMetadata = null!;
        InkStory = null!;
        InkStoryAutomation = null!;
        GameHost = null;
        CustomGameRuntimeService = null;
        CustomPersistentGameObject = null;
        IsProcessingAllScenes = false;
    }
}

public enum ResetGameReason
{
    InkWiredUp,
    StartNewGame,
    LoadGame,
}
