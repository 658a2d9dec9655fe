namespace TLW;

/// <summary>What the current drag acts on.</summary>
public enum DragState
{
    None,
    Player,
    Inventory,
    PreInventory,
    Menu,
    ScreenArrows,
    Moveable,
    _Camera,
    PreMoveable,
}
