using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>The pieces that the patterns of stitch names are made of.</summary>
public static class RegexBuilder
{
    /// <summary>A hotspot, an item or an objective. Only its last character may be an underscore.</summary>
    public const string Part = "([^_]*.)";

    /// <summary>The ink names of all cursor icons, as alternatives.</summary>
    public static string Interactions => AnyOf(KickStarter.cursorManager.cursorIcons.Select(InkUtils.GetCursorIconInkName));

    /// <summary>The names of all players but the dummy, as alternatives.</summary>
    public static string Players => AnyOf(SettingsResolver.NonDummyPlayers.Select(player => player.Name));

    private static string AnyOf(IEnumerable<string> names) => string.Join('|', names.Select(Regex.Escape));
}
