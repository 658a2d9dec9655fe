namespace TLW;

/// <summary>The one input box that receives typed text.</summary>
internal sealed class InputBoxFocus
{
    public MenuInput? Selected { get; private set; }

    public void Select(MenuInput? input)
    {
        if (Selected == input)
            return;
        Selected?.Deselect();
        Selected = input;

        // Not built yet: opening and closing the on-screen keyboard of a touch device. No platform of the engine has one.
    }
}
