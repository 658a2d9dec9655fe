using System.Numerics;

namespace Ferrow;

/// <summary>
/// Lays out its object's children: in a row from the left, in a column from the top, or in a grid of equal cells, row by row.
/// Inactive children take no space. On the cross axis, and inside a cell, a child's own anchors apply. When space is short,
/// children with a minimum size shrink towards it.
/// </summary>
public class UiLayout : Component
{
    private readonly List<Rect> _rooms = []; // one for each child
    private int _version = -1;

    /// <summary>A row, a column or a grid.</summary>
    public LayoutKind Kind
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>The gap between two children.</summary>
    public float Spacing
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>The padding at the left, top, right and bottom; negative values let the children overhang.</summary>
    public Vector4 Padding
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    internal override bool NeedsRectangle => true;

    /// <summary>The children's preferred width.</summary>
    internal float ContentWidth
    {
        get
        {
            ChildSizes all = Measure(0);
            return Padding.X
                + Padding.Z
                + Kind switch
                {
                    LayoutKind.Column => all.Largest.X,
                    LayoutKind.Grid => Line(all.Count * all.Largest.X, all.Count),
                    _ => Line(all.Sum.X, all.Count),
                };
        }
    }

    /// <summary>The children's preferred height at this width.</summary>
    internal float ContentHeight(float width)
    {
        float innerWidth = width - Padding.X - Padding.Z;
        ChildSizes all = Measure(innerWidth);
        int rows = (all.Count + Columns(innerWidth, all) - 1) / Columns(innerWidth, all);
        return Padding.Y
            + Padding.W
            + Kind switch
            {
                LayoutKind.Column => Line(all.Sum.Y, all.Count),
                LayoutKind.Grid => Line(rows * all.Largest.Y, rows),
                _ => all.Largest.Y,
            };
    }

    /// <summary>The area that a child gets.</summary>
    internal Rect RoomFor(RectTransform child)
    {
        var own = (RectTransform)Transform;
        if (_version != own.Version)
        {
            _version = own.Version;
            Arrange(own.Area);
        }
        return _rooms[own.ChildList.IndexOf(child)];
    }

    internal override void EnginePresenceChanged() => ((RectTransform)Transform).MarkLayout();

    private void Arrange(Rect area)
    {
        var inner = new Rect(
            area.X + Padding.X,
            area.Y + Padding.W,
            area.Width - Padding.X - Padding.Z,
            area.Height - Padding.Y - Padding.W
        );
        ChildSizes all = Measure(inner.Width);
        int columns = Columns(inner.Width, all),
            count = 0;
        float lack =
            Kind == LayoutKind.Row ? Line(all.Sum.X, all.Count) - inner.Width : Line(all.Sum.Y, all.Count) - inner.Height;
        float spare = Kind == LayoutKind.Row ? all.Spare.X : all.Spare.Y;
        float shrinking = lack > 0 && spare > 0 ? MathF.Min(lack / spare, 1) : 0;
        float at = 0,
            top = inner.Y + inner.Height;

        _rooms.Clear();
        foreach (Transform it in Transform.ChildList)
        {
            if (it is not RectTransform { GameObject.IsActive: true } child)
            {
                _rooms.Add(inner);
                continue;
            }
            Vector2 size = SizeOf(child, inner.Width);
            size -= Spare(child, size) * shrinking;
            if (Kind == LayoutKind.Grid)
                size = all.Largest;
            _rooms.Add(
                Kind switch
                {
                    LayoutKind.Row => new Rect(inner.X + at, inner.Y, size.X, inner.Height),
                    LayoutKind.Column => new Rect(inner.X, top - at - size.Y, inner.Width, size.Y),
                    _ => new Rect(
                        inner.X + count % columns * (size.X + Spacing),
                        top - count / columns * (size.Y + Spacing) - size.Y,
                        size.X,
                        size.Y
                    ),
                }
            );
            at += Spacing + (Kind == LayoutKind.Row ? size.X : size.Y);
            count++;
        }
    }

    private ChildSizes Measure(float innerWidth)
    {
        ChildSizes all = default;
        foreach (Transform it in Transform.ChildList)
        {
            if (it is not RectTransform { GameObject.IsActive: true } child)
                continue;
            Vector2 size = SizeOf(child, innerWidth);
            all = new ChildSizes(all.Count + 1, all.Sum + size, Vector2.Max(all.Largest, size), all.Spare + Spare(child, size));
        }
        return all;
    }

    /// <summary>A child's preferred size; one that stretches across a column takes its width from the column.</summary>
    private Vector2 SizeOf(RectTransform child, float innerWidth)
    {
        float width =
            Kind == LayoutKind.Column && child.IsStretched.X
                ? (child.AnchorMax.X - child.AnchorMin.X) * innerWidth + child.Growth.X
                : PreferredSize.Width(child);
        return new Vector2(width, PreferredSize.Height(child, width));
    }

    /// <summary>By how much a child may shrink.</summary>
    private static Vector2 Spare(RectTransform child, Vector2 size) =>
        child.LayoutSize is { Min: var min }
            ? new Vector2(min.X > 0 ? size.X - min.X : 0, min.Y > 0 ? size.Y - min.Y : 0)
            : Vector2.Zero;

    private int Columns(float innerWidth, in ChildSizes all) =>
        Math.Clamp((int)((innerWidth + Spacing) / (all.Largest.X + Spacing) + 0.001f), 1, Math.Max(all.Count, 1));

    private float Line(float length, int count) => length + Spacing * Math.Max(count - 1, 0);

    private readonly record struct ChildSizes(int Count, Vector2 Sum, Vector2 Largest, Vector2 Spare);
}
