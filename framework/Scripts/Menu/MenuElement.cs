namespace TLW;

/// <summary>What all elements of menus have in common.</summary>
public abstract partial class MenuElement
{
    public string title = "";

    /// <summary>The constant ID of the interface object that shows this element.</summary>
    public int linkedUiID;
    public Menu? parentMenu;

    public virtual bool IsVisible { get; set; } = true;
}
