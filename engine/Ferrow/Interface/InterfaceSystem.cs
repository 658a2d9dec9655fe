using System.Numerics;

namespace Ferrow;

/// <summary>Manages a run's canvases: sizes them to the window, draws them and hit-tests them.</summary>
internal sealed class InterfaceSystem
{
    private readonly List<Canvas> _sorted = [];
    private (int Width, int Height) _windowSize;

    public ComponentSet<Canvas> Canvases { get; } = new();
    public ComponentSet<UiControl> Controls { get; } = new();
    public ComponentSet<UiScrollView> ScrollViews { get; } = new();
    public ComponentSet<EventSystem> EventSystems { get; } = new();
    public ColorFades Fades { get; } = new();

    /// <summary>The dropdown whose options show.</summary>
    public UiDropdown? OpenDropdown { get; set; }

    /// <summary>Routes pointer, keys, moves and submits to the controls.</summary>
    public void HandleInput()
    {
        Settle();
        Fades.Advance((float)GameRun.Current.Clock.RealDelta);
        EventSystem.Current?.HandleInput();
        OpenDropdown?.CloseIfLeft();
    }

    /// <summary>Draws a camera's canvases or, for null, the overlays.</summary>
    public void Paint(DrawList list, Camera? camera)
    {
        Settle();
        foreach (Canvas canvas in Sort())
            if (Canvas.Above(canvas.Transform) is { IsScreenSpace: true } ground && ground.OwnCamera == camera)
                CanvasWalk.Paint(list, canvas, null);
    }

    /// <summary>The front-most graphic that the pointer hits at a window point.</summary>
    public UiGraphic? Find(Vector2 point)
    {
        List<Canvas> canvases = Sort();
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (CanvasWalk.Find(canvases[i], point) is { } found)
                return found;
        return null;
    }

    /// <summary>The canvases that are drawn separately, from back to front.</summary>
    private List<Canvas> Sort()
    {
        _sorted.Clear();
        foreach (Canvas canvas in Canvases.Items)
            if (canvas.IsOn && (canvas.IsDrawnOverParent || Canvas.Above(canvas.Transform) == canvas))
                _sorted.Add(canvas);
        _sorted.Sort(CanvasOrder.BackToFront);
        return _sorted;
    }

    /// <summary>Updates everything that depends on the window or on changed sizes.</summary>
    private void Settle()
    {
        foreach (Canvas canvas in Canvases.Items)
            canvas.FollowWindow();
        foreach (UiScrollView view in ScrollViews.Items)
            view.Settle();
        foreach (UiControl control in Controls.Items)
            (control as UiDropdown)?.Settle();
        if (_windowSize == (Screen.Width, Screen.Height))
            return;
        _windowSize = (Screen.Width, Screen.Height);
        // Includes disabled canvases, whose sizes can still be read.
        foreach (GameObject it in GameRun.Current.World.Objects)
            it.Get<Canvas>()?.FollowWindow();
    }
}
