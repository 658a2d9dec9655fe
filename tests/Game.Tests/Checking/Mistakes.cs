using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>What a content check has found: each sentence once, and none that only follows from an earlier one.</summary>
public sealed partial class Mistakes
{
    private readonly HashSet<string> _known = [];

    /// <summary>Texts that mark a later mistake as the result of one already found.</summary>
    private readonly List<string> _consequences = [];

    public List<string> Found { get; } = [];

    [GeneratedRegex(@"^(?:\S+/)?(?<name>[^/\s]+)\.(?:ogg|wav|png|jpg|avi|ttf|otf): ")]
    private static partial Regex UnreadableFile { get; }

    [GeneratedRegex(@"^(?:Error when opening scene |The scene "")(?<name>\w+)(?:: |"" cannot be opened)")]
    private static partial Regex ClosedScene { get; }

    [GeneratedRegex(@"^\w+: The section ""\w+\.(?<name>\w+)"" answers no interaction: ")]
    private static partial Regex IdleSection { get; }

    /// <param name="consequences">Later mistakes that contain one of these texts only follow from this one.</param>
    public void Add(string mistake, params string[] consequences)
    {
        if (!_consequences.Exists(mistake.Contains) && _known.Add(mistake))
            Found.Add(mistake);
        _consequences.AddRange(consequences);
    }

    /// <summary>Adds a warning or an error from the game's log, without its stack trace.</summary>
    public void AddLogged(string text)
    {
        Add($"The game logs: {text.Split("\n   at ")[0]}");
        if (UnreadableFile.Match(text) is { Success: true } file)
            _consequences.Add($"{file.Groups["name"]}\"");
        if (ClosedScene.Match(text) is { Success: true } scene)
            _consequences.AddRange([
                $"\"{scene.Groups["name"]}\"",
                $"{scene.Groups["name"]} cannot be entered",
                "for the first place",
            ]);
        if (IdleSection.Match(text) is { Success: true } section)
            _consequences.Add($"The section {section.Groups["name"]}: ");
    }

    public void Require(bool isSo, string mistake)
    {
        if (!isSo)
            Add(mistake);
    }

    /// <summary>The message of a content error that the attempt throws.</summary>
    public static string? FailureOf(System.Action attempt)
    {
        try
        {
            attempt();
            return null;
        }
        catch (Exception exception) when (exception is InkException or InvalidOperationException or ContentException)
        {
            return exception.Message;
        }
    }

    /// <param name="remedy">What to do with a section whose name follows none of the conventions.</param>
    public void CheckSectionName(string name, string remedy, params Func<string, StitchParser?>[] parsers)
    {
        string? failure = FailureOf(() =>
            Require(parsers.Any(parse => parse(name) is not null), $"The section {name} follows no naming convention{remedy}")
        );
        Require(failure is null, $"The section {name}: {failure}");
    }
}
