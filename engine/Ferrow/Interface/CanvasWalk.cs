using System.Numerics;

namespace Ferrow;

/// <summary>
/// Walks the objects of a canvas in the order in which they lie over each other, children over their parent and later ones
/// over earlier ones: from behind to draw them, from the front to find what the pointer meets.
/// </summary>
internal static class CanvasWalk
{
    /// <summary>Draws a canvas.</summary>
    /// <param name="camera">The camera for one in the world; none for one that lies on the window.</param>
    public static void Paint(DrawList list, Canvas canvas, Camera? camera)
    {
        float alpha = 1;
        for (Transform? at = canvas.Transform.Parent; at is not null; at = at.Parent)
            if (at.GameObject.Get<CanvasGroup>() is { IsOn: true } group)
                alpha *= group.Alpha;
        Paint(list, canvas, canvas.Transform, camera, alpha, null);
    }

    /// <summary>The front-most thing on a canvas that the pointer meets at a point of the window.</summary>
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
            if (component is Canvas other && LiesElsewhere(other, canvas))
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
            if (component is Canvas other && LiesElsewhere(other, canvas))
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

    /// <summary>True for a canvas that is not drawn in its place on this one: it is off, or has an order of its own.</summary>
    private static bool LiesElsewhere(Canvas other, Canvas canvas) => other != canvas && (!other.IsOn || other.IsLifted);
}
