using System.Numerics;

namespace Ferrow;

/// <summary>Shows a text in its rectangle.</summary>
public class UiText : UiGraphic
{
    private readonly TextBlock _block = new();
    private TextBlock? _measure;
    private TextStyle _style = new(null, 24, default);

    /// <summary>The text, which may contain tags.</summary>
    public string Text
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value ?? "");
    } = "";

    /// <summary>The text's style. Its colour and the graphic's colour are the same value.</summary>
    public TextStyle Style
    {
        get => _style with { Color = Color };
        set
        {
            Color = value.Color;
            RectTransform.ChangeLayout(this, ref _style, value with { Color = default });
        }
    }

    /// <summary>A font material: its colour tints the letters.</summary>
    public Material? Material { get; set; }

    /// <summary>How many characters show, tags not counted; -1 for all. The layout stays that of the whole text.</summary>
    public int VisibleCharacters { get; set; } = -1;

    /// <summary>The size that the text would have without any wrapping.</summary>
    public Vector2 Preferred => Block.Preferred;

    /// <summary>The size of the text as it is drawn.</summary>
    public Vector2 Rendered => Block.Rendered;

    /// <summary>Set by an input field: the text is then clipped to its rectangle and scrolled to the caret.</summary>
    internal TextCaret? Caret { get; set; }

    internal TextBlock Block
    {
        get
        {
            _block.Set(Text, Style, ((RectTransform)Transform).Size);
            return _block;
        }
    }

    internal override Vector2 ContentSize(float width)
    {
        // A separate block, so that measuring other widths does not invalidate the cached layout that is drawn.
        _measure ??= new TextBlock();
        _measure.Set(Text, Style, new Vector2(width, float.PositiveInfinity));
        return _measure.Rendered;
    }

    internal override void Paint(DrawList list, Matrix3x2 toWindow, float alpha, Rect? clip)
    {
        if (Text.Length == 0 && Caret is null)
            return;
        Rect area = ((RectTransform)Transform).Area;
        Matrix3x2 boxToWindow = Matrix3x2.CreateTranslation(area.X, area.Y) * toWindow;
        Color tint = Tint with { A = Tint.A * alpha };
        if (Material.Alive())
            tint = tint.Times(Material.Color);
        if (Caret is null)
            Block.Paint(list, this, boxToWindow, tint, VisibleCharacters, clip);
        else
            Caret.Paint(list, this, boxToWindow, tint, clip);
    }
}
