using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// The place of something with a size. Two anchors, in fractions of the parent, say what its corners follow: the same
/// point twice for a thing of fixed size, two points for one that stretches with its parent. Places and sizes are worked
/// out when they are read, and kept until something that they depend on changes.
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

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => ChangeLayout(this, ref _anchorMin, value);
    }
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => ChangeLayout(this, ref _anchorMax, value);
    }

    /// <summary>The point that stays when it grows or turns, in fractions of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => ChangeLayout(this, ref _pivot, value);
    }

    /// <summary>How much larger it is than the room between its anchors. Files call it "size", which it is for a thing of fixed size.</summary>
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

    /// <summary>The size as it is laid out. Writing it keeps the pivot's place.</summary>
    [IgnoreDataMember]
    public Vector2 Size
    {
        get
        {
            _ = Version; // works it out, if need be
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

    /// <summary>Its own area, seen from its pivot.</summary>
    internal Rect Area
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>True in the directions in which its anchors lie apart.</summary>
    internal (bool X, bool Y) IsStretched => (_anchorMin.X != _anchorMax.X, _anchorMin.Y != _anchorMax.Y);

    /// <summary>Set for what scrolls: it shows only inside its parent.</summary>
    internal bool IsClipped { get; set; }

    /// <summary>True when a point of the window lies on it.</summary>
    public bool Contains(Vector2 screenPoint) => Contains(screenPoint, ViewCamera);

    internal bool Contains(Vector2 screenPoint, Camera? camera) =>
        FromWindow(screenPoint, camera) is { } point && Area.Contains(point);

    /// <summary>Where on it a point of the window lies, in fractions from its bottom left.</summary>
    internal Vector2 Locate(Vector2 screenPoint)
    {
        if (FromWindow(screenPoint, ViewCamera) is not { } point || Size is not { X: > 0, Y: > 0 } size)
            return Vector2.Zero;
        return point / size + _pivot;
    }

    /// <summary>From its own x and y to the window. Without a camera the canvas lies flat on the window, whose pixels are its world.</summary>
    internal Matrix3x2 ToWindow(Camera? camera)
    {
        if (camera is not null)
            return camera.PlaneToWindow(this);
        ref readonly Matrix4x4 toWorld = ref ToWorld;
        return new Matrix3x2(toWorld.M11, toWorld.M12, toWorld.M21, toWorld.M22, toWorld.M41, toWorld.M42);
    }

    /// <summary>The upright area of the window that it covers.</summary>
    internal Rect ScreenArea(Camera? camera) => DrawList.Around(Area, ToWindow(camera));

    /// <summary>What its size or its wishes depend on has changed: so may the layouts that it is part of.</summary>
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

    /// <summary>What lays out its children, if anything does.</summary>
    internal UiLayout? Layout => GameObject.Get<UiLayout>() is { Enabled: true } layout ? layout : null;

    /// <summary>What it wants beside its own size, if anything.</summary>
    internal UiLayoutSize? Wish => GameObject.Get<UiLayoutSize>() is { Enabled: true } wish ? wish : null;

    /// <summary>The camera that it is seen through when its canvas stands in the world.</summary>
    private Camera? ViewCamera => Canvas.Above(this)?.WorldCamera;

    /// <summary>The canvas on this object, if it follows the window.</summary>
    private Canvas? FlatCanvas =>
        Parent is not RectTransform && GameObject.Get<Canvas>() is { IsFlat: true } canvas ? canvas : null;

    /// <summary>Works out its size, and where in its parent the pivot lies.</summary>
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

        // In a row or column only the other direction is left to the anchors.
        bool hasWish = Wish is { } wish && (layout is not null || wish.FitsContent);
        if (layout is { Kind: LayoutKind.Row })
            (_size.X, place.X) = (_room.X, _pivot.X * _room.X);
        else if (hasWish && !IsStretched.X)
            _size.X = LayoutWish.Width(this);
        if (layout is { Kind: LayoutKind.Column })
            (_size.Y, place.Y) = (_room.Y, _pivot.Y * _room.Y);
        else if (hasWish && !IsStretched.Y)
            _size.Y = LayoutWish.Height(this, _size.X);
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
