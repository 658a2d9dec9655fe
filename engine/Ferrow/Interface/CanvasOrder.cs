namespace Ferrow;

/// <summary>
/// Sorts canvases from back to front: world canvases, camera canvases in camera order, overlays; then by their own order. A
/// nested canvas sorts directly over or under its parent canvas.
/// </summary>
internal static class CanvasOrder
{
    public static readonly Comparison<Canvas> BackToFront = static (a, b) =>
    {
        Canvas first = Canvas.Above(a.Transform)!;
        Canvas second = Canvas.Above(b.Transform)!;
        int order =
            first == second ? (a == first ? 0 : a.Order).CompareTo(b == second ? 0 : b.Order) : CompareOutermost(first, second);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    };

    private static int CompareOutermost(Canvas a, Canvas b)
    {
        int order = Depth(a).CompareTo(Depth(b));
        if (order == 0 && a.OwnCamera is { } first && b.OwnCamera is { } second)
            order = first.Order.CompareTo(second.Order);
        if (order == 0)
            order = a.Order.CompareTo(b.Order);
        if (order == 0 && a.OwnCamera is not null)
            order = b.PlaneDistance.CompareTo(a.PlaneDistance);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    }

    private static int Depth(Canvas canvas) =>
        canvas switch
        {
            { IsScreenSpace: false } => 0,
            { OwnCamera: not null } => 1,
            _ => 2,
        };
}
