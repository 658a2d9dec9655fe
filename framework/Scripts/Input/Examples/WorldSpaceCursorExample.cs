namespace TLW;

/// <summary>An example of replacing the mouse-position read: the cursor is an object in the scene, projected to the screen.</summary>
public class WorldSpaceCursorExample : Component
{
    /// <summary>The layers that the object is placed on.</summary>
    public int collisionLayer;
    public float minDistance = 1;
    public float maxDistance = 30;

    /// <summary>Aims with the framework's cursor instead of the system's mouse.</summary>
    public bool useTLWCursor;

    // The object's own collider may be the first hit.
    private readonly Hit3D[] _hits = new Hit3D[2];

    public override void OnReady() => KickStarter.playerInput.InputMousePositionDelegate = CustomMousePosition;

    public override void OnDestroy()
    {
        if (KickStarter.Optional.playerInput is { } input && input.InputMousePositionDelegate == CustomMousePosition)
            input.InputMousePositionDelegate = null;
    }

    private Vector2 CustomMousePosition(bool cursorIsLocked)
    {
        if (Camera.Main is not { } camera)
            return Input.Mouse.Position;

        SetPosition(camera, FindSurface(camera.RayAt(GetAim(cursorIsLocked))) ?? Transform.Position);
        return camera.WorldToScreen(Transform.Position).AsVector2();
    }

    private Vector2 GetAim(bool cursorIsLocked)
    {
        if (useTLWCursor)
            return KickStarter.playerInput.mousePosition;
        return cursorIsLocked ? new Vector2(TLWScreen.width, TLWScreen.height) / 2 : Input.Mouse.Position;
    }

    private Vector3? FindSurface(Ray ray)
    {
        foreach (Hit3D hit in _hits.AsSpan(0, Physics3D.All(ray, maxDistance, collisionLayer, _hits)))
        {
            if (hit.Collider.GameObject != GameObject)
                return hit.Point;
        }
        return null;
    }

    private void SetPosition(Camera camera, Vector3 targetPosition)
    {
        Vector3 offset = targetPosition - camera.Transform.Position;
        float distance = offset.Length();
        Vector3 direction = distance > 0 ? offset / distance : camera.Transform.Forward;
        Transform.Position = camera.Transform.Position + direction * Math.Max(Math.Min(distance, maxDistance), minDistance);
    }
}
