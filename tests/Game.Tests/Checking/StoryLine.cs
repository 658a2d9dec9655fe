using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>A line of an ink source. Its text is without bullets, conditions, comment and id tag.</summary>
public sealed partial record StoryLine(string File, int Number, string Knot, string Source, string Text, int? Id, bool IsChoice)
{
    public bool IsCommand => InkCommand.IsMatch(Text);
    public bool IsSpeech => !IsChoice && !IsCommand && (Id is not null || Speaker.IsMatch(Text));
    public string Words => Speaker.Replace(Text, "");

    /// <summary>The scene in which the line plays: that of its knot, or the one that an automation command names.</summary>
    public string Place => Qualifier.Match(Text) is { Success: true } match ? match.Groups[1].Value : Knot;

    [GeneratedRegex(@"\{[^}]*\}")]
    public static partial Regex Expression { get; }

    [GeneratedRegex(@"^(\w+|\{\w+\}):\s+")]
    private static partial Regex Speaker { get; }

    [GeneratedRegex(@"^\$_\w+\((\w+)\.")]
    private static partial Regex Qualifier { get; }

    [GeneratedRegex(@"^={2,}\s*(\w+)")]
    private static partial Regex KnotHeader { get; }

    [GeneratedRegex(
        @"^(?:[*+].*?\[(?<text>.*?)\s*(?:#id (?<id>\d+))?\].*|(?:-(?!>)\s*)*(?:\(\w+\)\s*)?(?<text>.*?)\s*(?:#id (?<id>\d+))?\s*(?://.*)?)$"
    )]
    private static partial Regex Parts { get; }

    public static List<StoryLine> ReadAll(string folder)
    {
        List<StoryLine> lines = [];
        foreach (string file in Directory.GetFiles(folder, "*.ink", SearchOption.AllDirectories).Order())
        {
            string knot = "";
            foreach ((int index, string raw) in System.IO.File.ReadLines(file).Select(line => line.Trim()).Index())
            {
                if (KnotHeader.Match(raw) is { Success: true } header)
                    knot = header.Groups[1].Value;
                GroupCollection parts = Parts.Match(raw).Groups;
                int? id = parts["id"].Success ? int.Parse(parts["id"].Value) : null;
                lines.Add(new(Path.GetFileName(file), index + 1, knot, raw, parts["text"].Value, id, InkChoice.IsMatch(raw)));
            }
        }
        return lines;
    }

    public override string ToString() => $"{File}:{Number} \"{Text}\"";
}
