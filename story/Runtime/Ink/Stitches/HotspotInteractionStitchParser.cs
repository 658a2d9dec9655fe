/*
 * Links a hotspot and a cursor icon to names such as Door_Look, in both directions: ResolveName
 * builds the name for the current scene and player, TryParse finds the two objects from it.
 */
namespace Corvel;

/// <summary><c>Door_Look</c> in a scene's knot: a cursor icon used on a hotspot.</summary>
public sealed class HotspotInteractionStitchParser : StitchParser
{
    /// <summary>
    /// The second part must be a configured icon's ink name, so Door_Key does not fit unless an
    /// icon is called Key.
    /// </summary>
    private static readonly StitchPattern _pattern = new(() => $"{RegexBuilder.Part}_({RegexBuilder.Interactions})");

    private HotspotInteractionStitchParser(StitchMatch match)
        : base(match)
    {
        Hotspot = GetHotspot(1);
        CursorIcon = GetCursorIcon(2);
    }

    public Hotspot Hotspot { get; }
    public CursorIcon CursorIcon { get; }

    /// <summary>
    /// If Ann is the scene's default player, her name is left out and the result is Door_Look;
    /// another player Bob gets Door_Look_Bob.
    /// </summary>
    public static string ConstructName(string sceneName, string? playerName, string hotspotName, string iconInkName) =>
        NameInScene(sceneName, playerName, $"{hotspotName}_{iconInkName}");

    public static string? ResolveName(Hotspot hotspot, CursorIcon cursorIcon) =>
        ResolveInScene((scene, player) => ConstructName(scene, player, hotspot.Name, InkUtils.GetCursorIconInkName(cursorIcon)));

    public static HotspotInteractionStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}
