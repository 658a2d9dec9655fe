namespace TLW;

/// <summary>Parallax scrolling: moves a layer of a 2D scene by a fraction of the camera's movement, to suggest depth.</summary>
public class Parallax2D : RegisteredComponent
{
    public enum HorizontalParallaxConstraint
    {
        Left,
        Right,
    }

    public enum VerticalParallaxConstraint
    {
        Top,
        Bottom,
    }

    /// <summary>
    /// The fraction of the camera's movement that the layer follows: 1 is fixed to the view, 0 to the scene, below 0 is
    /// foreground.
    /// </summary>
    public float depth;
    public bool xScroll;
    public bool yScroll;
    public float xOffset;
    public float yOffset;

    public bool limitX;
    public float minX;
    public float maxX;
    public bool limitY;
    public float minY;
    public float maxY;

    public ParallaxReactsTo reactsTo;
    public Transform? transformToReactTo;

    /// <summary>With limits, the layer lines up with an edge of this sprite when the camera is at that edge.</summary>
    public SpriteRenderer? backgroundConstraint;
    public HorizontalParallaxConstraint horizontalConstraint;
    public VerticalParallaxConstraint verticalConstraint;

    private Vector2 _start;
    private Vector2 _offset;

    public override void OnWake() => _start = Transform.LocalPosition.AsVector2();

    public void UpdateOffset()
    {
        if (!xScroll && !yScroll)
            return;
        _offset = FindOffset();
        if (limitX)
            _offset.X = Maths.Clamp(_offset.X, minX, maxX);
        if (limitY)
            _offset.Y = Maths.Clamp(_offset.Y, minY, maxY);

        Vector3 position = Transform.LocalPosition;
        if (xScroll)
            position.X = IsConstrained(limitX) ? FindConstrainedX() : _start.X + _offset.X * depth + xOffset;
        if (yScroll)
            position.Y = IsConstrained(limitY) ? FindConstrainedY() : _start.Y + _offset.Y * depth + yOffset;
        Transform.LocalPosition = position;
    }

    private Vector2 FindOffset()
    {
        switch (reactsTo)
        {
            case ParallaxReactsTo.Transform:
                return transformToReactTo.Alive() ? transformToReactTo.Position.AsVector2() : _offset;

            case ParallaxReactsTo.Cursor:
                Vector2 half = new Vector2(TLWScreen.safeArea.Width, TLWScreen.safeArea.Height) / 2;
                return (Vector2.One - KickStarter.playerInput.mousePosition) / half + Vector2.One;

            default:
                if (KickStarter.mainCamera is not { } camera)
                    return _offset;
                // A camera that follows by lens shift does not move.
                if (camera.attachedCamera is GameCamera2D && !camera.IsOrthographic())
                    return camera.GetPerspectiveOffset();
                return camera.Transform.Position.AsVector2();
        }
    }

    private bool IsConstrained(bool isLimited) =>
        isLimited && reactsTo == ParallaxReactsTo.Camera && backgroundConstraint.Alive();

    private float FindConstrainedX()
    {
        if (!TryGetView(out Vector3 low, out Vector3 high))
            return 0;
        (float min, float max) = Edges(backgroundConstraint!.Bounds.Center.X, backgroundConstraint.Bounds.Extents.X);
        return horizontalConstraint == HorizontalParallaxConstraint.Left
            ? xOffset + min + Math.Max(low.X - min, 0) * depth
            : xOffset + max + Math.Min(high.X - max, 0) * depth;
    }

    private float FindConstrainedY()
    {
        if (!TryGetView(out Vector3 low, out Vector3 high))
            return 0;
        (float min, float max) = Edges(backgroundConstraint!.Bounds.Center.Y, backgroundConstraint.Bounds.Extents.Y);
        return verticalConstraint == VerticalParallaxConstraint.Top
            ? yOffset + max - Math.Min(high.Y - max, 0) * depth
            : yOffset + min - Math.Max(low.Y - min, 0) * depth;
    }

    private static (float Min, float Max) Edges(float centre, float extent) => (centre - extent, centre + extent);

    /// <summary>The corners of the camera's view; false unless the camera is orthographic.</summary>
    private bool TryGetView(out Vector3 low, out Vector3 high)
    {
        low = high = default;
        if (KickStarter.CameraMain is not { IsOrthographic: true } camera)
        {
            TLWDebug.LogWarning(
                $"{Name} cannot use background for parallax constraint unless the Main Camera uses Orthographic projection.",
                this
            );
            return false;
        }
        low = camera.ViewportToWorld(new Vector3(0, 0, camera.Near));
        high = camera.ViewportToWorld(new Vector3(1, 1, camera.Near));
        return true;
    }
}

/// <summary>What a parallax layer moves with.</summary>
public enum ParallaxReactsTo
{
    Camera,
    Cursor,
    Transform,
}
