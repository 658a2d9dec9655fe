namespace Ink;

/// <summary>
/// The story's random number generator. The same seed gives the same numbers and shuffles on every machine and after loading.
/// </summary>
internal struct StoryRandom(int seed)
{
    private const int Modulus = int.MaxValue;
    private const long Multiplier = 48271;

    public int Seed = seed;
    public int Previous;

    /// <summary>A random integer, both bounds inclusive.</summary>
    public int Roll(int lowest, int highest)
    {
        if (highest < lowest)
            throw new StoryError($"There is no random number from {lowest} to {highest}");
        Previous = First((long)Seed + Previous);
        return (int)(lowest + Previous % ((long)highest - lowest + 1));
    }

    /// <summary>The element of a shuffle sequence for a visit: each round uses every element once, in a new order.</summary>
    public readonly int Shuffle(int sequence, int visit, int elementCount)
    {
        int draw = First((long)Seed + sequence + visit / elementCount);
        List<int> left = [.. Enumerable.Range(0, elementCount)];
        for (int drawn = 0; drawn < visit % elementCount; drawn++)
        {
            left.RemoveAt(draw % left.Count);
            draw = Next(draw);
        }
        return left[draw % left.Count];
    }

    private static int First(long seed)
    {
        long start = seed % Modulus;
        return Next((int)(start > 0 ? start : start + Modulus - 1));
    }

    private static int Next(int draw) => (int)(draw * Multiplier % Modulus);
}
