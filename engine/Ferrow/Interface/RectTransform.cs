using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// The transform of an interface element: a rectangle whose corners follow two anchors, in fractions of the parent. Equal anchors
/// give a fixed size; different ones stretch it with its parent. Position and size are computed on demand and cached until
/// something they depend on changes.
/// </summary>
public class RectTransform : Transform
{
    private Vector2 _anchorMin = new(0.5f),
        _anchorMax = new(0.5f),
        _pivot = new(0.5f);
    private Vector2 _growth = new(100);
    private Vector2 _offset;
    private Vector2 _room;
    private Vector2 _size;

    /// <summary>The anchor of the bottom left corner, in fractions of the parent.</summary>
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => ChangeLayout(this, ref _anchorMin, value);
    }

    /// <summary>The anchor of the top right corner, in fractions of the parent.</summary>
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => ChangeLayout(this, ref _anchorMax, value);
    }

    /// <summary>The point that it resizes and rotates about, in fractions of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => ChangeLayout(this, ref _pivot, value);
    }

    /// <summary>
    /// Its size minus the distance between its anchors. Files call it "size", which it equals when the anchors coincide.
    /// </summary>
    [DataMember(Name = "size")]
    internal Vector2 Growth
    {
        get => _growth;
        set => ChangeLayout(this, ref _growth, value);
    }

    /// <summary>The pivot, measured from the anchors.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            if (_offset == value)
                return;
            _offset = value;
            MarkMoved();
        }
    }

    /// <summary>The corner at the bottom left, measured from its anchor.</summary>
    public Vector2 Low
    {
        get => _offset - _pivot * _growth;
        set => SetCorners(value, High);
    }

    /// <summary>The corner at the top right, measured from its anchor.</summary>
    public Vector2 High
    {
        get => _offset + (Vector2.One - _pivot) * _growth;
        set => SetCorners(Low, value);
    }

    /// <summary>The size after layout. Setting it keeps the pivot in place.</summary>
    [IgnoreDataMember]
    public Vector2 Size
    {
        get
        {
            _ = Version; // updates the layout if needed
            return _size;
        }
        set
        {
            if (Size != value)
                Growth = value - (_anchorMax - _anchorMin) * _room;
        }
    }

    /// <summary>Where the pivot shows, in pixels of the window.</summary>
    [IgnoreDataMember]
    public Vector2 ScreenPoint
    {
        get => ToWindow(ViewCamera).Translation;
        set
        {
            Vector3 position = Position;
            Position = ViewCamera is { } camera
                ? camera.ScreenToWorld(new Vector3(value, camera.WorldToScreen(position).Z))
                : new Vector3(value, position.Z);
        }
    }

    /// <summary>Its rectangle in local space, relative to the pivot.</summary>
    internal Rect Area
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>True on each axis on which its anchors differ.</summary>
    internal (bool X, bool Y) IsStretched => (_anchorMin.X != _anchorMax.X, _anchorMin.Y != _anchorMax.Y);

    /// <summary>Set for scrolling content, which is clipped to its parent.</summary>
    internal bool IsClipped { get; set; }

    /// <summary>True when a point of the window lies on it.</summary>
    public bool Contains(Vector2 screenPoint) => Contains(screenPoint, ViewCamera);

    internal bool Contains(Vector2 screenPoint, Camera? camera) =>
        FromWindow(screenPoint, camera) is { } point && Area.Contains(point);

    /// <summary>Converts a window point to fractions of the rectangle, from its bottom left.</summary>
    internal Vector2 Locate(Vector2 screenPoint)
    {
        if (FromWindow(screenPoint, ViewCamera) is not { } point || Size is not { X: > 0, Y: > 0 } size)
            return Vector2.Zero;
        return point / size + _pivot;
    }

    /// <summary>The transform from local x and y to window pixels. Without a camera the canvas is in screen space.</summary>
    internal Matrix3x2 ToWindow(Camera? camera)
    {
        if (camera is not null)
            return camera.PlaneToWindow(this);
        ref readonly Matrix4x4 toWorld = ref ToWorld;
        return new Matrix3x2(toWorld.M11, toWorld.M12, toWorld.M21, toWorld.M22, toWorld.M41, toWorld.M42);
    }

    /// <summary>Its axis-aligned bounding box in window pixels.</summary>
    internal Rect ScreenArea(Camera? camera) => DrawList.Around(Area, ToWindow(camera));

    /// <summary>Invalidates its size and the layouts that it is part of.</summary>
    internal void MarkLayout()
    {
        RectTransform highest = this;
        while (highest.Parent is RectTransform { Layout: not null } parent)
            highest = parent;
        highest.MarkMoved();
    }

    /// <summary>Sets a property that layouts depend on; the same value again costs nothing.</summary>
    internal static void ChangeLayout<T>(Component owner, ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        (owner.GameObject?.Transform as RectTransform)?.MarkLayout();
    }

    internal override void ChildrenChanged()
    {
        if (Layout is not null)
            MarkLayout();
    }

    internal override Vector3 Place
    {
        get => new(Arrange(), base.Place.Z);
        set
        {
            var place = new Vector2(value.X, value.Y);
            _offset = Parent is RectTransform ? _offset + place - Arrange() : place;
            base.Place = value;
        }
    }

    internal override Vector3 OwnScale
    {
        get => FlatCanvas is { } canvas ? new Vector3(canvas.ScaleFactor, canvas.ScaleFactor, 1) : base.OwnScale;
        set => base.OwnScale = value;
    }

    /// <summary>Its enabled layout component, if any.</summary>
    internal UiLayout? Layout => GameObject.Get<UiLayout>() is { Enabled: true } layout ? layout : null;

    /// <summary>Its enabled <see cref="UiLayoutSize"/>, if any.</summary>
    internal UiLayoutSize? LayoutSize => GameObject.Get<UiLayoutSize>() is { Enabled: true } layoutSize ? layoutSize : null;

    /// <summary>The camera that it is seen through when its canvas stands in the world.</summary>
    private Camera? ViewCamera => Canvas.Above(this)?.WorldCamera;

    /// <summary>The canvas on this object, if it is in screen space.</summary>
    private Canvas? FlatCanvas =>
        Parent is not RectTransform && GameObject.Get<Canvas>() is { IsScreenSpace: true } canvas ? canvas : null;

    /// <summary>Computes its size and returns the pivot's position in the parent.</summary>
    private Vector2 Arrange()
    {
        if (FlatCanvas is { Window: var window } canvas)
        {
            _size = new Vector2(window.Width, window.Height) / canvas.ScaleFactor;
            return new Vector2(window.X, window.Y) + _pivot * _size * canvas.ScaleFactor;
        }
        var parent = Parent as RectTransform;
        UiLayout? layout = parent?.Layout;
        Rect area = layout?.RoomFor(this) ?? parent?.Area ?? default;
        _room = new Vector2(area.Width, area.Height);
        _size = (_anchorMax - _anchorMin) * _room + _growth;
        Vector2 place = (_anchorMin + (_anchorMax - _anchorMin) * _pivot) * _room + _offset;

        // In a row or column, the anchors apply only to the cross axis.
        bool hasLayoutSize = LayoutSize is { } layoutSize && (layout is not null || layoutSize.FitsContent);
        if (layout is { Kind: LayoutKind.Row })
        {
            _size.X = _room.X;
            place.X = _pivot.X * _room.X;
        }
        else if (hasLayoutSize && !IsStretched.X)
            _size.X = PreferredSize.Width(this);
        if (layout is { Kind: LayoutKind.Column })
        {
            _size.Y = _room.Y;
            place.Y = _pivot.Y * _room.Y;
        }
        else if (hasLayoutSize && !IsStretched.Y)
            _size.Y = PreferredSize.Height(this, _size.X);
        return new Vector2(area.X, area.Y) + place;
    }

    private Vector2? FromWindow(Vector2 screenPoint, Camera? camera) =>
        Matrix3x2.Invert(ToWindow(camera), out Matrix3x2 fromWindow) ? Vector2.Transform(screenPoint, fromWindow) : null;

    private void SetCorners(Vector2 low, Vector2 high)
    {
        if (Low == low && High == high)
            return;
        _growth = high - low;
        _offset = low + _pivot * _growth;
        MarkLayout();
    }
}
