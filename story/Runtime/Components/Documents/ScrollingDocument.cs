namespace Corvel;

/// <summary>A page that scrolls, and whose scrollbar a controller can reach.</summary>
public abstract class ScrollingDocument : DocumentBehaviour
{
    public UiScrollView scrollRect = null!;

    protected override void OnShow()
    {
        SecodarySelectionObject = scrollRect.Vertical?.GameObject;
        base.OnShow();
        // A bar that has nothing to scroll would still light up under the pointer and take a controller's selection.
        SecodarySelectionObject?.IsActive =
            scrollRect.Content is { Parent: RectTransform view } text && text.Size.Y > view.Size.Y;
    }
}
