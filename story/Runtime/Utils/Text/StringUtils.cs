namespace Corvel;

/// <summary>Prepares text for display.</summary>
public static class StringUtils
{
    /// <summary>Undoes bracket escapes, inserts line breaks and applies the game's typographic rules.</summary>
    public static string FormatForDisplay(string text, int langId)
    {
        text = ReplaceEscapedChars(text).Replace(LibraryConstants.Ink_NewLineToken, "\n");
        return SettingsResolver.CustomGameRuntimeService?.OnFormatTextForDisplay(text, langId) ?? text;
    }

    public static bool ContainsEscapedChars(string text) => text.Contains(@"\[") || text.Contains(@"\]");

    public static string ReplaceEscapedChars(string text) =>
        ContainsEscapedChars(text) ? text.Replace(@"\[", "[").Replace(@"\]", "]") : text;
}
