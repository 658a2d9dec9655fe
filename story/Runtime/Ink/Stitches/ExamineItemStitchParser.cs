/*
 * Builds, resolves and reads names such as Examine_Key. With Ann as the current player,
 * ResolveName prefers Examine_Key_Ann, then falls back to Examine_Key, then to null.
 */
namespace Corvel;

/// <summary><c>Examine_Key</c> at the top level: an item is examined.</summary>
public sealed class ExamineItemStitchParser : StitchParser
{
    private static readonly StitchPattern _pattern = new(() => $"Examine_{RegexBuilder.Part}");

    private ExamineItemStitchParser(StitchMatch match)
        : base(match)
    {
        Item = GetItem(1);
    }

    public InvItem Item { get; }

    public static string ConstructName(string? playerName, string itemLabel) => WithPlayer(playerName, $"Examine_{itemLabel}");

    public static string? ResolveName(InvItem item) => ResolveGlobal(player => ConstructName(player, item.label));

    /// <summary>
    /// Null means that the name does not fit; a fitting name whose item is unknown throws an
    /// InkException from the constructor.
    /// </summary>
    public static ExamineItemStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
