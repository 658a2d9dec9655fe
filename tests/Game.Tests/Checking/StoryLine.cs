using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>A line of an ink source, or one of the things that it plays: a command, a speech, or a choice's label.</summary>
/// <param name="Source">The whole line without remarks.</param>
public sealed partial record StoryLine(string File, int Number, string Knot, string Source)
{
    public StoryLineKind Kind { get; init; }

    /// <summary>The command, or the text without its speaker and id tag.</summary>
    public string Words { get; init; } = "";
    public string? Speaker { get; init; }
    public int? Id { get; init; }

    /// <summary>What the game gets to read.</summary>
    public string Text =>
        Kind == StoryLineKind.Logic ? Source
        : Speaker is null ? Words
        : $"{Speaker}: {Words}";

    /// <summary>The scene in which the line plays: that of its knot, or the one that an automation command names.</summary>
    public string Place => Qualifier.Match(Text) is { Success: true } match ? match.Groups[1].Value : Knot;

    [GeneratedRegex(@"\{[^}]*\}")]
    public static partial Regex Expression { get; }

    [GeneratedRegex(@"^\$_\w+\((\w+)\.")]
    private static partial Regex Qualifier { get; }

    [GeneratedRegex(@"^={2,}\s*(\w+)")]
    private static partial Regex KnotHeader { get; }

    /// <summary>The knot that begins with this line.</summary>
    public static string? FindKnot(string source) =>
        KnotHeader.Match(source) is { Success: true } header ? header.Groups[1].Value : null;

    /// <summary>The lines of the story and of the automation, which are compiled apart.</summary>
    public static List<StoryLine> ReadAll(string folder)
    {
        InkSource source = new();
        return
        [
            .. new[] { "Main.ink", "Automation.ink" }
                .Select(name => Path.Combine(folder, name))
                .Where(System.IO.File.Exists)
                .SelectMany(source.Read),
        ];
    }

    public override string ToString() => $"{File}:{Number} \"{Text}\"";
}

public enum StoryLineKind
{
    /// <summary>Nothing that is played: a section's name, a divert, a condition.</summary>
    Logic,
    Command,
    Speech,
    Choice,
}
