using System.Numerics;

namespace Ferrow;

/// <summary>
/// The root of a user interface (UI). An overlay canvas covers the window and uses its pixels as world units; a camera canvas
/// covers that camera's viewport, in front of the scene; a world canvas has its own size and position. Where canvases overlap,
/// the higher order is in front. A nested canvas is drawn in hierarchy order or, if it has an order of its own, over everything
/// on its parent canvas.
/// </summary>
public class Canvas : Component, IDrawable
{
    private Rect _window;
    private float _scale;
    private bool _isInWorld;

    /// <summary>Where it is drawn.</summary>
    public CanvasMode Mode
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The canvas's camera. A camera canvas without one is drawn as an overlay.</summary>
    public Camera? Camera
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A higher order lies in front.</summary>
    public int Order { get; set; }

    /// <summary>Among canvases of one camera and order, the nearer one lies in front.</summary>
    public float PlaneDistance { get; set; } = 100;

    /// <summary>Window pixels per canvas unit.</summary>
    public float ScaleFactor =>
        Above(Transform) switch
        {
            { IsScreenSpace: false } => 1,
            { } root when root != this => root.ScaleFactor,
            _ => GameObject.Get<CanvasScaler>() is { Enabled: true } scaler ? scaler.ScaleFor(Window) : 1,
        };

    internal override bool NeedsRectangle => true;

    /// <summary>True for a screen-space canvas.</summary>
    internal bool IsScreenSpace => Mode != CanvasMode.World;

    /// <summary>True for a nested canvas that is drawn over its parent canvas instead of in hierarchy order.</summary>
    internal bool IsDrawnOverParent => Order != 0 && Above(Transform) is { IsScreenSpace: true } ground && ground != this;

    /// <summary>The part of the window that it covers.</summary>
    internal Rect Window => OwnCamera?.PixelRect ?? new Rect(0, 0, Screen.Width, Screen.Height);

    /// <summary>The camera that it is drawn with; none for an overlay.</summary>
    internal Camera? OwnCamera => Mode == CanvasMode.Camera ? Camera.OrNull() : null;

    /// <summary>The camera through which a world canvas is seen.</summary>
    internal Camera? WorldCamera => Mode == CanvasMode.World ? Camera.OrNull() ?? Camera.Main : null;

    int IDrawable.LayerIndex => SortingLayer.DefaultIndex;

    // Never culled: its children may lie anywhere around it, and there are few canvases.
    Bounds IDrawable.Bounds => new(Transform.Position, new Vector3(1e6f));

    /// <summary>The outermost canvas that this belongs to.</summary>
    internal static Canvas? Above(Transform? it)
    {
        Canvas? found = null;
        for (; it is not null; it = it.Parent)
            if (it.GameObject.Get<Canvas>() is { } canvas)
                found = canvas;
        return found;
    }

    void IDrawable.Paint(DrawList list, Camera camera) => CanvasWalk.Paint(list, this, camera);

    /// <summary>Invalidates the layout when the window, the viewport or the scale has changed.</summary>
    internal void FollowWindow()
    {
        if (!IsScreenSpace || (_window == Window && _scale == ScaleFactor))
            return;
        _window = Window;
        _scale = ScaleFactor;
        Transform.MarkMoved();
    }

    internal override void EngineEnable()
    {
        FollowWindow();
        GameRun.Current.Interface.Canvases.Join(this);
        ShowInWorld(!IsScreenSpace);
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Interface.Canvases.Leave(this);
        ShowInWorld(false);
    }

    private void ShowInWorld(bool isShown)
    {
        if (_isInWorld == isShown)
            return;
        _isInWorld = isShown;
        if (isShown)
            GameRun.Current.Painter.Drawables.Join(this);
        else
            GameRun.Current.Painter.Drawables.Leave(this);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        GameObject?.Transform.MarkMoved();
        if (IsOn)
            ShowInWorld(!IsScreenSpace);
    }
}
