using System.Numerics;

namespace Ferrow;

/// <summary>
/// Walks the objects of a canvas in the order in which they lie over each other, children over their parent and later ones
/// over earlier ones: from behind to draw them, from the front to find what the pointer meets.
/// </summary>
internal static class CanvasWalk
{
    /// <summary>Draws an object and all below it.</summary>
    /// <param name="camera">The camera for a canvas in the world; none for one that lies on the window.</param>
    public static void Paint(DrawList list, Transform at, Camera? camera, float alpha = 1, Rect? clip = null)
    {
        List<Component> components = at.GameObject.Components;
        foreach (Component component in components)
        {
            if (component is CanvasGroup { IsOn: true } group) alpha *= group.Alpha;
            if (component is Canvas { IsOn: false }) return;
        }
        if (alpha <= 0) return;
        if (at is RectTransform { IsClipped: true, Parent: RectTransform frame }) clip = DrawList.Overlap(clip, frame.ScreenArea(camera));

        for (int i = 0; i < components.Count; i++)
            if (components[i] is UiGraphic { IsOn: true } graphic) graphic.Paint(list, ((RectTransform)at).ToWindow(camera), alpha, clip);
        foreach (Transform child in at.ChildList)
            if (child.GameObject.IsActiveInScene) Paint(list, child, camera, alpha, clip);
    }

    /// <summary>The front-most thing under this object that the pointer meets at a point of the window.</summary>
    public static UiGraphic? Find(Transform at, Camera? camera, Vector2 point)
    {
        List<Component> components = at.GameObject.Components;
        foreach (Component component in components)
            if (component is CanvasGroup { IsOn: true, BlocksPointer: false } or Canvas { IsOn: false }) return null;
        if (at is RectTransform { IsClipped: true, Parent: RectTransform frame } && !frame.Contains(point, camera)) return null;

        for (int i = at.ChildList.Count - 1; i >= 0; i--)
            if (at.ChildList[i].GameObject.IsActiveInScene && Find(at.ChildList[i], camera, point) is { } found) return found;
        foreach (Component component in components)
            if (component is UiGraphic { IsOn: true, IsTarget: true } graphic && ((RectTransform)at).Contains(point, camera)) return graphic;
        return null;
    }
}
