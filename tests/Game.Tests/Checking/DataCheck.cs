/*
 * Compares the story's metadata, the managers, the settings and the timelines with each other and
 * reports to the shared Mistakes whatever does not fit. The game must have been started with this
 * content, because nearly all the data comes from its static managers and resolvers. Run checks
 * the lists of players and places first and keeps the outcome in CanVisitPlaces, which
 * ContentCheck reads before it visits any place. The static members also serve the code that
 * visits places.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>Checks the data that all places share: the story's lists and top-level sections, the inventory and the settings.</summary>
public sealed partial class DataCheck(string content, List<StoryLine> lines, Mistakes mistakes)
{
    /// <summary>
    /// Copies the options with which the game reads its settings, so that both understand the file
    /// alike, and changes one thing that matters: an unknown key throws instead of being skipped.
    /// </summary>
    private static readonly JsonSerializerOptions _strict = new(JsonUtils.GetSettings(JsonUtils.Usage.GameSettings))
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static IEnumerable<SceneData> Places =>
        SettingsResolver.Scenes.Where(scene => scene.Name != LibraryConstants.TitleScreenSceneName);

    /// <summary>
    /// Captures the objective's title from a divert: "-&gt; Objective_HailFerry -&gt;" gives
    /// HailFerry.
    /// </summary>
    [GeneratedRegex(@"->\s*Objective_(\w+)")]
    private static partial Regex Hint { get; }

    /// <summary>The sections that the story layer runs by itself.</summary>
    private static IEnumerable<string> Hooks =>
        [
            .. Enum.GetValues<KnownTitleScreenStitch>().Select(InkUtils.ConstructStitchPath),
            .. Enum.GetValues<KnownSystemStitch>()
                .Except([KnownSystemStitch._onUnhandledItemTransfer])
                .Select(InkUtils.ConstructStitchPath),
            .. Enum.GetValues<KnownGlobalStitch>()
                .TakeWhile(hook => hook != KnownGlobalStitch._onUnhandledItemCombine)
                .Select(InkUtils.ConstructStitchPath),
        ];

    /// <summary>Whether the lists of players and places are consistent.</summary>
    public bool CanVisitPlaces { get; private set; }

    /// <summary>A place without a knot cannot be entered.</summary>
    public static bool HasKnot(SceneData place) => InkUtils.GetKnotFromMetadata(place.Name) is not null;

    /// <summary>A game without items or objectives need not declare their list.</summary>
    public static IEnumerable<string> ListItems(KnownInkList list) =>
        (RuntimeInk.GetList(list) ?? []).Select(item => InkUtils.InkListItemNameToGameName(item.Name));

    public void Run()
    {
        // Loading the managers may already have left mistakes, so only those that CheckLists adds
        // count. Another check between these lines would wrongly decide whether places are
        // visited.
        int before = mistakes.Found.Count;
        CheckLists();
        CanVisitPlaces = mistakes.Found.Count == before;
        CheckCompiled();
        CheckKnots();
        CheckWhatTheStoryLayerRuns();
        CheckSettingsKeys();
        CheckFlags();
        CheckTimelines();
        CheckInventory();
        CheckHints();
        CheckTopLevelSections();
    }

    /// <summary>The hash that ./stories has left in the metadata. Line ends differ between systems.</summary>
    private void CheckCompiled()
    {
        // Metadata.json is left out because it holds the hash itself. Backslashes are replaced
        // before sorting, since they would change the order: "A/b.ink" comes before "AB.ink", but
        // "A\b.ink" after it. Names decide only the order; the hash covers just the joined texts.
        // ./stories has to build it in the same way.
        string folder = Path.Combine(content, "Stories");
        IEnumerable<string> texts = new[] { "*.ink", "*.json" }
            .SelectMany(pattern => Directory.GetFiles(folder, pattern, SearchOption.AllDirectories))
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
            .Where(name => name != "Metadata.json")
            .Order(StringComparer.Ordinal)
            .Select(name => File.ReadAllText(Path.Combine(folder, name)).Replace("\r\n", "\n"));
        string hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(texts))));
        string? compiled = (string?)JsonNode.Parse(SettingsResolver.AssetReferences.gameMetadata!.Text)!["StoriesHash"];
        // A draft's new rows are not in the line table yet.
        string[] consequences = compiled == "" ? ["has no row with its text in Translations.csv"] : [];
        // If StoriesHash is missing, compiled is null and differs from the hash too.
        if (compiled != hash)
            mistakes.Add(
                "The story is a draft, or its sources have changed since they were compiled: run ./stories",
                consequences
            );
    }

    private void CheckKnots()
    {
        // The two shorter texts are parts of messages that only follow from the missing knot. They
        // have to keep pace with the wording of those messages.
        foreach (string place in Places.Where(place => !HasKnot(place)).Select(place => place.Name))
            mistakes.Add(
                $"The story has no knot for the scene \"{place}\": begin its sections with \"=== {place} ===\"",
                $"no knot for the scene \"{place}\"",
                "has no active interactions"
            );
    }

    private void CheckWhatTheStoryLayerRuns()
    {
        // Of the global hooks, only those before _onUnhandledItemCombine in the order of their
        // values are required, so where a new one stands in the enum decides whether a story must
        // have it.
        foreach (string hook in Hooks)
            mistakes.Require(
                InkUtils.CheckPathExistsInMetadata(hook),
                $"The story lacks {hook}, which the game runs by itself: add it, if only with \"->->\""
            );
        HashSet<string?> lists = [.. SettingsResolver.AssetReferences.actionLists.Select(list => list?.Name)];
        foreach (string list in Enum.GetNames<KnownActionList>().Where(list => !lists.Contains(list)))
            mistakes.Add($"Templates/ExtendedPersistentLogic lacks Lists/{list} in \"actionLists\"");
    }

    /// <summary>The settings' reader ignores keys that it does not know, and with them every misspelt one.</summary>
    private void CheckSettingsKeys()
    {
        try
        {
            // Only the exception matters, not the result. Reading stops at the first unknown key,
            // so one run reports one of them.
            JsonSerializer.Deserialize<GameSettings>(SettingsResolver.AssetReferences.gameSettings!.Text, _strict);
        }
        catch (JsonException exception)
        {
            // LineNumber counts from zero. Path begins with "$.", which is cut off:
            // "$.IsQuitButonVisible" becomes "IsQuitButonVisible".
            mistakes.Add(
                $"GameSettings.json:{exception.LineNumber + 1}: there is no setting {exception.Path?[2..]}; correct its name"
            );
        }
        // A misspelt key shows as the lack of the right one: if the file says Help_SP, Help_PS is
        // reported.
        HashSet<string> texts = [.. SettingsResolver.Settings.TranslationSettings.SystemTranslations.Select(text => text.Key)];
        foreach (string key in Enum.GetNames<KnownSystemText>().Where(key => !texts.Contains(key)))
            mistakes.Add($"GameSettings.json: SystemTranslations lacks the text {key}");
    }

    private void CheckFlags()
    {
        // Languages and flags belong together by position, so languages beyond the number of flags
        // lack one. With two languages and one flag, the second is reported. The first is always
        // skipped, so a game in one language needs no flag.
        int flags = SettingsResolver.AssetReferences.flags.Count;
        foreach (string language in KickStarter.speechManager.Languages.Skip(Math.Max(flags, 1)).Select(it => it.name))
            mistakes.Add(
                $"The language {language} cannot be chosen: add its flag to \"flags\" in Templates/ExtendedPersistentLogic"
            );
    }

    /// <summary>A timeline looks for its clips only when it plays.</summary>
    private void CheckTimelines()
    {
        List<Timeline> timelines = [];
        Assets.FindAll(timelines);
        foreach (Timeline timeline in timelines)
        {
            foreach (Track track in timeline.Tracks)
            {
                if (track is AnimationTrack)
                    CheckClips<Clip>(timeline, track, "clip");
                else if (track is AudioTrack)
                    CheckClips<AudioClip>(timeline, track, "sound");
            }
        }
    }

    private void CheckClips<T>(Timeline timeline, Track track, string kind)
        where T : FerrowObject
    {
        foreach (string name in track.Clips.Select(clip => clip.Name))
        {
            // A name that leads to nothing is reported inside the call. A file that exists but
            // fails to load ends up in failure instead, and is reported below with the timeline's
            // name.
            string? failure = Mistakes.FailureOf(() =>
            {
                if (Assets.Find<T>(name) is null)
                    mistakes.Add(
                        $"The timeline {timeline.Name} plays the {kind} \"{name}\", which does not exist: correct its name",
                        $"there is no {kind} \"{name}\""
                    );
            });
            mistakes.Require(failure is null, $"The timeline {timeline.Name}: {failure}");
        }
    }

    private void CheckInventory()
    {
        foreach (var items in KickStarter.inventoryManager.items.GroupBy(item => item.id).Where(items => items.Count() > 1))
        {
            string labels = string.Join(" and ", items.Select(item => item.label));
            mistakes.Add($"Managers/Inventory: {labels} have the same id {items.Key}; each item needs its own");
        }
    }

    /// <summary>A game that gives hints gives them for all its objectives.</summary>
    private void CheckHints()
    {
        // A divert in any story file counts, not only one in Hints.ink.
        HashSet<string> offered = [.. lines.SelectMany(line => Hint.Matches(line.Source)).Select(match => match.Groups[1].Value)];
        if (offered.Count == 0)
            return;
        foreach (
            string title in KickStarter.inventoryManager.objectives.Select(it => it.Title).Where(it => !offered.Contains(it))
        )
            mistakes.Add($"No hint is offered for the objective {title}: add a choice that leads to Objective_{title}");
    }

    private void CheckLists()
    {
        // Each source is written out as one text, such as "0 Parlo, 1 Grumm", so ids, names and
        // order are compared at once. In the story a player's id is the position in the list,
        // counted from zero; a gap in the ids of the other two sources therefore shows as a
        // difference.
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
        foreach (PlayerPrefab player in players.Where(it => it.startingSceneName != "" && !places.Contains(it.startingSceneName)))
            mistakes.Add(
                $"Managers/Settings: {player.playerOb?.Name} starts in the unknown scene \"{player.startingSceneName}\""
            );

        // Order does not matter here. Names that only one side has remain: Card and Rope against
        // Card and Ropes gives "Rope, Ropes". An undeclared list counts as empty, so it passes
        // only if the other side is empty too.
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
        // Names without an underscore, and names that begin with one, such as _onGameLoaded, are
        // not held to the conventions.
        foreach (string name in sections.Where(name => name.IndexOf('_') > 0))
        {
            // A name has to suit at least one of these parsers; Bell_Look suits none and is
            // reported with the hint above them. A new kind of top-level section needs its parser
            // added here.
            mistakes.CheckSectionName(
                name,
                ": if it belongs to a place, it begins with one \"=\"",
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
