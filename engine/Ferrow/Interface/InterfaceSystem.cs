using System.Numerics;

namespace Ferrow;

/// <summary>The canvases of a run: keeps them as large as the window, draws them, and finds what lies at a point.</summary>
internal sealed class InterfaceSystem
{
    private static readonly Comparison<Canvas> _backToFront = static (a, b) =>
    {
        int order = Depth(a).CompareTo(Depth(b));
        if (order == 0 && a.OwnCamera is { } first && b.OwnCamera is { } second) order = first.Order.CompareTo(second.Order);
        if (order == 0) order = a.Order.CompareTo(b.Order);
        if (order == 0 && a.OwnCamera is not null) order = b.PlaneDistance.CompareTo(a.PlaneDistance);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    };

    private readonly List<Canvas> _sorted = [];
    private (int Width, int Height) _windowSize;

    public ComponentSet<Canvas> Canvases { get; } = new();
    public ComponentSet<UiControl> Controls { get; } = new();
    public ComponentSet<EventSystem> EventSystems { get; } = new();
    public ColorFades Fades { get; } = new();

    /// <summary>Brings pointer, moves and submits to the controls.</summary>
    public void HandleInput()
    {
        FollowWindow();
        Fades.Advance((float)GameRun.Current.Clock.RealDelta);
        EventSystem.Current?.HandleInput();
    }

    /// <summary>Draws the canvases of a camera, or without one those that lie over everything.</summary>
    public void Paint(DrawList list, Camera? camera)
    {
        FollowWindow();
        foreach (Canvas canvas in Sort())
            if (canvas.IsFlat && canvas.OwnCamera == camera) CanvasWalk.Paint(list, canvas.Transform, null);
    }

    /// <summary>The front-most thing that the pointer meets at a point of the window.</summary>
    public UiGraphic? Find(Vector2 point)
    {
        List<Canvas> canvases = Sort();
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (CanvasWalk.Find(canvases[i].Transform, canvases[i].WorldCamera, point) is { } found) return found;
        return null;
    }

    /// <summary>The outermost canvases, the front-most last.</summary>
    private List<Canvas> Sort()
    {
        _sorted.Clear();
        foreach (Canvas canvas in Canvases.Items)
            if (canvas.IsOn && Canvas.Above(canvas.Transform) == canvas) _sorted.Add(canvas);
        _sorted.Sort(_backToFront);
        return _sorted;
    }

    private void FollowWindow()
    {
        foreach (Canvas canvas in Canvases.Items) canvas.FollowWindow();
        if (_windowSize == (Screen.Width, Screen.Height)) return;
        _windowSize = (Screen.Width, Screen.Height);
        // Sizes can be read on canvases that are off as well.
        foreach (GameObject it in GameRun.Current.World.Objects) it.Get<Canvas>()?.FollowWindow();
    }

    private static int Depth(Canvas canvas) => canvas switch
    {
        { IsFlat: false } => 0,
        { OwnCamera: not null } => 1,
        _ => 2,
    };
}
