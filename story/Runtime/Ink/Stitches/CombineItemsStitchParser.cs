/*
 * Builds, resolves and reads names such as Combine_Wick_Oil or, for player Ann,
 * Combine_Wick_Oil_Ann. Groups 1 and 2 of the pattern are the items, and the constructor looks
 * them up by those texts.
 */
namespace Corvel;

/// <summary><c>Combine_Wick_Oil</c> at the top level: two items are combined.</summary>
public sealed class CombineItemsStitchParser : StitchParser
{
    private static readonly StitchPattern _pattern = new(() => $"Combine_{RegexBuilder.Part}_{RegexBuilder.Part}");

    private CombineItemsStitchParser(StitchMatch match)
        : base(match)
    {
        Item1 = GetItem(1);
        Item2 = GetItem(2);
    }

    public InvItem Item1 { get; }
    public InvItem Item2 { get; }

    public static string ConstructName(string? playerName, string item1Label, string item2Label) =>
        WithPlayer(playerName, $"Combine_{item1Label}_{item2Label}");

    /// <summary>
    /// Item order counts: wick and oil give Combine_Wick_Oil, and Combine_Oil_Wick is not tried.
    /// </summary>
    public static string? ResolveName(InvItem item1, InvItem item2) =>
        ResolveGlobal(player => ConstructName(player, item1.label, item2.label));

    public static CombineItemsStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
