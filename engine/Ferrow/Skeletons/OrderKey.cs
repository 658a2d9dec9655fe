namespace Ferrow;

/// <summary>
/// A draw order keyframe: the named slots are rearranged among the positions that they have in the set-up order.
/// </summary>
internal sealed class OrderKey
{
    public float Time;

    /// <summary>From back to front.</summary>
    public List<string> Slots = [];

    /// <summary>All slots from back to front, from this time on.</summary>
    internal int[] All { get; private set; } = [];

    internal void Prepare(SkeletonData data)
    {
        int[] moved = [.. Slots.Select(data.FindSlot)];
        int[] places = [.. moved.Distinct().Order()];
        if (places.Length < moved.Length)
            throw new FormatException($"the order at {Time} s names a slot twice");
        All = [.. Enumerable.Range(0, data.Slots.Count)];
        for (int i = 0; i < moved.Length; i++)
            All[places[i]] = moved[i];
    }
}
