namespace TLW;

/// <summary>An element that shows inventory items.</summary>
public class MenuInventoryBox : MenuElement
{
    public void ResetOffset() { }
}
