/*
 * Builds, resolves and reads the fallback name of a hotspot, such as Door_UnhandledItem or, for
 * player Ann, Door_UnhandledItem_Ann.
 */
namespace Corvel;

/// <summary><c>Door_UnhandledItem</c> in a scene's knot: an item used on a hotspot that has no stitch for it.</summary>
public sealed class HotspotUnhandledStitchParser : StitchParser
{
    /// <summary>
    /// The ending is fixed text outside any group, so group 1 is the hotspot and, in the player
    /// form, group 2 is the player. The item used is not part of the name.
    /// </summary>
    private static readonly StitchPattern _pattern = new(() => $"{RegexBuilder.Part}_UnhandledItem");

    private HotspotUnhandledStitchParser(StitchMatch match)
        : base(match)
    {
        Hotspot = GetHotspot(1);
    }

    public Hotspot Hotspot { get; }

    public static string ConstructName(string sceneName, string? playerName, string hotspotName) =>
        NameInScene(sceneName, playerName, $"{hotspotName}_UnhandledItem");

    public static string? ResolveName(Hotspot hotspot) =>
        ResolveInScene((scene, player) => ConstructName(scene, player, hotspot.Name));

    public static HotspotUnhandledStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
