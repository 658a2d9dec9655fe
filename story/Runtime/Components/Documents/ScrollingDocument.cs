namespace Corvel;

/// <summary>A page that scrolls, and whose scrollbar a controller can reach.</summary>
public abstract class ScrollingDocument : DocumentBehaviour
{
    public UiScrollView scrollRect = null!;

    protected override void OnShow()
    {
        SecodarySelectionObject = scrollRect.Vertical?.GameObject;
        base.OnShow();
    }
}
