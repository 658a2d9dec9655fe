namespace TLW;

/// <summary>Size, position and drawing of an element in a framework-drawn menu. Rectangles are GUI pixels within the menu.</summary>
public abstract partial class MenuElement
{
    /// <summary>Percent of the playable area, or pixels for <see cref="TLW_SizeType.AbsolutePixels"/>.</summary>
    public Vector2 slotSize = new(10, 5);
    public TLW_SizeType sizeType;
    public TLW_PositionType2 positionType;

    /// <summary>The top left corner of an element that is not aligned: pixels, or percent of the menu's size.</summary>
    public Vector2 relativePosition;
    public float slotSpacing;
    public ElementOrientation orientation = ElementOrientation.Vertical;
    public int gridWidth = 3;

    /// <summary>Automatically sized text wraps at this fraction of the screen's width.</summary>
    public float maxAutoWidthFactor = 0.5f;

    public Font? font;
    public float fontScaleFactor = 2;
    public Color fontColor = new(1, 1, 1);
    public Color fontHighlightColor = new(1, 1, 1);
    public Texture? backgroundTexture;
    public bool singleSlotBackgrounds;
    public Texture? highlightTexture;

    private Vector2 _slotPixels;
    private Vector2 _gapPixels;

    public Rect relativeRect { get; protected set; }
    public Vector2 dragOffset { get; private set; }

    private int Columns =>
        orientation switch
        {
            ElementOrientation.Horizontal => Math.Max(numSlots, 1),
            ElementOrientation.Grid => Math.Max(gridWidth, 1),
            _ => 1,
        };

    /// <summary>Brings the slot count and the size up to date. Lists set <see cref="numSlots"/> before they call this.</summary>
    public virtual void RecalculateSize(MenuSource source)
    {
        if (source != MenuSource.Talewright)
            return;
        ResetDragOffset();
        if (sizeType == TLW_SizeType.Automatic)
            AutoSize();
        _slotPixels = ToPixels(slotSize);
        _gapPixels = ToPixels(new Vector2(slotSpacing));
        relativeRect = Rect.At(relativeRect.Corner, MeasureSlots());
    }

    public Vector2 GetSize() => relativeRect.Size;

    /// <summary>The bottom right corner.</summary>
    public Vector2 GetSizeFromCorner() => relativeRect.Corner + relativeRect.Size;

    /// <summary>Puts an aligned element there; one positioned in pixels keeps its own position.</summary>
    public void SetPosition(Vector2 position) =>
        relativeRect = Rect.At(positionType == TLW_PositionType2.AbsolutePixels ? relativePosition : position, GetSize());

    public void SetRelativePosition(Vector2 pixelsPerPercent) =>
        relativeRect = Rect.At(relativePosition * pixelsPerPercent, GetSize());

    public Rect GetSlotRectRelative(int slot)
    {
        Vector2 cell = new(slot % Columns, slot / Columns);
        return Rect.At(relativeRect.Corner + cell * (_slotPixels + _gapPixels), _slotPixels);
    }

    /// <summary>The centre of every slot on the screen, in GUI pixels.</summary>
    public Vector2[] GetSlotCentres(Menu menu) =>
        [.. Enumerable.Range(0, numSlots).Select(slot => menu.GetSlotCentre(this, slot))];

    public float GetFontSize() =>
        sizeType == TLW_SizeType.AbsolutePixels
            ? fontScaleFactor * 10
            : MenuSpace.PercentToPixels(new Vector2(fontScaleFactor)).X;

    /// <summary>The element's font and colour, centred.</summary>
    public TextStyle GetStyle(bool isHighlighted) =>
        new(font, GetFontSize(), isHighlighted ? fontHighlightColor : fontColor, TextAlign.Middle);

    /// <summary>Draws a slot's background and, when it is active, its highlight. Kinds draw their content over that.</summary>
    public virtual void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        if (singleSlotBackgrounds)
            DrawTexture(backgroundTexture, GetSlotRectRelative(slot), zoom);
        else if (slot == 0)
            DrawTexture(backgroundTexture, relativeRect, zoom);
        if (isActive)
            DrawTexture(highlightTexture, GetSlotRectRelative(slot), zoom);
    }

    /// <summary>Drags the element, but not out of the limits.</summary>
    public void SetDragOffset(Vector2 position, Rect limits) =>
        dragOffset = relativeRect.Moved(position).KeptInside(limits).Corner - relativeRect.Corner;

    public void ResetDragOffset() => dragOffset = Vector2.Zero;

    /// <summary>The offset from which a new drag goes on.</summary>
    public Vector2 GetDragStart() => dragOffset;

    /// <summary>Sets <see cref="slotSize"/> from the content, with one of the other overloads.</summary>
    protected virtual void AutoSize() { }

    protected void AutoSize(string text)
    {
        TextStyle style = GetStyle(false);
        Vector2 padding = new(style.Size / 2, style.Size / 4);
        slotSize = MenuSpace.PixelsToPercent(style.Measure(text, maxAutoWidthFactor * TLWScreen.width) + padding);
    }

    protected void AutoSize(Texture texture) => slotSize = MenuSpace.PixelsToPercent(new Vector2(texture.Width, texture.Height));

    /// <summary>Where a rectangle is drawn while the element is dragged or its menu zooms.</summary>
    protected Rect ZoomRect(Rect rect, float zoom) =>
        Maths.Same(zoom, 1) ? rect.Moved(dragOffset) : Rect.At(rect.Corner * zoom, rect.Size * zoom);

    protected void DrawTexture(Texture? texture, Rect rect, float zoom, Fit fit = Fit.Stretch)
    {
        if (texture.Alive())
            Gui.Draw(texture, ZoomRect(rect, zoom), fit);
    }

    private Vector2 ToPixels(Vector2 size) => sizeType == TLW_SizeType.AbsolutePixels ? size : MenuSpace.PercentToPixels(size);

    private Vector2 MeasureSlots()
    {
        Vector2 step = _slotPixels + _gapPixels;
        if (orientation == ElementOrientation.Grid && numSlots < Columns)
            return new Vector2(numSlots * step.X, _slotPixels.Y);

        Vector2 cells =
            orientation == ElementOrientation.Horizontal
                ? new Vector2(numSlots, 1)
                : new Vector2(Columns, MathF.Ceiling((float)numSlots / Columns));
        return Vector2.Max(cells * step - _gapPixels, Vector2.Zero);
    }
}

/// <summary>How an element is positioned within its menu.</summary>
public enum TLW_PositionType2
{
    Aligned,
    AbsolutePixels,
    RelativeToMenuSize,
}

/// <summary>How an element's slots flow.</summary>
public enum ElementOrientation
{
    Horizontal,
    Vertical,
    Grid,
}
