namespace TLW;

/// <summary>The small steps that the movement methods share.</summary>
internal static class PlayerSteering
{
    /// <summary>Applies the player's run lock to a request to run.</summary>
    public static bool ObeyRunLock(this Player player, bool run) =>
        player.runningLocked switch
        {
            PlayerMoveLock.AlwaysRun => true,
            PlayerMoveLock.AlwaysWalk => false,
            _ => run,
        };

    public static void StartMoving(this Player player, bool run)
    {
        player.isRunning = run;
        player.charState = CharState.Move;
    }

    public static void SlowDown(this Player player)
    {
        if (player.charState == CharState.Move)
            player.StartDecelerating();
    }

    /// <summary>The offset to a point, without the height (in 2D: the depth), which walking does not change.</summary>
    public static Vector3 GetOffsetTo(this Player player, Vector3 point) =>
        player.GetSmartPosition(point) - player.Transform.Position;

    public static Vector3[] FindRouteTo(this Player player, Vector3 point) =>
        KickStarter.navigationManager.navigationEngine.GetPointsArray(player.Transform.Position, point, player);
}
