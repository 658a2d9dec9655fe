/*
 * Fits the panel to its text's preferred width in OnLate and, only when that changes the width,
 * has the canvas's menu positioned again.
 */
namespace Corvel;

/// <summary>Makes a panel as wide as its text, up to its designed width.</summary>
public sealed class DynamicTextPanelWidth : Component
{
    public RectTransform rectTransform = null!;
    public UiText textBox = null!;
    public Canvas? canvas;
    public float minWidth = 50;

    private float _maxWidth;
    private Menu? _textMenu;

    public override void OnReady()
    {
        // Taken before OnLate resizes the panel, or a narrowed width would become the limit.
        _maxWidth = rectTransform.Size.X;
        _textMenu = KickStarter.playerMenus.GetMenuWithCanvas(canvas);
    }

    public override void OnLate()
    {
        // The minimum is applied last and wins: a panel designed 40 wide with a minimum of 50
        // becomes 50.
        float width = Math.Max(Math.Min(textBox.Preferred.X, _maxWidth), minWidth);
        if (Maths.Same(width, rectTransform.Size.X))
            return;
        rectTransform.Size = rectTransform.Size with { X = width };
        if (_textMenu is not null)
            KickStarter.playerMenus.UpdateMenuPosition(_textMenu, KickStarter.playerInput.GetInvertedMouse());
    }
}
