namespace TLW;

/// <summary>Which of an item's interactions, or of its combinations, are switched off for one stack.</summary>
internal sealed class InteractionSwitches<T>
    where T : InvInteractionBase
{
    private readonly List<T> _defined;

    public InteractionSwitches(List<T> defined, IEnumerable<int> disabledIDs)
    {
        _defined = defined;
        DisabledIDs = [.. disabledIDs];
        Enabled = FindEnabled();
    }

    public HashSet<int> DisabledIDs { get; }

    /// <summary>In the order of the definition.</summary>
    public T[] Enabled { get; private set; }

    public static InteractionSwitches<T> AsOnStart(List<T> defined) =>
        new(
            defined,
            defined.Where(static interaction => interaction.disabledOnStart).Select(static interaction => interaction.ID)
        );

    /// <summary>A copy that is switched independently of this one.</summary>
    public InteractionSwitches<T> Copy() => new(_defined, DisabledIDs);

    /// <summary>Switches one interaction and returns its index in the definition; -1 when it is unknown or already so.</summary>
    public int Set(int id, bool isEnabled)
    {
        bool hasChanged = isEnabled ? DisabledIDs.Remove(id) : DisabledIDs.Add(id);
        if (!hasChanged)
            return -1;
        Enabled = FindEnabled();
        return _defined.FindIndex(interaction => interaction.ID == id);
    }

    /// <summary>The disabled IDs joined by "#"; a lone "#" when there are none.</summary>
    public string GetSaveData() => DisabledIDs.Count == 0 ? "#" : string.Join('#', DisabledIDs.Select(SaveText.Of));

    /// <summary>Replaces the disabled IDs. An empty text is a missing field, which keeps the definition's defaults.</summary>
    public void LoadData(string text)
    {
        if (text.Length == 0)
            return;
        DisabledIDs.Clear();
        foreach (string part in text.Split('#'))
        {
            if (SaveText.TryInt(part, out int id))
                DisabledIDs.Add(id);
        }
        Enabled = FindEnabled();
    }

    private T[] FindEnabled() => [.. _defined.Where(interaction => !DisabledIDs.Contains(interaction.ID))];
}
