/*
 * Stacks text lines and buttons downwards by handing out strips of one shared rectangle, `_room`,
 * whose top moves down with each strip. `Begin` must set it before anything is laid out; a window
 * swaps in its own and puts the outer one back afterwards. Painting and draw order are left to the
 * painter.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>Lays out labels and buttons from top to bottom, for debug windows.</summary>
internal sealed class GuiColumn(GuiPainter painter)
{
    private const float Margin = 6,
        TitleHeight = 21;
    private static readonly Color _white = new(1, 1, 1),
        _window = new(0.1f, 0.1f, 0.12f, 0.85f),
        _button = new(0.3f, 0.3f, 0.35f),
        _lit = new(0.4f, 0.4f, 0.5f);
    private static readonly TextStyle _label = new(null, 13, _white, HasTags: false);
    private static readonly TextStyle _heading = _label with { Align = TextAlign.Top, Marks = TextMarks.Bold };

    private Rect _room; // the remaining area, from the top of the next line
    /// <summary>
    /// Kept between frames and shared by the buttons, since press and release usually fall in
    /// different frames.
    /// </summary>
    private Vector2 _pressedAt;

    public void Begin(Rect room) => _room = room;

    public Rect Window(Rect area, string title, Action content)
    {
        // Reserved before the content draws, so the background, filled last when its height is
        // known, still sorts behind it at equal depth.
        int call = painter.NextCall();
        Rect outside = _room;
        painter.Text(new Rect(area.X, area.Y + 3, area.Width, TitleHeight), title, _heading);
        _room = new Rect(area.X + Margin, area.Y + TitleHeight, area.Width - 2 * Margin, 0);
        content();
        // With Y 10 and one 16-pixel label, `_room.Y` ends at 10 + 21 + 16 + 1 = 48, so the height
        // is at least 44.
        area = area with { Height = MathF.Max(area.Height, _room.Y + Margin - area.Y) };
        painter.Fill(area, null, default, _window, call);
        _room = outside;
        return area;
    }

    public void Label(string text) => painter.Text(Take(text, 0), text, _label);

    public void Space(float pixels) => _room.Y += pixels;

    public bool Button(string text)
    {
        int call = painter.NextCall();
        Rect area = Take(text, Margin);
        // Converted because the mouse position counts window pixels from the bottom.
        Rect pixels = painter.InWindow(area);
        bool isOver = pixels.Contains(Input.Mouse.Position);
        painter.Text(area, text, _label with { Align = TextAlign.Middle });
        painter.Fill(area, null, default, isOver ? _lit : _button, call);

        if (Input.Mouse.WasPressed(0))
            _pressedAt = Input.Mouse.Position;
        return Input.Mouse.WasReleased(0) && isOver && pixels.Contains(_pressedAt);
    }

    /// <summary>Reserves the height of the text plus some padding.</summary>
    private Rect Take(string text, float more)
    {
        // Empty text is measured as a space, so it still takes up a line.
        float height = _label.Measure(text.Length == 0 ? " " : text, _room.Width).Y + more;
        Rect area = _room with { Height = height };
        _room.Y += height + 1;
        return area;
    }
}
