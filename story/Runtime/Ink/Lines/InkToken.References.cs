namespace Corvel;

/// <summary>The readers for parameters that name an asset, a piece of the framework's data, a scene object or a character.</summary>
public abstract partial class InkToken
{
    public MusicStorage NextMusicTrack() => NextMusicTrack(true)!;

    /// <summary>A track by the name of its clip. An unknown name is an error whatever <paramref name="throwOnFail"/> says.</summary>
    public MusicStorage? NextMusicTrack(bool throwOnFail)
    {
        if (NextString(throwOnFail) is not { } name || isLastParamRuntimeValue)
            return null;
        return KickStarter.settingsManager.musicStorages.Find(track => track.audioClip?.Name == name)
            ?? throw new InkObjectReferenceException($"Music track \"{name}\" not recognized");
    }

    public AudioClip NextAudioClipAsset() => NextAudioClipAsset(true)!;

    public AudioClip? NextAudioClipAsset(bool throwOnFail) =>
        NextAsset("Audio clip", "sounds", SettingsResolver.GetAudioClip, throwOnFail);

    public Sprite NextSprite() => NextSprite(true)!;

    public Sprite? NextSprite(bool throwOnFail) => NextAsset("Sprite", "sprites", SettingsResolver.GetSprite, throwOnFail);

    public ActionListAsset NextActionListAsset() => NextActionListAsset(true)!;

    /// <summary>A library list by its <see cref="KnownActionList"/> name, or any other by its resource path.</summary>
    public ActionListAsset? NextActionListAsset(bool throwOnFail)
    {
        if (!CheckParam<ActionListAsset>(throwOnFail) || NextString(throwOnFail) is not { } name || isLastParamRuntimeValue)
            return null;
        return GetEnum<KnownActionList>(name, throwOnFail: false, ignoreCase: false) is { } known
            ? SettingsResolver.GetActionList(known)
            : LoadActionListResource(name, throwOnFail);
    }

    public ActionList NextSceneActionList() => NextSceneActionList(true)!;

    public ActionList? NextSceneActionList(bool throwOnFail) =>
        Next<ActionList, ActionList>(static (name, _) => FindSceneActionList(name), throwOnFail);

    public CursorIcon NextCursorIcon() => NextCursorIcon(true)!;

    public CursorIcon? NextCursorIcon(bool throwOnFail) => Next<CursorIcon, CursorIcon>(FindCursorIcon, throwOnFail);

    public InvItem NextItem() => NextItem(true)!;

    public InvItem? NextItem(bool throwOnFail) => Next<InvItem, InvItem>(FindItem, throwOnFail);

    public Document NextDocument() => NextDocument(true)!;

    public Document? NextDocument(bool throwOnFail) => Next<Document, Document>(FindDocument, throwOnFail);

    public Objective NextObjective() => NextObjective(true)!;

    public Objective? NextObjective(bool throwOnFail) => Next<Objective, Objective>(FindObjective, throwOnFail);

    /// <summary>None for "[null]", and in a design-time check for an object of another scene.</summary>
    public GameObject? NextGameObject()
    {
        CheckParam<GameObject>();
        return NextReference(FindGameObject);
    }

    /// <summary>None for "[null]", and in a design-time check for what cannot be resolved before the story runs.</summary>
    public T? NextComponent<T>()
        where T : Component
    {
        CheckParam<T>();
        return NextReference(text => isLastParamRuntimeValue ? null : FindComponent<T>(text));
    }

    public Hotspot? NextHotspot()
    {
        string text = GetString(CurrentParamText());
        if (App.IsPlaying || !PlayerUtils.IsValidPlayerHotspotName(text))
            return NextComponent<Hotspot>();
        paramIndex++;
        return SettingsResolver.CurrentSceneData.DefaultPlayer?.Hotspot;
    }

    /// <summary>"p", a player or an NPC. None only in a design-time check.</summary>
    public CharacterInfo? NextCharacter() =>
        Next<string, CharacterInfo>(
            (text, _) => text == LibraryConstants.Ink_CurrentPlayerToken ? FindCurrentPlayer(false) : FindCharacter(text),
            throwOnFail: true
        );

    // For commands that cannot do without the object: "[null]" and an absent player are errors. Only a design-time check, which
    // runs nothing, can still get none.

    public GameObject NextRequiredGameObject() => Required(NextGameObject());

    public T NextRequiredComponent<T>()
        where T : Component => Required(NextComponent<T>());

    public Hotspot NextRequiredHotspot() => Required(NextHotspot());

    public CharacterInfo NextCharacterInScene()
    {
        CharacterInfo? info = NextCharacter();
        Required(info?.Character);
        return info!;
    }

    /// <summary>A player who is in the scene. None only in a design-time check.</summary>
    public Player? NextPlayer()
    {
        if (NextCharacter() is not { } character)
            return null;
        return character.Player
            ?? throw new InkObjectReferenceException($"No player found based on text \"{parameters[paramIndex - 1]}\"");
    }

    public PlayerData NextPlayerData(bool acceptDummyPlayer = false) => NextPlayerData(acceptDummyPlayer, true)!;

    /// <summary>A configured player, in whatever scene.</summary>
    public PlayerData? NextPlayerData(bool acceptDummyPlayer, bool throwOnFail)
    {
        return Next<string, PlayerData>(FindPlayerData, throwOnFail);

        PlayerData? FindPlayerData(string text, bool isThrowing)
        {
            PlayerData? player = InkUtils.TryGetPlayer(text, acceptDummyPlayer)
                ?? SettingsResolver.AllPlayers.LastOrDefault(candidate => candidate.Name.Equals(text, stringComparison));
            if (player is null && isThrowing)
                throw new InkObjectReferenceException($"No player data found based on string \"{text}\"");
            return player;
        }
    }

    public ConstantIdData<T> NextConstantId<T>()
        where T : Component => NextConstantId<T>(true)!;

    /// <summary>"Scene:Object:123". A malformed one is an error whatever <paramref name="throwOnFail"/> says.</summary>
    public ConstantIdData<T>? NextConstantId<T>(bool throwOnFail)
        where T : Component =>
        Next<int, ConstantIdData<T>>((text, _) => ConstantIdData<T>.Parse(text, IsProcessingSpecialKnot), throwOnFail);

    private T Required<T>(T? found)
        where T : class =>
        found is null && App.IsPlaying
            ? throw new InkObjectReferenceException(
                $"\"{parameters[paramIndex - 1]}\" is not in scene \"{SettingsResolver.CurrentSceneName}\""
            )
            : found!;

    private T? NextAsset<T>(string kind, string list, Func<string, bool, T?> lookUp, bool throwOnFail)
        where T : class
    {
        if (!CheckParam<T>(throwOnFail) || NextString(throwOnFail) is not { } name || isLastParamRuntimeValue)
            return null;
        T? asset = lookUp(name, false);
        return asset is null && throwOnFail
            ? throw new InkObjectReferenceException(
                $"{kind} \"{name}\" not found. Correct the name, or add the file to \"{list}\" in Templates/ExtendedPersistentLogic"
            )
            : asset;
    }

    /// <summary>The parameter counts as read exactly once, also when the look-up has already moved the cursor.</summary>
    private T? NextReference<T>(Func<string, T?> find)
        where T : class
    {
        int index = paramIndex;
        T? found = parameters[index] == LibraryConstants.Ink_NullToken ? null : find(parameters[index]);
        paramIndex = index + 1;
        return found;
    }
}
