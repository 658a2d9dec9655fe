namespace TLW;

/// <summary>An element that shows inventory items. Not built yet.</summary>
public class MenuInventoryBox : MenuElement
{
    public void ResetOffset() { }
}
