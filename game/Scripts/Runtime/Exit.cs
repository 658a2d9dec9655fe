namespace Veskar;

/// <summary>A way out of the scene: over its collider the pointer shows a door.</summary>
[Order(-50)] // before the framework chooses the pointer's picture
public class Exit : Component
{
    private Collider2D? _area;
    private CursorIconBase? _walkIcon;
    private CursorIconBase? _pointerIcon;

    private static CursorManager Cursors => KickStarter.cursorManager;

    public override void OnWake() => _area = GameObject.Get<Collider2D>();
    public override void OnDisable() => ShowDoor(false);

    public override void OnUpdate()
    {
        if (KickStarter.CameraMain is not { } camera) return;
        Vector3 point = camera.ScreenToWorld(new Vector3(KickStarter.playerInput.mousePosition, 0));
        ShowDoor(_area!.Contains(new Vector2(point.X, point.Y)));
    }

    private void ShowDoor(bool isShown)
    {
        if (isShown == (_walkIcon != null)) return;
        if (isShown)
        {
            (_walkIcon, _pointerIcon) = (Cursors.walkIcon, Cursors.pointerIcon);
            Cursors.walkIcon = Cursors.pointerIcon = Cursors.mouseOverIcon;
        }
        else
        {
            (Cursors.walkIcon, Cursors.pointerIcon) = (_walkIcon!, _pointerIcon!);
            (_walkIcon, _pointerIcon) = (null, null);
        }
    }
}
