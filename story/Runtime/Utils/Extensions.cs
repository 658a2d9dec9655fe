namespace Corvel;

/// <summary>Comparisons and look-ups that the whole story layer uses.</summary>
public static class Extensions
{
    public static bool EqualsInvariant(this string? value, string? text, bool isCaseSesitive = true) =>
        string.Equals(
            value,
            text,
            isCaseSesitive ? LibraryConstants.StringComparison : StringComparison.InvariantCultureIgnoreCase
        );

    public static bool IsAlphaNumeric(this string value, bool acceptWhitespace) =>
        value.All(character => char.IsLetterOrDigit(character) || (acceptWhitespace && char.IsWhiteSpace(character)));

    /// <summary>Like <c>SingleOrDefault</c>, with an error that says <paramref name="what"/> was looked for.</summary>
    public static T? AtMostOne<T>(this IEnumerable<T> items, Func<T, bool> matches, string what)
        where T : class
    {
        T[] found = [.. items.Where(matches).Take(2)];
        return found.Length > 1 ? throw new InvalidOperationException($"More than one {what} found") : found.FirstOrDefault();
    }

    /// <summary>Like <c>Single</c>, with an error that says <paramref name="what"/> was looked for.</summary>
    public static T ExactlyOne<T>(this IEnumerable<T> items, Func<T, bool> matches, string what)
        where T : class => items.AtMostOne(matches, what) ?? throw new InvalidOperationException($"No {what} found");
}
