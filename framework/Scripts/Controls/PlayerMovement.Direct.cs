namespace TLW;

/// <summary>Keys, a stick or a drag lead the character as the picture shows it.</summary>
public partial class PlayerMovement
{
    private Vector2 _lastKeys;

    /// <summary>The way in the world that was last meant.</summary>
    private Vector3 _direction;

    private void DirectControlPlayer(Vector2 keys)
    {
        if (keys == Vector2.Zero)
        {
            if (Player.charState == CharState.Move && !Player.IsMovingToHotspot() && !Player.IsPathfinding())
                LetGo();
            return;
        }

        // Two keys are never released at the very same time: for a moment the one that is left doesn't count.
        bool isReleased = (keys.X == 0 && _lastKeys.X != 0) || (keys.Y == 0 && _lastKeys.Y != 0);
        _lastKeys = keys;
        if (isReleased)
            return;

        // Who steers him takes him off the way that he was on.
        if (Player.IsPathfinding())
            Player.EndPath();
        if (!PlayerInput.cameraLockSnap)
            _direction = GetDirection(keys);
        Player.isRunning = PlayerInput.playerIsControlledRunning;
        Player.charState = CharState.Move;
        Player.SetLookDirection(_direction, Settings.directTurnMode == DirectTurnMode.Snap);
        if (Settings.directTurnMode == DirectTurnMode.Independent)
            Player.SetMoveDirection(Char.ToWorld(_direction), true);
        else
            Player.SetMoveDirectionAsForward();
    }

    private static void LetGo()
    {
        if (Settings.stopTurningWhenReleaseInput)
        {
            Player.SetLookDirection(Player.TransformForward, false);
            Player.SetMoveDirectionAsForward();
        }
        Player.charState = CharState.Decelerate;
    }

    private static void DragPlayer(Vector2 keys)
    {
        if (PlayerInput.dragState == DragState.None)
        {
            PlayerInput.ResetDragMovement();
            if (Player.charState == CharState.Move && !Player.IsMovingToHotspot())
                Player.charState = CharState.Decelerate;
        }
        else if (PlayerInput.dragState == DragState.Player)
        {
            if (PlayerInput.IsDragMoveSpeedOverWalkThreshold())
            {
                Player.isRunning = PlayerInput.playerIsControlledRunning;
                Player.charState = CharState.Move;
                Player.SetLookDirection(GetDirection(keys), false);
                Player.SetMoveDirectionAsForward();
            }
            else if (!Player.IsMovingToHotspot())
                SlowDown();
        }
    }

    /// <summary>Where the picture shows the keys to lead: up the screen is away from the viewer.</summary>
    private static Vector3 GetDirection(Vector2 keys) =>
        SceneSettings.IsTopDown()
            ? new Vector3(keys.X, 0, keys.Y)
            : MainCamera.ForwardVector() * keys.Y + MainCamera.RightVector() * keys.X;
}
