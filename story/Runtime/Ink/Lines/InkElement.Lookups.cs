/*
 * Resolves the names in story lines to scene objects, components, characters and entries of the
 * framework's managers. Component look-ups by text go through FindGameObject, which tries players
 * first, then "Scene.Object", then the current scene. Names that match nothing mostly end in an
 * InkObjectReferenceException, which some look-ups let the caller switch off. A null component or
 * marker director can also mean that a design-time check could not see the object, so callers must
 * be ready for it. Scene objects found on the way are announced through GameObjectFound.
 */
namespace Corvel;

/// <summary>From the names that the story uses to scene objects, characters and the framework's data.</summary>
public abstract partial class InkElement
{
    /// <summary>
    /// The object for "p", a player's name or alias, "Object" or "Scene.Object". The result is none only in a design-time
    /// check, for an object that the open scene cannot show.
    /// </summary>
    public GameObject? FindGameObject(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new InkObjectReferenceException("Cannot find a game object without a name");

        // Players come before scene objects, so a player's name or alias wins over an object that
        // is called the same.
        CharacterInfo? player =
            text == LibraryConstants.Ink_CurrentPlayerToken ? FindCurrentPlayer(false) : FindPlayer(text, false);
        if (player is not null)
            return player.Character?.GameObject ?? throw NotInScene("Player", text);

        // A decimal number also splits into two parts at its dot. "1.5" parses as a float and is
        // therefore looked up as a plain object name, while "Hall.Lamp" goes on as scene and
        // object.
        if (text.Split('.') is [var sceneName, var objectName] && GetFloat(text, throwOnFail: false) is null)
            return FindQualifiedObject(text, sceneName, objectName);
        // In play an unqualified name means the current scene, so this demand is made in
        // design-time checks alone.
        if (!App.IsPlaying && IsProcessingSpecialKnot)
            throw new InkParseException($"Must qualify scene reference with a scene inside knot \"{ProcessingInfo?.KnotName}\"");
        return FindSceneObject(text);
    }

    /// <summary>The component on the named object; "prefab:Object:Child" reaches into the object's children.</summary>
    public T? FindComponent<T>(string text)
        where T : Component
    {
        if (!text.StartsWith(LibraryConstants.Ink_PrefabReferencePrefix, StringComparison.Ordinal))
            return FindComponent<T>(FindGameObject(text));

        string[] parts = text.Split(':');
        // Outside play the root stays null, so a prefab reference passes the check unresolved.
        // With two parts, as in "prefab:Crate", the component is taken from Crate itself and no
        // child is searched.
        GameObject? root = App.IsPlaying ? FindGameObject(parts[1]) : null;
        if (root is null || parts.Length < 3)
            return FindComponent<T>(root);

        List<T> components = [];
        root.GetAll(components, Scope.Children);
        return components.Find(component => component.Name == parts[2])
            ?? throw new InkObjectReferenceException(
                $"No game object \"{parts[2]}\" with a component of type {typeof(T).Name} found in prefab \"{parts[1]}\""
            );
    }

    public T? FindComponent<T>(Component? neighbour)
        where T : Component => FindComponent<T>(neighbour?.GameObject);

    public T? FindComponent<T>(GameObject? gameObject)
        where T : Component
    {
        if (gameObject is null)
        {
            // Listeners are told of the reference even though there is no object to show for it.
            GameObjectFound?.Invoke(null);
            return null;
        }
        return Find.Component<T>(gameObject, throwOnFail: false)
            ?? throw new InkObjectReferenceException(
                $"Component {typeof(T).Name} not found on game object \"{gameObject.Name}\" - verify that no duplicates with the same name exists"
            );
    }

    public CharacterInfo FindCurrentPlayer(bool wasDefaulted)
    {
        Player? player = App.IsPlaying
            ? KickStarter.player ?? throw NotInScene("Player", LibraryConstants.Ink_CurrentPlayerToken)
            : null;
        // Outside play the first configured player who is not a dummy stands for the current one.
        // At least one must exist, because First throws on an empty result.
        int id = player?.ID ?? SettingsResolver.AllPlayers.First(candidate => !candidate.IsDummyPlayer).Id;
        // Character is null outside play. The flag tells the caller whether the player was named
        // or merely assumed.
        return new CharacterInfo
        {
            Character = player,
            PlayerPrefab = KickStarter.settingsManager.GetPlayerPrefab(id),
            WasDefaultedToCurrentPlayer = wasDefaulted,
        };
    }

