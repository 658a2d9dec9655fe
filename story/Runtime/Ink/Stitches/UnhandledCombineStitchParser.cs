namespace Corvel;

/// <summary><c>UnhandledCombine_Key</c> at the top level: an item combined with one that has no stitch for the pair.</summary>
public sealed class UnhandledCombineStitchParser : StitchParser
{
    private static readonly StitchPattern _pattern = new(() => $"UnhandledCombine_{RegexBuilder.Part}");

    private UnhandledCombineStitchParser(StitchMatch match)
        : base(match)
    {
        Item = GetItem(1);
    }

    public InvItem Item { get; }

    public static string ConstructName(string? playerName, string itemLabel) =>
        WithPlayer(playerName, $"UnhandledCombine_{itemLabel}");

    public static string? ResolveName(InvItem item) => ResolveGlobal(player => ConstructName(player, item.label));

    public static UnhandledCombineStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
