using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using PlayerData = Corvel.PlayerData;

namespace Veskar.Tests;

/// <summary>
/// Finds the mistakes in a game's content that would otherwise show only when a player reaches them. It checks the story's
/// tables, then visits each place with everybody who can go there and binds that place's lines without running them.
/// </summary>
public sealed partial class ContentCheck(string content)
{
    private readonly List<StoryLine> _lines = StoryLine.ReadAll(Path.Combine(content, "Stories"));
    private readonly List<string> _mistakes = [];

    private static StoryMetadata Sections => SettingsResolver.GameMetadata.Story!;

    private static IEnumerable<string> Places =>
        SettingsResolver.Scenes.Select(scene => scene.Name).Where(name => name != LibraryConstants.TitleScreenSceneName);

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Expression { get; }

    [GeneratedRegex(@"(\w+):(\w+):(\d+)\)")]
    private static partial Regex ConstantId { get; }

    public List<string> Run()
    {
        string[] places;
        using (Play play = new(content: content))
        {
            play.ReachTitle();
            CheckCompiled();
            CheckLists();
            CheckTranslations();
            CheckTopLevelSections();
            places = [.. Places];
        }
        // Visiting a place needs consistent lists of players and scenes.
        if (_mistakes.Count > 0)
            return _mistakes;

        foreach (string place in places)
        {
            // Binding a line such as $sit changes the game, so each place gets a new one.
            using Play play = new(content: content);
            SceneData scene = Visit(play, place);
            CheckSections(scene);
            CheckEntrances(scene);
            CheckConstantIds(scene);
            CheckNames(scene, BindLines(scene));
        }
        return [.. _mistakes.Distinct()];
    }

    private static SceneData Visit(Play play, string place)
    {
        PlayOpening(play);
        SceneData scene = SettingsResolver.GetSceneByName(place);
        PlayerData lead = scene.Players[0];
        if (Play.Player.ID != lead.Id)
            Perform($"$nextPlayer(_{lead.Name}, true)");
        foreach (PlayerData friend in scene.Players.Skip(1).Where(it => PlayerUtils.GetPlayerScene(it.Id).Name != place))
            Perform($"$teleportInactivePlayer({friend.Name}, _{place})");
        if (Play.Place != place)
            Perform($"$nextScene(_{place})");
        if (CustomGameLogic.Instance.mirenPrefab is not null)
            Perform("$hint(show)");
        return scene;

        void Perform(string line)
        {
            ActionCustomRunInk host = new();
            host.AssignValues(null);
            InkCommand command = InkCommand.Parse(line, null);
            command.Bind();
            command.Run(host);
            play.Seconds(1);
            play.Settle();
        }
    }

