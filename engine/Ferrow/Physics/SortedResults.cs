namespace Ferrow;

/// <summary>Collects the results of a 2D or 3D physics query in the caller's span, in order and without allocating.</summary>
internal static class SortedResults
{
    /// <summary>Inserts a result in sorted order; if the span is full, the last one is dropped.</summary>
    public static void Insert<T>(Span<T> finds, ref int count, T find, Func<T, T, bool> comesBefore)
    {
        int place = count;
        while (place > 0 && comesBefore(find, finds[place - 1]))
            place--;
        if (place == finds.Length)
            return;
        count = Math.Min(count + 1, finds.Length);
        finds[place..(count - 1)].CopyTo(finds[(place + 1)..]);
        finds[place] = find;
    }
}
