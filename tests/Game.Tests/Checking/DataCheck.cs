using System.Text.Json.Nodes;

namespace Veskar.Tests;

/// <summary>Checks the data that all places share: the story's lists and top-level sections, the inventory and the settings.</summary>
public sealed class DataCheck(List<StoryLine> lines, Mistakes mistakes)
{
    public static IEnumerable<SceneData> Places =>
        SettingsResolver.Scenes.Where(scene => scene.Name != LibraryConstants.TitleScreenSceneName);

    /// <summary>Whether the lists of players and places are consistent.</summary>
    public bool CanVisitPlaces { get; private set; }

    /// <summary>A game without items or objectives need not declare their list.</summary>
    public static IEnumerable<string> ListItems(KnownInkList list) =>
        (RuntimeInk.GetList(list) ?? []).Select(item => InkUtils.InkListItemNameToGameName(item.Name));

    public void Run()
    {
        int before = mistakes.Found.Count;
        CheckLists();
        CanVisitPlaces = mistakes.Found.Count == before;
        CheckCompiled();
        CheckTopLevelSections();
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
        foreach (StoryLine line in lines.Where(line => line.IsCommand || line.Id is not null))
        {
            mistakes.Require(
                StoryLine.Expression.Split(line.Text).All(piece => piece.Trim() == "" || compiled.Contains(piece.Trim())),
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
        mistakes.Require(
            story == framework && story == settings,
            $"Player ids are out of step. Story: {story}. Managers/Settings: {framework}. GameSettings: {settings}."
        );

        string[] places = [.. Places.Select(place => place.Name)];
        RequireSame(KnownInkList._scene, places, "GameSettings");
        RequireSame(KnownInkList._item, KickStarter.inventoryManager.items.Select(item => item.label), "Managers/Inventory");
        RequireSame(
            KnownInkList._objective,
            KickStarter.inventoryManager.objectives.Select(it => it.Title),
            "Managers/Inventory"
        );
        HashSet<string?> scenes = [.. Enumerable.Range(0, Scenes.Count).Select(Scenes.NameAt)];
        foreach (string place in places)
            mistakes.Require(scenes.Contains(place), $"game.json lacks the scene \"{place}\"");

        void RequireSame(KnownInkList list, IEnumerable<string> names, string file)
        {
            HashSet<string> odd = [.. ListItems(list)];
            odd.SymmetricExceptWith(names);
            mistakes.Require(odd.Count == 0, $"The list {list} and {file} differ in: {string.Join(", ", odd)}");
        }
    }

    private void CheckTopLevelSections()
    {
        HashSet<string> sections = [.. SettingsResolver.GameMetadata.Story!.Stitches];
        foreach (InvItem item in KickStarter.inventoryManager.items)
            mistakes.Require(sections.Contains($"Examine_{item.label}"), $"The story lacks Examine_{item.label}");
        foreach (string name in sections.Where(name => name.IndexOf('_') > 0))
        {
            mistakes.CheckSectionName(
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
}
