namespace TLW;

/// <summary>How the selected item shows in the inventory menu.</summary>
public enum SelectInventoryDisplay
{
    NoChange,
    ShowSelectedGraphic,
    ShowHoverGraphic,
    HideFromMenu,
}
