/*
 * Reshapes single strings without keeping any state: letter case, length, comments, tags, speaker
 * prefixes, quotes and line breaks. Only the speaker check reads outside data, the accepted names
 * in the game metadata. The typographic methods take their characters from the caller.
 */
using System.Diagnostics.CodeAnalysis;

namespace Corvel;

/// <summary>String functions for story lines, the action log and the game's text rules.</summary>
public static class StringExtensions
{
    private const string CommentStart = "//";

    /// <summary>Upper-cases the first letter of each word.</summary>
    public static string Capitalize(this string value, bool removeSpaces = false)
    {
        // Two spaces in a row yield an empty word, which must skip the indexing. The rest of a
        // word keeps its case, so "go NORTH" becomes "Go NORTH".
        IEnumerable<string> words = value
            .Trim()
            .Split(' ')
            .Select(word => word.Length == 0 ? word : char.ToUpperInvariant(word[0]) + word[1..]);
        return string.Join(removeSpaces ? "" : " ", words);
    }

    public static string ToCamelCase(this string value)
    {
        // "open the door" becomes "OpenTheDoor" here and "openTheDoor" below.
        string joined = value.Capitalize(removeSpaces: true);
        return joined.Length == 0 ? joined : char.ToLowerInvariant(joined[0]) + joined[1..];
    }

    /// <summary>Cuts a longer value so that it is exactly <paramref name="maxLength"/> long, the ellipsis included.</summary>
    [return: NotNullIfNotNull(nameof(value))]
    public static string? Truncate(this string? value, int maxLength, string? truncateText = "...") =>
        string.IsNullOrWhiteSpace(value) || value.Length <= maxLength
            ? value
            : value[..(maxLength - (truncateText?.Length ?? 0))] + truncateText;

    /// <summary>
    /// Splits at the first mark only, so "a // b // c" gives "b // c". A line without a mark gives
    /// null, and one with nothing after it gives an empty string.
    /// </summary>
    public static string? GetComment(this string line)
    {
        ArgumentNullException.ThrowIfNull(line);
        return line.Split(CommentStart, 2) is [_, string comment] ? comment.Trim() : null;
    }

    public static string RemoveComment(this string line)
    {
        ArgumentNullException.ThrowIfNull(line);
        return line.Split(CommentStart, 2)[0].Trim();
    }

    /// <summary>
    /// "Hi # tag" gives "Hi", but a line without a tag comes back untrimmed.
    /// </summary>
    [return: NotNullIfNotNull(nameof(line))]
    public static string? RemoveInkTags(this string? line) => line?.Split('#', 2) is [string text, _] ? text.Trim() : line;

    /// <summary>Drops a leading "Speaker:" or "Scene.Speaker:" when the metadata accepts that speaker.</summary>
    public static string RemoveKnownSpeakers(this string text)
    {
        // The limit of two keeps later colons in the text: "Ann: Wait: look" gives "Ann" and
        // "Wait: look".
        if (text.Split(':', 2, StringSplitOptions.TrimEntries) is not [string speaker, string rest])
            return text;
        // The dot makes the name a whole part: "Hall.Ann" matches "Ann", while "SueAnn" does not.
        bool isAccepted = SettingsResolver.GameMetadata.AcceptedSpeakerNames.Exists(name =>
            speaker == name || speaker.EndsWith("." + name, StringComparison.Ordinal)
        );
        return isAccepted ? rest : text;
    }

    /// <summary>
    /// Counts by the length lost: "a--b--c" shrinks from 7 to 3, and 4 / 2 gives 2. An empty value
    /// makes Replace throw.
    /// </summary>
    public static int CountOccurrances(this string text, string value) =>
        (text.Length - text.Replace(value, "").Length) / value.Length;

    /// <summary>
    /// The pattern needs two separate quotes, so a lone quote character counts as unquoted, while a
    /// bare pair gives an empty string.
    /// </summary>
    public static string RemoveQuotes(this string value, bool throwOnNoQuotes)
    {
        if (value is ['"', .. string inner, '"'])
            return inner;
        return throwOnNoQuotes ? throw new ArgumentException("String must start and end with quote") : value;
    }

    /// <summary>
    /// The pair "\r\n" must go first, or it would end up as two replacements.
    /// </summary>
    public static string ReplaceLineBreaks(this string value, string replacementText) =>
        value.Replace("\r\n", "\n").Replace('\r', '\n').Replace("\n", replacementText);

    /// <summary>Turns straight quotes into opening and closing ones, alternately.</summary>
    public static string BeautifyQuotes(this string value, char oldChar, char newLeft, char newRight)
    {
        if (!value.Contains(oldChar))
            return value;

        char[] characters = value.ToCharArray();
        bool isOpen = false;
        // The state flips at each match whatever stands around it, so an odd count leaves the last
        // quote as an opening one.
        for (int i = 0; i < characters.Length; i++)
        {
            if (characters[i] != oldChar)
                continue;
            characters[i] = isOpen ? newRight : newLeft;
            isOpen = !isOpen;
        }
        return new string(characters);
    }

    public static string BeautifyApostrophes(this string value, char oldChar, char newChar) => value.Replace(oldChar, newChar);
}
