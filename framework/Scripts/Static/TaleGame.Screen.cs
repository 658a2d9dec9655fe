namespace TLW;

/// <summary>Screen-space helpers.</summary>
public static partial class TaleGame
{
    /// <summary>The direction between two world positions as seen on screen: right on x, up on z.</summary>
    public static Vector3 GetScreenDirection(Vector3 originWorldPosition, Vector3 targetWorldPosition)
    {
        Camera camera = KickStarter.CameraMain!;
        Vector3 way = camera.WorldToScreen(targetWorldPosition) - camera.WorldToScreen(originWorldPosition);
        return new Vector3(way.X, 0, way.Y);
    }

    /// <summary>The point of the 3D navigation mesh that the camera sees behind a position; the position itself when there is none.</summary>
    public static Vector3 GetScreenNavMesh(Vector3 targetWorldPosition)
    {
        if (KickStarter.Optional.settingsManager is not { } settings || KickStarter.CameraMain is not { } camera)
            return targetWorldPosition;
        Ray ray = camera.RayAt(camera.WorldToScreen(targetWorldPosition).AsVector2());
        int mask = Layers.Mask(Layers.Find(settings.navMeshLayer));
        return Physics3D.First(ray, settings.navMeshRaycastLength, mask, out Hit3D hit) ? hit.Point : targetWorldPosition;
    }

    /// <summary>Where to walk for a position: <see cref="GetScreenNavMesh"/> in a scene that acts in screen space.</summary>
    public static Vector3 ProjectInScreenSpace(Vector3 position) =>
        SceneSettings.ActInScreenSpace() ? GetScreenNavMesh(position) : position;

    /// <summary>The world vector of a direction: relative to the character's facing, or else to the screen.</summary>
    public static Vector3 GetCharLookVector(CharDirection direction, Char? character = null)
    {
        if (KickStarter.CameraMainTransform is not { } view)
        {
            TLWDebug.LogWarning("No MainCamera transform found!");
            return character.OrNull()?.TransformForward ?? default;
        }
        if (character.Alive())
            return Towards(direction, character.TransformForward, character.TransformRight);

        Vector3 look = Towards(direction, ViewForward(view), ViewRight(view));
        bool isUpright = SceneSettings.CameraPerspective == CameraPerspective.TwoD && !SceneSettings.IsTopDown();
        return isUpright ? Maths.Direction(new Vector3(look.X, 0, look.Y)) : look;
    }

    /// <summary>
    /// An off-axis projection matrix for a perspective camera: the view shifts, but its vanishing point doesn't.
    /// </summary>
    public static Matrix4x4 SetVanishingPoint(Camera camera, Vector2 perspectiveOffset, bool accountForFOV = false)
    {
        Matrix4x4 current = camera.Projection;
        Vector2 halfSize = new(camera.Near / current.M11, camera.Near / current.M22);
        Vector2 low = perspectiveOffset - halfSize;
        Vector2 high = perspectiveOffset + halfSize;
        Matrix4x4 projection = PerspectiveOffCenter(low.X, high.X, low.Y, high.Y, camera.Near, camera.Far);
        if (accountForFOV)
        {
            projection.M22 = 1 / MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
            projection.M11 = projection.M22 / camera.Aspect;
        }
        return projection;
    }

    /// <summary>The off-axis projection matrix of a frustum whose edges are given on its near plane.</summary>
    public static Matrix4x4 PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far) =>
        new()
        {
            M11 = 2 * near / (right - left),
            M13 = (right + left) / (right - left),
            M22 = 2 * near / (top - bottom),
            M23 = (top + bottom) / (top - bottom),
            M33 = -(far + near) / (far - near),
            M34 = -2 * far * near / (far - near),
            M43 = -1,
        };

    private static Vector3 Towards(CharDirection direction, Vector3 forward, Vector3 right) =>
        direction switch
        {
            CharDirection.Up => forward,
            CharDirection.Down => -forward,
            CharDirection.Left => -right,
            CharDirection.Right => right,
            CharDirection.UpLeft => Maths.Direction(forward - right),
            CharDirection.DownLeft => Maths.Direction(-forward - right),
            CharDirection.UpRight => Maths.Direction(forward + right),
            CharDirection.DownRight => Maths.Direction(right - forward),
            _ => default,
        };

    private static Vector3 ViewForward(Transform view) =>
        SceneSettings.CameraPerspective == CameraPerspective.TwoD ? view.Up : Maths.Direction(view.Forward with { Y = 0 });

    /// <summary>Biased slightly to the front, except in first person, so that a straight look sideways never ties between two sprite directions.</summary>
    private static Vector3 ViewRight(Transform view)
    {
        Vector3 right = view.Right with { Y = 0 };
        if (KickStarter.settingsManager.IsInFirstPerson())
            return right;
        return SceneSettings.CameraPerspective == CameraPerspective.TwoD
            ? right - new Vector3(0, 0, 0.01f)
            : right - ViewForward(view) * 0.01f;
    }
}
