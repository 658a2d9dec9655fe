namespace Ferrow;

/// <summary>Finds the name that an author probably meant, by edit (Levenshtein) distance, ignoring case.</summary>
internal static class Spelling
{
    /// <summary>The end of an error message that names the nearest known name; empty when none is known.</summary>
    public static string Suggest(string unknown, IEnumerable<string> known) =>
        known.MinBy(name => Distance(unknown.ToUpperInvariant(), name.ToUpperInvariant())) is { } nearest
            ? $"; the nearest is \"{nearest}\""
            : "";

    private static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        foreach (char letter in a)
        {
            int diagonal = row[0]++;
            for (int i = 1; i < row.Length; i++)
            {
                int replaced = diagonal + (letter == b[i - 1] ? 0 : 1);
                diagonal = row[i];
                row[i] = Math.Min(replaced, Math.Min(row[i], row[i - 1]) + 1);
            }
        }
        return row[^1];
    }
}
