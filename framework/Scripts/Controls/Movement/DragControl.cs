namespace TLW;

/// <summary>Moves the player by dragging with the mouse or a finger.</summary>
internal static class DragControl
{
    private static PlayerInput PlayerInput => KickStarter.playerInput;

    /// <param name="player">The active player.</param>
    /// <param name="doRotation">Turn in the direction of the drag; otherwise it only chooses between forwards and backwards.</param>
    /// <param name="keys">The drag as movement input.</param>
    public static void DragPlayer(Player player, bool doRotation, Vector2 keys)
    {
        if (!UpdateState(player, stopsWalkToHotspot: false))
            return;
        if (doRotation)
            player.SetLookDirection(DirectControl.AlignToCamera(keys), false);
        if (doRotation || PlayerInput.GetDragVector().Y < 0)
            player.SetMoveDirectionAsForward();
        else
            player.SetMoveDirectionAsBackward();
    }

    /// <summary>Moves in the direction of the drag without turning, for two fingers in first person.</summary>
    public static void DragPlayerTouch(Player player, Vector2 keys)
    {
        if (UpdateState(player, stopsWalkToHotspot: true))
            player.SetMoveDirection(DirectControl.AlignToCamera(keys));
    }

    /// <summary>Starts or stops the walk, and returns whether the drag is long enough to move the player.</summary>
    private static bool UpdateState(Player player, bool stopsWalkToHotspot)
    {
        bool isMoving = player.charState == CharState.Move;
        if (PlayerInput.dragState == DragState.None)
        {
            PlayerInput.ResetDragMovement();
            if (isMoving && (stopsWalkToHotspot || !player.IsMovingToHotspot()))
                player.charState = CharState.Decelerate;
        }
        if (PlayerInput.dragState != DragState.Player)
            return false;

        if (PlayerInput.IsDragMoveSpeedOverWalkThreshold())
        {
            player.StartMoving(PlayerInput.playerIsControlledRunning);
            return true;
        }
        if (isMoving && !player.IsMovingToHotspot())
            player.StartDecelerating();
        return false;
    }
}
