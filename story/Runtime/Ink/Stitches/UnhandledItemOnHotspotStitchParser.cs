namespace Corvel;

/// <summary><c>UnhandledHotspot_Key</c> at the top level: an item used on a hotspot that has no answer to it.</summary>
public sealed class UnhandledItemOnHotspotStitchParser : StitchParser
{
    private static readonly StitchPattern _pattern = new(() => $"UnhandledHotspot_{RegexBuilder.Part}");

    private UnhandledItemOnHotspotStitchParser(StitchMatch match)
        : base(match)
    {
        Item = GetItem(1);
    }

    public InvItem Item { get; }

    public static string ConstructName(string? playerName, string itemLabel) =>
        WithPlayer(playerName, $"UnhandledHotspot_{itemLabel}");

    public static string? ResolveName(InvItem item) => ResolveGlobal(player => ConstructName(player, item.label));

    public static UnhandledItemOnHotspotStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
