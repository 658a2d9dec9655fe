/*
 * Remembers the culture found at first use and formats dates with either that one or the current
 * one. SetToInvariant captures it before switching the calling thread.
 */
using System.Globalization;

namespace Corvel;

/// <summary>Makes the game's thread culture-invariant, and keeps the player's own culture for showing dates and times.</summary>
public static class CultureUtils
{
    private static CultureInfo? _startupCulture;

    private static CultureInfo StartupCulture => _startupCulture ??= CultureInfo.CurrentCulture;

    public static void SetToInvariant()
    {
        // The capture must precede the switch, and ??= keeps the first value: a plain assignment
        // would store the invariant culture on a second call.
        _startupCulture ??= CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    public static string GetShortDate(DateTime dateTime, bool isOrgCulture) => Format(dateTime, "g", isOrgCulture);

    public static string GetShortTime(DateTime dateTime, bool isOrgCulture) => Format(dateTime, "t", isOrgCulture);

    public static string GetLongTime(DateTime dateTime, bool isOrgCulture) => Format(dateTime, "T", isOrgCulture);

    private static string Format(DateTime dateTime, string format, bool isOrgCulture) =>
        dateTime.ToString(format, isOrgCulture ? StartupCulture : CultureInfo.CurrentCulture);
}
