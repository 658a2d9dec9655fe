using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>A stack of one inventory item, held somewhere.</summary>
public class InvInstance
{
    public int itemID = -1;
    public int count;
    public InvItem? invItem;

    public static bool IsValid([NotNullWhen(true)] InvInstance? invInstance) => invInstance is { count: > 0, itemID: >= 0, invItem: not null };

    /// <summary>The collection that holds this stack, or none.</summary>
    public InvCollection? GetSource() => throw new NotImplementedException();
}
