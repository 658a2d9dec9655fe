namespace Veskar;

/// <summary>
/// A way out of the scene. Anywhere over its collider the pointer shows a door, and a click sends the player on his way out;
/// the trigger beside it does the rest as soon as he sets foot there.
/// </summary>
[Order(-50)] // before the framework chooses the pointer's picture
public class Exit : Component
{
    public Marker? wayOut;

    private Collider2D? _area;
    private CursorIconBase? _walkIcon;
    private CursorIconBase? _pointerIcon;

    /// <summary>He has just been sent to where the click was; whether he runs.</summary>
    private bool? _isRunningOut;

    private static CursorManager Cursors => KickStarter.cursorManager;
    private bool IsPointedAt => _walkIcon != null;

    public override void OnWake() => _area = GameObject.Get<Collider2D>();

    public override void OnEnable() => EventManager.OnPointAndClick += OnPointAndClick;

    public override void OnDisable()
    {
        EventManager.OnPointAndClick -= OnPointAndClick;
        ShowDoor(false);
    }

    public override void OnUpdate()
    {
        if (KickStarter.CameraMain is not { } camera)
            return;
        Vector3 point = camera.ScreenToWorld(new Vector3(KickStarter.playerInput.mousePosition, 0));
        ShowDoor(KickStarter.stateHandler.IsInGameplay() && _area!.Contains(new Vector2(point.X, point.Y)));
    }

    public override void OnLate()
    {
        if (_isRunningOut is { } run)
            KickStarter.player?.MoveToPoint(wayOut!.Position, run, usePathfinding: true);
        _isRunningOut = null;
    }

    private void OnPointAndClick(Vector3[] points, bool run)
    {
        if (IsPointedAt)
            _isRunningOut = run;
    }

    private void ShowDoor(bool isShown)
    {
        if (isShown == IsPointedAt)
            return;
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
