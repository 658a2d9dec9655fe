using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// A scroll view: its content is clipped to the content's parent, the viewport, and moved by wheel, drag or scrollbar.
/// </summary>
public class UiScrollView : UiComponent
{
    private static readonly int _engineEvents = Mask(UiEvent.Drag, UiEvent.Scroll);

    private const float UnitsPerNotch = 60,
        Notch = 120;

    private Action<float>? _followBar;

    /// <summary>What is scrolled; its parent is the viewport.</summary>
    public RectTransform? Content
    {
        get;
        set
        {
            if (field == value)
                return;
            if (field is not null)
                field.IsClipped = false;
            field = value;
            if (field is not null)
                field.IsClipped = true;
        }
    }

    /// <summary>The vertical scrollbar, if any.</summary>
    public UiScrollbar? Vertical
    {
        get;
        set
        {
            if (field == value)
                return;
            _followBar ??= height => Position = Position with { Y = height };
            if (field is not null)
                field.Changed -= _followBar;
            field = value;
            if (field is not null)
                field.Changed += _followBar;
        }
    }

    /// <summary>
    /// The scroll position, from (0, 0) at the bottom left to (1, 1). (0, 1) is the top, also for content that fits.
    /// </summary>
    [IgnoreDataMember]
    public Vector2 Position
    {
        get
        {
            Vector2 overflow = Overflow,
                start = Start;
            return new Vector2(overflow.X > 0 ? start.X / overflow.X : 0, overflow.Y > 0 ? start.Y / overflow.Y : 1);
        }
        set => MoveTo(value);
    }

    internal override int EngineEvents => _engineEvents;

    private RectTransform? Viewport => Content.OrNull()?.Parent as RectTransform;

    /// <summary>How much larger the content is than the viewport.</summary>
    private Vector2 Overflow => Viewport is { } viewport ? SizeOfContent - viewport.Size : Vector2.Zero;
    private Vector2 SizeOfContent => Content!.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);

    /// <summary>The viewport's offset in the content, from the bottom left.</summary>
    private Vector2 Start
    {
        get
        {
            if (Viewport is not { } viewport)
                return Vector2.Zero;
            var pivot = new Vector2(Content!.LocalPosition.X, Content.LocalPosition.Y);
            return new Vector2(viewport.Area.X, viewport.Area.Y) - (pivot - Content.Pivot * SizeOfContent);
        }
    }

    internal override void EngineEnable() => GameRun.Current.Interface.ScrollViews.Join(this);

    internal override void EngineDisable() => GameRun.Current.Interface.ScrollViews.Leave(this);

    /// <summary>Clamps the content to the viewport after either has changed, and updates the scrollbar.</summary>
    internal void Settle()
    {
        if (Viewport is not { } viewport)
            return;
        MoveTo(Position);
        if (Vertical.OrNull() is not { } bar)
            return;
        bar.VisibleFraction = SizeOfContent.Y > viewport.Size.Y ? viewport.Size.Y / SizeOfContent.Y : 1;
        bar.SetQuietly(Position.Y);
    }

    internal override void EngineDrag(PointerEvent e)
    {
        if (e.Button == 0 && Viewport is { } viewport)
            Scroll((viewport.Locate(e.Position) - viewport.Locate(e.Position - e.Delta)) * viewport.Size);
    }

    internal override void EngineScroll(PointerEvent e) => Scroll(e.Scroll / Notch * -UnitsPerNotch);

    private void MoveTo(Vector2 position)
    {
        if (Content.OrNull() is not { } content)
            return;
        Vector2 place = Vector2.Clamp(position, Vector2.Zero, Vector2.One),
            overflow = Overflow;
        // Content smaller than the viewport is aligned to its top left.
        var start = new Vector2(MathF.Max(overflow.X, 0) * place.X, overflow.Y > 0 ? overflow.Y * place.Y : overflow.Y);
        Vector2 by = Start - start;
        if (by.LengthSquared() > 1e-6f)
            content.Offset += by;
    }

    /// <summary>Scrolls by this amount, clamped to the content.</summary>
    private void Scroll(Vector2 by)
    {
        Vector2 overflow = Vector2.Max(Overflow, new Vector2(0.001f));
        Position -= by / overflow;
    }
}
