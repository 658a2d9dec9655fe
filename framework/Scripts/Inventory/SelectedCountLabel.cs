/*
 * Works out the count text for a selected stack and draws it at the mouse position. GetText needs
 * only the stack, while Draw takes finished text, which lets RuntimeInventory pass in an
 * overridden one. The style is fetched on the first draw and kept until ForgetStyle.
 */
namespace TLW;

/// <summary>The number at the cursor that says how many units of a stack are selected.</summary>
internal sealed class SelectedCountLabel
{
    private const float EffectSize = 2;

    private TextStyle? _style;

    public static string GetText(InvInstance? selected)
    {
        if (!InvInstance.IsValid(selected))
            return "";
        // A listener's text wins even for a single unit; null or empty falls through to the
        // number.
        if (EventManager.Call_OnRequestInventoryCountText(selected, true) is { Length: > 0 } custom)
            return custom;
        // One selected unit shows nothing, three show "3".
        return selected.transferCount > 1 ? SaveText.Of(selected.transferCount) : "";
    }

    public void Draw(string text)
    {
        if (string.IsNullOrEmpty(text))
            return;

        CursorManager cursors = KickStarter.cursorManager;
        Rect area = TaleGame.GUIBox(KickStarter.playerInput.mousePosition, cursors.inventoryCursorSize);
        TextStyle style = _style ??= cursors.GetDisplayCountStyle();
        if (cursors.displayCountTextEffects == TextEffects.None)
            Gui.Text(area, text, style);
        else
            TaleGame.DrawTextEffect(
                area,
                text,
                style,
                new Color(0, 0, 0),
                style.Color,
                EffectSize,
                cursors.displayCountTextEffects
            );
    }

    /// <summary>The font size depends on the size of the screen.</summary>
    public void ForgetStyle() => _style = null;
}