    /// <summary>A player by name or alias. One who is in another scene has no <see cref="CharacterInfo.Character"/>.</summary>
    public CharacterInfo? FindPlayer(string text, bool defaultToCurrentPlayer)
    {
        if (InkUtils.TryGetPlayer(text) is not { } player)
            return defaultToCurrentPlayer ? FindCurrentPlayer(true) : null;

        Char? character = null;
        if (App.IsPlaying)
        {
            // The active player is recognised by ID. Any other player is searched for as an NPC of
            // the same name in the scene, and Character stays null if there is none.
            bool isCurrent = KickStarter.player?.ID == player.PlayerPrefab.ID;
            character = isCurrent ? KickStarter.player : Find.Component<NPC>(player.Name, throwOnFail: false);
        }
        else if (IsProcessingCurrentSceneKnot && SettingsResolver.CurrentSceneData.UnassociatedPlayers.Contains(player))
        {
            // A line in the current scene's own knot may not name a player whom the scene's data
            // lists as unassociated. Other knots skip this test.
            throw new InkObjectReferenceException(
                $"Player \"{player.Name}\" not associated with scene \"{SettingsResolver.CurrentSceneName}\""
            );
        }
        return new CharacterInfo { Character = character, PlayerPrefab = player.PlayerPrefab };
    }

    /// <summary>
    /// An unknown name makes the NPC look-up throw, so null is left for a design-time check that
    /// cannot see the object.
    /// </summary>
    public CharacterInfo? FindCharacter(string text) =>
        FindPlayer(text, false) ?? (FindComponent<NPC>(text) is { } npc ? new CharacterInfo { Character = npc } : null);

    /// <summary>Only the first words of the text and of the icon's label count.</summary>
    public static CursorIcon? FindCursorIcon(string text, bool throwOnFail = true)
    {
        // Blank texts and labels are ruled out first because GetCursorIconInkName throws on them.
        // "use" finds an icon labelled "Use item"; if several labels share that first word, the
        // first icon in the list wins.
        CursorIcon? found = KickStarter.cursorManager.cursorIcons.Find(icon =>
            !string.IsNullOrWhiteSpace(text)
            && !string.IsNullOrWhiteSpace(icon.label)
            && InkUtils.GetCursorIconInkName(icon).Equals(InkUtils.GetCursorIconInkName(text), stringComparison)
        );
        return found ?? NoMatch<CursorIcon>("cursor icon", text, throwOnFail);
    }

    /// <param name="inkName">An ink list item name, such as "_Old_Rope".</param>
    public static InvItem? FindItem(string inkName, bool throwOnFail = true)
    {
        // "_Old_Rope" becomes "Old Rope" here. A blank name is kept from the conversion, which
        // would throw an ArgumentNullException instead of a story error.
        string? label = string.IsNullOrWhiteSpace(inkName) ? null : InkUtils.InkListItemNameToGameName(inkName);
        // In a design-time check an inline expression matches the first item of the list, which
        // then serves as a substitute.
        return KickStarter.inventoryManager.items.Find(item => item.label == label || InkUtils.IsRuntimeValue(inkName))
            ?? NoMatch<InvItem>("inventory item", inkName, throwOnFail);
    }

    /// <param name="docName">The document's title as it is.</param>
    public static Document? FindDocument(string docName, bool throwOnFail = true) =>
        KickStarter.inventoryManager.documents.Find(document => document.title == docName || InkUtils.IsRuntimeValue(docName))
        ?? NoMatch<Document>("document item", docName, throwOnFail);

    /// <param name="inkName">The ink list item name of the objective's title.</param>
    public static Objective? FindObjective(string inkName, bool throwOnFail = true) =>
        KickStarter.inventoryManager.objectives.Find(objective =>
            InkUtils.GameNameToInkListItemName(objective.Title) == inkName || InkUtils.IsRuntimeValue(inkName)
        ) ?? NoMatch<Objective>("objective", inkName, throwOnFail);

    public static ActionList FindSceneActionList(string gameObjectName)
    {
        // A cutscene wins over an interaction of the same name. The cast gives both look-ups the
        // common type that the "??" chain needs.
        ActionList found = (ActionList?)Find.Component<Cutscene>(gameObjectName, throwOnFail: false)
            ?? Find.Component<Interaction>(gameObjectName, throwOnFail: false)
            ?? throw NotInScene("Action list", gameObjectName);
        GameObjectFound?.Invoke(found.GameObject);
        return found;
    }

