namespace Ink;

/// <summary>The choices generated since the last one was chosen.</summary>
internal sealed class Options
{
    public List<Choice> Offered { get; } = [];

    /// <summary>The first fallback choice, taken automatically when no other is offered.</summary>
    public Choice? Fallback { get; private set; }

    /// <summary>How many there are, fallbacks included.</summary>
    public int Count { get; set; }

    public void Add(Choice choice, bool isFallback)
    {
        Count++;
        if (isFallback)
            Fallback ??= choice;
        else
            Offered.Add(choice);
    }

    public void Clear()
    {
        Offered.Clear();
        Fallback = null;
        Count = 0;
    }

    public void CopyFrom(Options other)
    {
        Offered.Clear();
        Offered.AddRange(other.Offered);
        Fallback = other.Fallback;
        Count = other.Count;
    }
}
