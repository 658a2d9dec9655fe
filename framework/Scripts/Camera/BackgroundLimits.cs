namespace TLW;

/// <summary>Computes how far an orthographic camera may move before its view leaves a background.</summary>
internal sealed class BackgroundLimits(_Camera camera)
{
    /// <summary>A tolerance, so that a background exactly the size of the view does not count as smaller.</summary>
    private const float RoundingError = 1e-4f;

    private float _lastOrthographicSize;

    /// <summary>Whether the camera has been zoomed since the limits were last computed.</summary>
    public bool IsOutOfDate => camera.Camera.OrthographicSize != _lastOrthographicSize;

    /// <summary>
    /// The minimum and maximum position along x and y; null for an axis that was not asked for, and for both without a background
    /// or with a perspective camera.
    /// </summary>
    public (Vector2? X, Vector2? Y) Find(SpriteRenderer? background, bool limitsX, bool limitsY, bool zoomsToFit)
    {
        (Vector2? X, Vector2? Y) limits = default;
        if (background.Alive() && camera.Camera.IsOrthographic)
        {
            limits.X = limitsX ? FindAlong(0, background, zoomsToFit) : null;
            limits.Y = limitsY ? FindAlong(1, background, zoomsToFit) : null;
        }
        _lastOrthographicSize = camera.Camera.OrthographicSize;
        return limits;
    }

    /// <summary>A view that is larger than the background stays at its centre.</summary>
    private Vector2 FindAlong(int axis, SpriteRenderer background, bool zoomsToFit)
    {
        (Vector3 low, Vector3 high) = FindView(camera.Camera);
        Bounds bounds = background.Bounds;
        float centre = bounds.Center[axis],
            extent = bounds.Extents[axis];

        float excess = (high[axis] - low[axis]) / (2 * extent);
        if (excess > 1 + RoundingError)
        {
            Fit(axis, excess, zoomsToFit && extent > 0);
            return new Vector2(centre);
        }

        float position = camera.Transform.Position[axis];
        return new Vector2(position - low[axis] + centre - extent, position - high[axis] + centre + extent);
    }

    /// <summary>The corners of the camera's view: in its own split-screen viewport, or else in the main camera's.</summary>
    private static (Vector3 Low, Vector3 High) FindView(Camera camera)
    {
        Rect viewport = camera.Viewport;
        if (!camera.Enabled && KickStarter.mainCamera is { } mainCamera)
            camera.Viewport = mainCamera.Camera.Viewport;
        Vector3 low = camera.ViewportToWorld(new Vector3(0, 0, camera.Near));
        Vector3 high = camera.ViewportToWorld(new Vector3(1, 1, camera.Near));
        camera.Viewport = viewport;
        return (low, high);
    }

    private void Fit(int axis, float excess, bool zooms)
    {
        (string direction, string size) = axis == 0 ? ("Horizontal", "width") : ("Vertical", "height");
        if (zooms)
        {
            TLWDebug.Log(
                $"GameCamera2D '{camera.Name}' is zoomed out to much to fit the {direction} background constraint - zooming in to compensate.",
                camera
            );
            camera.Camera.OrthographicSize /= excess;
        }
        else
        {
            TLWDebug.LogWarning(
                $"Cannot properly set {direction} constraint for GameCamera2D '{camera.Name}' because the assigned background's {size} is less than the screen's {size}.",
                camera
            );
        }
    }
}
