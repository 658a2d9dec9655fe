namespace TLW;

/// <summary>The base of element kinds that draw text in a framework-drawn menu.</summary>
public abstract class MenuTextElement : MenuElement
{
    public TextAlign anchor = TextAlign.Middle;
    public TextEffects textEffects;
    public float outlineSize = 2;
    public Color effectColour = new(0, 0, 0);

    /// <summary>Draws word-wrapped text with the element's anchor and effects into a rectangle of its menu.</summary>
    protected void DrawText(Rect rect, string text, TextStyle style, float zoom)
    {
        style = style with { Align = anchor, Size = style.Size * Math.Min(zoom, 1) };
        if (text.Length == 0 || style.Size <= 0)
            return;
        if (textEffects == TextEffects.None)
            Gui.Text(ZoomRect(rect, zoom), text, style);
        else
            TaleGame.DrawTextEffect(ZoomRect(rect, zoom), text, style, effectColour, style.Color, outlineSize, textEffects);
    }

    /// <summary>Sizes the slot to a text, or to the background texture when the text is empty.</summary>
    protected void AutoSizeToLabel(string text)
    {
        if (text.Length == 0 && backgroundTexture.Alive())
            AutoSize(backgroundTexture);
        else
            AutoSize(text);
    }

    /// <summary>All slots share one size, so the widest text decides it; a narrower slot would wrap it into its neighbours.</summary>
    protected void AutoSizeToWidest(IEnumerable<string> texts)
    {
        TextStyle style = GetStyle(false);
        AutoSize(texts.MaxBy(text => style.Measure(text).X) ?? "");
    }

    /// <summary>Widens an automatically sized slot by the square that <see cref="SplitForIcon"/> takes from it.</summary>
    protected void AddRoomForIcon() =>
        slotSize.X += MenuSpace.PixelsToPercent(new Vector2(MenuSpace.PercentToPixels(slotSize).Y)).X;

    /// <summary>Divides a slot into a square at the left for an icon, and the rest for the text beside it.</summary>
    protected static (Rect Icon, Rect Text) SplitForIcon(Rect slot)
    {
        float side = Math.Min(slot.Height, slot.Width);
        return (slot with { Width = side }, slot with { X = slot.X + side, Width = slot.Width - side });
    }
}

/// <summary>Effects on text that the framework draws.</summary>
public enum TextEffects
{
    None,
    Outline,
    Shadow,
    OutlineAndShadow,
}
