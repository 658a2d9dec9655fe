namespace Corvel;

/// <summary>A command that refers to inventory items.</summary>
public interface IItemCommand
{
    /// <summary>The items that the line names, for content tools. Filled only by a design-time check.</summary>
    List<InvItem> Items { get; }
}