    /// <summary>Starts a new game, and answers until the player is free.</summary>
    private static void PlayOpening(Play play)
    {
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => !Play.IsAtTitle, "the first place");
        play.Settle();
        // A question that comes again gets another answer each time, until one leads on.
        for (int answers = 0; Play.IsChoosing; answers++)
            play.Hands.Choose(answers % KickStarter.playerInput.activeConversation!.options.Count);
    }

    /// <summary>The line with its inline expressions replaced, in every way, by the kinds of value that the story passes.</summary>
    private static IEnumerable<string> Variants(string text)
    {
        if (!Expression.IsMatch(text))
            return [text];
        IEnumerable<string> names =
        [
            .. ListItems(KnownInkList._player).Skip(1),
            .. ListItems(KnownInkList._scene),
            .. ListItems(KnownInkList._item).TakeLast(1),
            .. ListItems(KnownInkList._objective).TakeLast(1),
        ];
        string[] values = [.. names.Select(name => "_" + name), "true", "1"];
        return values.SelectMany(value => Variants(Expression.Replace(text, value, count: 1)));
    }

    /// <summary>A game without items or objectives need not declare their list.</summary>
    private static IEnumerable<string> ListItems(KnownInkList list) =>
        (RuntimeInk.GetList(list) ?? []).Select(item => InkUtils.InkListItemNameToGameName(item.Name));

    private static string? FailureOf(System.Action attempt)
    {
        try
        {
            attempt();
            return null;
        }
        catch (Exception exception) when (exception is InkException or InvalidOperationException)
        {
            return exception.Message;
        }
    }

    private static IEnumerable<Transform> ObjectsUnder(GameObject root) =>
        Find.ComponentsInChildren<Transform>(root, throwOnFail: false, includeInactive: true);

    private void Require(bool isSo, string mistake)
    {
        if (!isSo)
            _mistakes.Add(mistake);
    }

    private void CheckCompiled()
    {
        GameAssetReferences assets = SettingsResolver.AssetReferences;
        HashSet<string> compiled =
        [
            .. new[] { assets.story!, assets.automationStory! }.SelectMany(story =>
                StoryLine.TextsOf(JsonNode.Parse(story.Text))
            ),
        ];
        foreach (StoryLine line in _lines.Where(line => line.IsCommand || line.Id is not null))
        {
            string[] pieces = Expression.Split(line.Text);
            Require(
                pieces.All(piece => piece.Trim() == "" || compiled.Contains(piece.Trim())),
                $"{line} is not compiled: run ./stories"
            );
        }
    }

    private void CheckLists()
    {
        List<PlayerPrefab> players = [.. KickStarter.settingsManager.players.OrderBy(player => player.ID)];
        string story = string.Join(", ", ListItems(KnownInkList._player).Select((name, id) => $"{id} {name}"));
        string framework = string.Join(", ", players.Select(player => $"{player.ID} {player.playerOb?.Name}"));
        string settings = string.Join(
            ", ",
            SettingsResolver.Settings.PlayerInfos.OrderBy(it => it.Id).Select(it => $"{it.Id} {it.Name}")
        );
        Require(
            story == framework && story == settings,
            $"Player ids are out of step. Story: {story}. Managers/Settings: {framework}. GameSettings: {settings}."
        );

        RequireSame(KnownInkList._scene, Places, "GameSettings");
        RequireSame(KnownInkList._item, KickStarter.inventoryManager.items.Select(item => item.label), "Managers/Inventory");
        RequireSame(
            KnownInkList._objective,
            KickStarter.inventoryManager.objectives.Select(it => it.Title),
            "Managers/Inventory"
        );
        foreach (string place in Places)
            Require(
                Enumerable.Range(0, Scenes.Count).Any(i => Scenes.NameAt(i) == place),
                $"game.json lacks the scene \"{place}\""
            );

        void RequireSame(KnownInkList list, IEnumerable<string> names, string file)
        {
            HashSet<string> odd = [.. ListItems(list)];
            odd.SymmetricExceptWith(names);
            Require(odd.Count == 0, $"The list {list} and {file} differ in: {string.Join(", ", odd)}");
        }
    }

    private void CheckTranslations()
    {
        SpeechManager speech = KickStarter.speechManager;
        foreach (SpeechLine row in speech.lines)
        {
            int translations = row.translationText.Count(text => !string.IsNullOrWhiteSpace(text));
            Require(translations == speech.Languages.Count - 1, $"Line {row.lineID} lacks a translation");
        }
        // A choice that is only a variable comes translated.
        foreach (
            StoryLine line in _lines.Where(line => line.IsSpeech || (line.IsChoice && Expression.Replace(line.Text, "") != ""))
        )
            RequireRow(line.Id ?? -1, line.Words, line.ToString());
        foreach (InvItem item in KickStarter.inventoryManager.items)
            RequireRow(item.lineID, item.altLabel, $"The item \"{item.label}\"");
        foreach (Objective objective in KickStarter.inventoryManager.objectives)
            RequireRow(objective.descriptionLineID, objective.description, $"The objective \"{objective.Title}\"");
    }

    private void RequireRow(int id, string text, string owner) =>
        Require(KickStarter.speechManager.GetLine(id)?.text == text, $"{owner} has no row with its text in Translations.csv");

    private void CheckTopLevelSections()
    {
        foreach (InvItem item in KickStarter.inventoryManager.items)
            Require(Sections.Stitches.Contains($"Examine_{item.label}"), $"The story lacks Examine_{item.label}");
        foreach (string name in Sections.Stitches.Where(name => name.IndexOf('_') > 0))
        {
            CheckSectionName(
                name,
                ExamineItemStitchParser.TryParse,
                CombineItemsStitchParser.TryParse,
                UnhandledCombineStitchParser.TryParse,
                UnhandledItemOnHotspotStitchParser.TryParse,
                UnhandledItemOnCharacterStitchParser.TryParse,
                ObjectiveStitchParser.TryParse
            );
        }
    }

    private void CheckSections(SceneData scene)
    {
        foreach (string name in InkUtils.GetKnotFromMetadata(scene.Name)!.Stitches.Where(name => name.IndexOf('_') > 0))
            CheckSectionName(
                name,
                HotspotInteractionStitchParser.TryParse,
                HotspotUnhandledStitchParser.TryParse,
                HotspotItemStitchParser.TryParse
            );
        foreach (LogicTrigger trigger in Find.ObjectsInHierarchy<LogicTrigger>(throwOnFail: false).Where(it => it.HasStitch))
            Require(
                InkUtils.CheckPathExistsInMetadata(trigger.inkStitch),
                $"The story lacks {trigger.inkStitch}, for {trigger.Name}"
            );
    }

    private void CheckSectionName(string name, params Func<string, StitchParser?>[] parsers)
    {
        string? failure = FailureOf(() =>
            Require(parsers.Any(parse => parse(name) is not null), $"The section {name} follows no naming convention")
        );
        Require(failure is null, $"The section {name}: {failure}");
    }

    /// <summary>Common.goTo walks a friend to a marker named after the place that was left and the friend.</summary>
    private void CheckEntrances(SceneData scene)
    {
        foreach (StoryLine exit in _lines.Where(line => line.Text.Contains($"goTo(_{scene.Name})") && Places.Contains(line.Knot)))
        {
            foreach (PlayerData friend in scene.Players.Intersect(SettingsResolver.GetSceneByName(exit.Knot).Players))
            {
                string marker = $"From_{exit.Knot}_{friend.Name}";
                Require(
                    Find.Component<Marker>(marker, throwOnFail: false) is not null,
                    $"{exit}: {scene.Name} has no marker {marker}"
                );
            }
        }
    }

    /// <summary>Binding takes "Scene:Object:123" on trust, because that scene is usually not the open one.</summary>
    private void CheckConstantIds(SceneData scene)
    {
        foreach (StoryLine line in _lines.Where(line => line.IsCommand))
        {
            if (ConstantId.Match(line.Text).Groups is not [_, var place, var name, var id] || place.Value != scene.Name)
                continue;
            int? found = Find.Component<ConstantID>(name.Value, throwOnFail: false)?.constantID;
            Require(found == int.Parse(id.Value), $"{line}: {scene.Name} has no such object with that id");
        }
    }

    /// <summary>Lines of no place are bound wherever all friends can meet.</summary>
    /// <returns>The objects that the lines name.</returns>
    private HashSet<string> BindLines(SceneData scene)
    {
        HashSet<string> named = [];
        InkElement.GameObjectFound += found => named.Add(found?.Name ?? "");
        bool isOpenToAll = scene.Players.Length == SettingsResolver.NonDummyPlayers.Length;
        foreach (StoryLine line in _lines.Where(line => line.IsCommand || line.IsSpeech))
        {
            if (Places.Contains(line.Place) ? line.Place != scene.Name : !isOpenToAll)
                continue;
            IEnumerable<string?> failures = Variants(line.Text).Select(text => FailureOf(() => Bind(line, text)));
            if (failures.All(failure => failure is not null))
                _mistakes.Add($"{line}: {failures.First()}");
        }
        return named;

        static void Bind(StoryLine line, string text)
        {
            InkElement element = line.IsCommand ? InkCommand.Parse(text, null) : InkSpeech.Parse(text, null);
            element.Bind();
        }
    }

    /// <summary>The story finds objects by name among all that are active, the open menus included.</summary>
    private void CheckNames(SceneData scene, HashSet<string> named)
    {
        List<GameObject> menus = [];
        Assets.FindAll(menus, "Menus");
        menus.Add(SettingsResolver.CustomPersistentGameObject!);
        HashSet<string> inMenus = [.. menus.SelectMany(ObjectsUnder).Select(found => found.Name)];
        List<Transform> active = Find.ObjectsInHierarchy<Transform>();
        HashSet<string> characters = [.. Find.ObjectsInHierarchy<TLW.Char>().Select(character => character.Name)];

        foreach (string name in named.Union(characters).Union(RuntimeGameState.SceneHotspots.Select(hotspot => hotspot.Name)))
        {
            Require(!inMenus.Contains(name), $"An object of a menu is named \"{name}\", like one in {scene.Name}");
            Require(
                inMenus.Contains(name) || active.Count(found => found.Name == name) <= 1,
                $"{scene.Name} has several objects named \"{name}\""
            );
        }
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots.Where(hotspot => !characters.Contains(hotspot.hotspotName)))
            RequireRow(hotspot.lineID, hotspot.hotspotName, $"The hotspot {scene.Name}.{hotspot.Name}");
    }
}
