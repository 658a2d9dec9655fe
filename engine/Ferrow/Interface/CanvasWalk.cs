using System.Numerics;

namespace Ferrow;

/// <summary>
/// Traverses a canvas in draw order (children over their parent, later siblings over earlier ones): back to front for drawing,
/// front to back for hit testing.
/// </summary>
internal static class CanvasWalk
{
    /// <summary>Draws a canvas.</summary>
    /// <param name="camera">The camera for a world canvas; null for a screen-space one.</param>
    public static void Paint(DrawList list, Canvas canvas, Camera? camera)
    {
        float alpha = 1;
        for (Transform? at = canvas.Transform.Parent; at is not null; at = at.Parent)
            if (at.GameObject.Get<CanvasGroup>() is { IsOn: true } group)
                alpha *= group.Alpha;
        Paint(list, canvas, canvas.Transform, camera, alpha, null);
    }

    /// <summary>The hit test: the front-most graphic of a canvas at a window point.</summary>
    public static UiGraphic? Find(Canvas canvas, Vector2 point)
    {
        for (Transform? at = canvas.Transform.Parent; at is not null; at = at.Parent)
            if (at.GameObject.Get<CanvasGroup>() is { IsOn: true, BlocksPointer: false })
                return null;
        return Find(canvas, canvas.Transform, canvas.WorldCamera, point);
    }

    private static void Paint(DrawList list, Canvas canvas, Transform at, Camera? camera, float alpha, Rect? clip)
    {
        List<Component> components = at.GameObject.Components;
        foreach (Component component in components)
        {
            if (component is Canvas other && IsDrawnSeparately(other, canvas))
                return;
            if (component is CanvasGroup { IsOn: true } group)
                alpha *= group.Alpha;
        }
        if (alpha <= 0)
            return;
        if (at is RectTransform { IsClipped: true, Parent: RectTransform frame })
            clip = DrawList.Overlap(clip, frame.ScreenArea(camera));

        foreach (Component component in components)
            if (component is UiGraphic { IsOn: true } graphic)
                graphic.Paint(list, ((RectTransform)at).ToWindow(camera), alpha, clip);
        foreach (Transform child in at.ChildList)
            if (child.GameObject.IsActiveInScene)
                Paint(list, canvas, child, camera, alpha, clip);
    }

    private static UiGraphic? Find(Canvas canvas, Transform at, Camera? camera, Vector2 point)
    {
        List<Component> components = at.GameObject.Components;
        foreach (Component component in components)
        {
            if (component is Canvas other && IsDrawnSeparately(other, canvas))
                return null;
            if (component is CanvasGroup { IsOn: true, BlocksPointer: false })
                return null;
        }
        if (at is RectTransform { IsClipped: true, Parent: RectTransform frame } && !frame.Contains(point, camera))
            return null;

        for (int i = at.ChildList.Count - 1; i >= 0; i--)
            if (at.ChildList[i].GameObject.IsActiveInScene && Find(canvas, at.ChildList[i], camera, point) is { } found)
                return found;
        foreach (Component component in components)
            if (component is UiGraphic { IsOn: true, IsTarget: true } graphic && ((RectTransform)at).Contains(point, camera))
                return graphic;
        return null;
    }

    /// <summary>True for a nested canvas that this traversal skips: it is disabled, or has an order of its own.</summary>
    private static bool IsDrawnSeparately(Canvas other, Canvas canvas) =>
        other != canvas && (!other.IsOn || other.IsDrawnOverParent);
}
