/*
 * Links a hotspot and an inventory item to names such as Door_Key, resolved in the current scene
 * with the player's own form first.
 */
namespace Corvel;

/// <summary><c>Door_Key</c> in a scene's knot: an item used on a hotspot.</summary>
public sealed class HotspotItemStitchParser : StitchParser
{
    /// <summary>
    /// Both parts are open, so Door_Look and Door_UnhandledItem fit too, and GetItem then throws if
    /// no such item exists. Try the narrower conventions before this one.
    /// </summary>
    private static readonly StitchPattern _pattern = new(() => $"{RegexBuilder.Part}_{RegexBuilder.Part}");

    private HotspotItemStitchParser(StitchMatch match)
        : base(match)
    {
        Hotspot = GetHotspot(1);
        Item = GetItem(2);
    }

    public Hotspot Hotspot { get; }
    public InvItem Item { get; }

    public static string ConstructName(string sceneName, string? playerName, string hotspotName, string itemLabel) =>
        NameInScene(sceneName, playerName, $"{hotspotName}_{itemLabel}");

    public static string? ResolveName(Hotspot hotspot, InvItem item) =>
        ResolveInScene((scene, player) => ConstructName(scene, player, hotspot.Name, item.label));

    public static HotspotItemStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
