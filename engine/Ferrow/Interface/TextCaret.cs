using System.Numerics;

namespace Ferrow;

/// <summary>Paints an input field's text: clipped to its rectangle, scrolled so that the caret is in view, with the caret.</summary>
internal sealed class TextCaret
{
    private const double BlinkSeconds = 0.5;
    private const float WidthPerSize = 1 / 14f;

    private double _movedAt;
    private Vector2 _scroll;

    /// <summary>The UTF-16 index before which the caret stands. Setting it restarts the blinking.</summary>
    public int Index
    {
        get;
        set
        {
            field = value;
            _movedAt = GameRun.Current.Clock.RealNow;
        }
    }

    public bool IsShown { get; set; }

    public void Paint(DrawList list, UiText text, Matrix3x2 boxToWindow, Color tint, Rect? clip)
    {
        Vector2 box = ((RectTransform)text.Transform).Size;
        clip = DrawList.Overlap(clip, DrawList.Around(new Rect(0, 0, box.X, box.Y), boxToWindow));

        // The end is brought into view first, so that deleting text scrolls back and leaves no gap.
        TextBlock block = text.Block;
        float width = text.Style.Size * WidthPerSize;
        Rect caret = block.LocateCaret(IsShown ? Index : 0) with { Width = width };
        Vector2 furthest = ScrollToShow(block.LocateCaret(text.Text.Length) with { Width = width }, box, Vector2.Zero);
        _scroll = ScrollToShow(caret, box, new Vector2(MathF.Max(_scroll.X, furthest.X), MathF.Min(_scroll.Y, furthest.Y)));

        Matrix3x2 scrolled = Matrix3x2.CreateTranslation(_scroll) * boxToWindow;
        block.Paint(list, text, scrolled, tint, clip: clip);
        if (IsShown && (GameRun.Current.Clock.RealNow - _movedAt) % (2 * BlinkSeconds) < BlinkSeconds)
            list.AddQuad(text, null, caret, scrolled, new Rect(0, 0, 1, 1), text.Color.Times(tint), clip);
    }

    private static Vector2 ScrollToShow(Rect caret, Vector2 box, Vector2 scroll) =>
        new(ScrollToShow(caret.X, caret.Width, box.X, scroll.X), ScrollToShow(caret.Y, caret.Height, box.Y, scroll.Y));

    /// <summary>The scroll offset nearest to the present one at which a span is inside the box, or covers a smaller box.</summary>
    private static float ScrollToShow(float start, float length, float boxLength, float scroll)
    {
        float atStart = -start;
        float atEnd = boxLength - start - length;
        return Math.Clamp(scroll, MathF.Min(atStart, atEnd), MathF.Max(atStart, atEnd));
    }
}
