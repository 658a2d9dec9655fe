namespace TLW;

/// <summary>An example of replacing the mouse-position read: the cursor is an object in the scene, projected to the screen.</summary>
public class WorldSpaceCursorExample : Component
{
    public float minDistance = 1;
    public float maxDistance = 30;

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

        // Not built yet: the 3D raycast that moves the object to what is under the pointer. It needs the settings
        // collisionLayer (what the ray hits, except the object's own collider) and useTLWCursor (which pointer aims it).
        SetPosition(camera, Transform.Position);
        return camera.WorldToScreen(Transform.Position).AsVector2();
    }

    private void SetPosition(Camera camera, Vector3 targetPosition)
    {
        Vector3 offset = targetPosition - camera.Transform.Position;
        float distance = offset.Length();
        Vector3 direction = distance > 0 ? offset / distance : camera.Transform.Forward;
        Transform.Position = camera.Transform.Position + direction * Math.Max(Math.Min(distance, maxDistance), minDistance);
    }
}
