using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>Binds the story's lines, without running them, in the places where they are played.</summary>
public sealed partial class LineCheck
{
    private readonly Mistakes _mistakes;
    private readonly ILookup<string, StoryLine> _linesByPlace;
    private readonly ILookup<string, StoryLine> _exitsByDestination;
    private readonly ILookup<string, (StoryLine Line, string Name, int Id)> _constantIdsByPlace;

    /// <summary>Lines of no place that name none of a place's objects. Once bound, they hold everywhere.</summary>
    private readonly HashSet<StoryLine> _done = [];

    /// <summary>The markers that <see cref="CheckEntrances"/> has reported as missing.</summary>
    private readonly HashSet<string> _missingEntrances = [];

    /// <summary>The objects that the line being bound names.</summary>
    private readonly HashSet<GameObject> _found = [];

    public LineCheck(List<StoryLine> lines, Mistakes mistakes)
    {
        _mistakes = mistakes;
        HashSet<string> places = [.. DataCheck.Places.Select(place => place.Name)];
        _linesByPlace = lines
            .Where(line => line.Kind is StoryLineKind.Command or StoryLineKind.Speech)
            .ToLookup(line => places.Contains(line.Place) ? line.Place : "");
        _exitsByDestination = lines
            .Where(line => places.Contains(line.Knot) && Exit.IsMatch(line.Source))
            .ToLookup(line => Exit.Match(line.Source).Groups[1].Value);
        _constantIdsByPlace = lines
            .Where(line => line.Kind == StoryLineKind.Command)
            .SelectMany(line => ConstantId.Matches(line.Text).Select(match => (line, match.Groups)))
            .ToLookup(it => it.Groups[1].Value, it => (it.line, it.Groups[2].Value, int.Parse(it.Groups[3].Value)));
        InkElement.GameObjectFound += found =>
        {
            if (found is not null)
                _found.Add(found);
        };
    }

    [GeneratedRegex(@"goTo\(_(\w+)\)")]
    private static partial Regex Exit { get; }

    [GeneratedRegex(@"(\w+):(\w+):(\d+)\)")]
    private static partial Regex ConstantId { get; }

    /// <returns>The objects of the place that the story names.</returns>
    public HashSet<string> Run(SceneData place)
    {
        HashSet<string> named = [];
        CheckEntrances(place, named);
        CheckConstantIds(place);
        string[] values = ValuesIn(place, named);
        foreach (StoryLine line in _linesByPlace[place.Name])
            Bind(line, values, named);
        // Lines of no place are bound wherever all friends can meet.
        if (place.Players.Length < SettingsResolver.NonDummyPlayers.Length)
            return named;
        foreach (StoryLine line in _linesByPlace[""].Where(line => !_done.Contains(line)))
        {
            if (!Bind(line, values, named))
                _done.Add(line);
        }
        return named;
    }

    /// <summary>
    /// What the story may pass in an inline expression: one value of each kind, and those by which objects of the place are
    /// named, such as From_Office_Tovia and MeetingTovia.
    /// </summary>
    private static string[] ValuesIn(SceneData place, HashSet<string> entrances)
    {
        IEnumerable<string> objects = Find.ObjectsInHierarchy<Transform>().Select(it => it.Name);
        HashSet<string> words = [.. objects.Concat(entrances).SelectMany(name => name.Split('_')), place.Name];
        string[] friends = [.. DataCheck.ListItems(KnownInkList._player).Skip(1)];
        IEnumerable<string> names =
        [
            .. friends,
            .. DataCheck.ListItems(KnownInkList._scene).Where(words.Contains),
            .. DataCheck.ListItems(KnownInkList._item).TakeLast(1),
            .. DataCheck.ListItems(KnownInkList._objective).TakeLast(1),
        ];
        return [.. names.Select(name => "_" + name), "true", "1", .. friends];
    }

    /// <summary>The line with its inline expressions replaced in every way.</summary>
    private static IEnumerable<string> Variants(string text, string[] values) =>
        StoryLine.Expression.IsMatch(text)
            ? values.SelectMany(value => Variants(StoryLine.Expression.Replace(text, value, count: 1), values))
            : [text];

    /// <returns>Whether the line names an object of the place, so that it has to be bound in other places too.</returns>
    private bool Bind(StoryLine line, string[] values, HashSet<string> named)
    {
        string? firstFailure = null;
        bool isReported = false;
        foreach (string text in Variants(line.Text, values))
        {
            _found.Clear();
            InkElement? element = null;
            string? failure = Mistakes.FailureOf(() =>
            {
                element = line.Kind == StoryLineKind.Command ? InkCommand.Parse(text, null) : InkSpeech.Parse(text, null);
                element.Bind();
                if (text == line.Text)
                    CheckForPlay(element);
            });
            if (failure is null)
            {
                if (element is SetVisibilityCommand)
                    CheckIsRemembered(line);
                named.UnionWith(_found.Select(found => found.Name));
                return _found.Count > 0;
            }
            firstFailure ??= failure;
            isReported |= _missingEntrances.Any(text.Contains);
        }
        if (!isReported)
            _mistakes.Add($"{line}: {firstFailure}");
        return isReported;
    }

    /// <summary>Throws what the game reports only when it plays the line.</summary>
    private static void CheckForPlay(InkElement element)
    {
        if (element is NextSceneCommand { parameters: [string scene, ..] })
        {
            string name = InkUtils.InkListItemNameToGameName(scene);
            if (!SettingsResolver.CheckSceneExists(name))
                throw new InkObjectReferenceException(InkUtils.DescribeUnknownScene(name));
        }
        if (element is ItemCommand { parameters: [string item, _, string friend, ..] })
            ItemCommand.CheckOwner(InkElement.FindItem(item)!, SettingsResolver.GetPlayerByNameOrAlias(friend).Id);
    }

    private void CheckIsRemembered(StoryLine line)
    {
        foreach (GameObject found in _found.Where(found => !found.HasComponent<RememberVisibility>()))
            _mistakes.Add($"{line}: a saved game forgets this, because \"{found.Name}\" has no RememberVisibility");
    }

    /// <summary>Common.goTo walks a friend to a marker named after the place that was left and the friend.</summary>
    private void CheckEntrances(SceneData place, HashSet<string> named)
    {
        foreach (StoryLine exit in _exitsByDestination[place.Name])
        {
            foreach (Corvel.PlayerData friend in place.Players.Intersect(SettingsResolver.GetSceneByName(exit.Knot).Players))
            {
                string marker = $"From_{exit.Knot}_{friend.Name}";
                named.Add(marker);
                if (Find.Component<Marker>(marker, throwOnFail: false) is not null)
                    continue;
                _missingEntrances.Add(marker);
                _mistakes.Add($"{exit}: {place.Name} has no marker {marker}");
            }
        }
    }

    /// <summary>Binding takes "Scene:Object:123" on trust, because that scene is usually not the open one.</summary>
    private void CheckConstantIds(SceneData place)
    {
        foreach ((StoryLine line, string name, int id) in _constantIdsByPlace[place.Name])
        {
            int? found = Find.Component<ConstantID>(name, throwOnFail: false)?.constantID;
            _mistakes.Require(found == id, $"{line}: {place.Name} has no such object with that id");
        }
    }
}