    public static ActionListAsset? LoadActionListResource(string name, bool throwOnFail = true)
    {
        // A blank name throws even when throwOnFail is false; that flag covers a missing asset
        // alone.
        if (string.IsNullOrWhiteSpace(name))
            throw new InkObjectReferenceException("Empty action list resource name");
        ActionListAsset? asset = ResourceLoader.LoadActionList(name, throwOnFail: false);
        if (asset is null && throwOnFail)
            throw new InkObjectReferenceException(
                $"Action list resource \"{name}\" not found - make sure it resides in a Resource folder"
            );
        return asset;
    }

    /// <param name="text">"Director:Title", or "prefab:Object:Child:Title".</param>
    public InkMarkerInfo? FindMarkerInfo(string text)
    {
        bool isPrefab = text.StartsWith(LibraryConstants.Ink_PrefabReferencePrefix, StringComparison.Ordinal);
        // A prefab reference has colons of its own, so it is split at the last one:
        // "prefab:Stage:Door:Open" gives the director "prefab:Stage:Door" and the title "Open".
        // Otherwise the first colon counts, and "Intro:Part:2" gives "Intro" and "Part:2".
        int colon = isPrefab ? text.LastIndexOf(':') : text.IndexOf(':');
        if (colon < 0)
            throw new InkParseException($"Invalid marker \"{text}\" - expected a director's name, \":\" and the marker's title");
        string directorName = text[..colon];
        string title = text[(colon + 1)..];
        if (InkUtils.IsRuntimeValue(directorName))
            return null;

        // Checked in play as well: the story would wait for a misspelt marker for ever.
        Director? director = FindComponent<Director>(directorName);
        // Without a director the title cannot be checked, and the result carries a null director.
        if (
            director is not null
            && !TimelineUtils.GetInkMarkersByDirector<InkMarker>(director).Any(marker => marker.title == title)
        )
            throw new InkObjectReferenceException($"No \"{title}\" Ink marker found on director \"{directorName}\"", director);
        return new InkMarkerInfo(text, director, title);
    }

    private GameObject? FindQualifiedObject(string text, string sceneName, string objectName)
    {
        if (!SettingsResolver.CheckSceneExists(sceneName))
            throw new InkObjectReferenceException($"\"{text}\" references an unrecognized scene (\"{sceneName}\")");

        // The scene name is compared without regard to case.
        if (sceneName.Equals(SettingsResolver.CurrentSceneName, stringComparison))
        {
            // Players, and with them their hotspots, enter a scene only in play.
            if (App.IsPlaying || !IsProcessingAutomationKnot || !PlayerUtils.IsValidPlayerHotspotName(objectName))
                return FindSceneObject(objectName);
        }
        else if (App.IsPlaying || IsProcessingCurrentSceneKnot)
        {
            // In play another scene's objects are out of reach, and a scene's own knot has to keep
            // to its own objects.
            throw new InkObjectReferenceException($"\"{text}\" references an object in another scene");
        }
        // What remains are design-time references that the open scene cannot confirm: an object of
        // another scene, or a player's hotspot named in the automation knot. The element is told
        // of them through the hook and the caller gets null.
        ReferenceToExternalGameObjectFound(text);
        return null;
    }

    private static GameObject FindSceneObject(string name)
    {
        string scene = SettingsResolver.CurrentSceneName;
        // A search by name would settle on one of several namesakes, so a design-time check
        // rejects duplicates. Play skips this count over the whole hierarchy.
        if (!App.IsPlaying && Find.ObjectsInHierarchy<Transform>(throwOnFail: false).Count(found => found.Name == name) > 1)
            throw new InkObjectReferenceException($"More than one Game object \"{name}\" found in scene \"{scene}\"");

        GameObject gameObject = Find.GameObject(name, throwOnFail: false)
            ?? throw new InkObjectReferenceException(
                $"Game object \"{name}\" not found in scene \"{scene}\" - verify spelling and that there is only one game object with this name"
            );
        GameObjectFound?.Invoke(gameObject);
        return gameObject;
    }

    /// <summary>
    /// Builds the exception without throwing it, so that callers can write "?? throw
    /// NotInScene(...)".
    /// </summary>
    private static InkObjectReferenceException NotInScene(string kind, string name) =>
        new($"{kind} \"{name}\" not found in scene \"{SettingsResolver.CurrentSceneName}\"");

    /// <summary>
    /// The shared end of the list look-ups: it throws or returns null as the caller chose, and its
    /// return type lets it stand after "??".
    /// </summary>
    private static T? NoMatch<T>(string kind, string text, bool throwOnFail)
        where T : class =>
        throwOnFail ? throw new InkObjectReferenceException($"No {kind} found matching string \"{text}\"") : null;
}
