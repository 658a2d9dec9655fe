using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>A stack of one inventory item, held somewhere.</summary>
public class InvInstance
{
    public int itemID = -1;
    public int count;
    public InvItem? invItem;

    public static bool IsValid([NotNullWhen(true)] InvInstance? invInstance) =>
        invInstance is { count: > 0, itemID: >= 0, invItem: not null };

    /// <summary>The collection that holds this stack, or none.</summary>
    public InvCollection? GetSource()
    {
        InvCollection held = KickStarter.runtimeInventory.PlayerInvCollection;
        if (held.InvInstances.Contains(this))
            return held;
        foreach (Container container in KickStarter.stateHandler.Containers)
        {
            if (container.InvCollection.InvInstances.Contains(this))
                return container.InvCollection;
        }
        return null;
    }
}
