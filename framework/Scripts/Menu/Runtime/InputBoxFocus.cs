namespace TLW;

/// <summary>The one input box that receives typed text. Keys come from a real keyboard: the desktop has no on-screen one.</summary>
internal sealed class InputBoxFocus
{
    public MenuInput? Selected { get; private set; }

    public void Select(MenuInput? input)
    {
        if (Selected == input)
            return;
        Selected?.Deselect();
        Selected = input;
    }
}
