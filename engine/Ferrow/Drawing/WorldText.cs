using System.Numerics;

namespace Ferrow;

/// <summary>
/// A text mesh: text in its object's plane, without a canvas. Its alignment says which point of it lies at the object's
/// origin. Like a sprite it has 100 pixels a unit: letters of size 100 are one unit high.
/// </summary>
public class WorldText : Renderer
{
    private const float UnitsPerPixel = 0.01f;

    private readonly TextBlock _block = new();
    private string? _measuredText;
    private TextStyle _measuredStyle;
    private Vector2 _size;

    /// <summary>The text, with rich text tags if the style allows them.</summary>
    public string Text
    {
        get;
        set => field = value ?? "";
    } = "";

    /// <summary>Lines end only at line breaks: there is no box to wrap in.</summary>
    public TextStyle Style { get; set; } = new(null, 24, new Color(1, 1, 1), TextAlign.Middle);

    internal override Bounds LocalBounds
    {
        get
        {
            Rect area = LayOut();
            var low = new Vector3(area.X, area.Y, 0);
            return Bounds.Between(low * UnitsPerPixel, (low + new Vector3(area.Width, area.Height, 0)) * UnitsPerPixel);
        }
    }

    internal override void Paint(DrawList list, Camera camera)
    {
        if (Text.Length == 0)
            return;
        Rect area = LayOut();
        Matrix3x2 boxToPlane = Matrix3x2.CreateTranslation(area.X, area.Y) * Matrix3x2.CreateScale(UnitsPerPixel);
        _block.Paint(list, this, boxToPlane * list.BeginPlane(Transform), Tint, -1, null);
    }

    /// <summary>The text's box around the origin, in pixels.</summary>
    private Rect LayOut()
    {
        TextStyle style = Style with { Wraps = false };
        if (_measuredText != Text || _measuredStyle != style)
        {
            _measuredText = Text;
            _measuredStyle = style;
            _size = style.Measure(Text);
        }
        _block.Set(Text, style, _size);
        (int row, int column) = Math.DivRem((int)style.Align, 3);
        return new Rect(-_size.X * column / 2, -_size.Y * (2 - row) / 2, _size.X, _size.Y);
    }
}
