/*
 * Keeps the shown state in a static property and passes each change to the inventory screen, if
 * there is one.
 */
namespace Corvel;

/// <summary>The touch screen's button that hides and shows the inventory bar.</summary>
public sealed class InventoryToggleUILogic : Component
{
    public UiButton button = null!;
    public UiImage image = null!;
    public Sprite? openedSprite;
    public Sprite? closedSprite;

    static InventoryToggleUILogic() => GameRun.RegisterReset(static () => IsShowing = true);

    public static bool IsShowing { get; private set; } = true;

    public override void OnWake()
    {
        // Without touch no click is handled, so IsShowing stays true.
        if (!ScreenUtils.UsesTouch)
            return;
        image.Sprite = openedSprite;
        button.Clicked += Toggle;
    }

    private void Toggle()
    {
        IsShowing = !IsShowing;
        // Null removes the override, so openedSprite shows again.
        image.Override = IsShowing ? null : closedSprite;
        InventoryUILogic.Instance?.ToggleForTouch(IsShowing);
    }
}
