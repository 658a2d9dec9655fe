namespace TLW;

/// <summary>Generates a unique ID for a new record in a list.</summary>
public static class NewID
{
    /// <summary>The lowest number, from <paramref name="lowest"/> on, that no record uses yet.</summary>
    public static int For(IEnumerable<int> used, int lowest = 0) => InOnePass(used.Order(), lowest);

    /// <summary>As <see cref="For"/> for sorted IDs; for unsorted ones the result may be in use.</summary>
    public static int InOnePass(IEnumerable<int> used, int lowest = 0)
    {
        int id = lowest;
        foreach (int taken in used)
            if (taken == id)
                id++;
        return id;
    }
}
