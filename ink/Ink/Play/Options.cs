namespace Ink;

/// <summary>The options the story has made since the last one was chosen.</summary>
internal sealed class Options
{
    public List<Choice> Offered { get; } = [];

    /// <summary>What the story does by itself when nothing is offered: the first fallback it met.</summary>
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
