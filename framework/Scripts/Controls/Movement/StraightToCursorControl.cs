/*
 * Drives the player towards the cursor from two calls: UpdateMoveStraightToCursorTime runs the
 * timers down, and MoveStraightToCursor reads them to treat the input as a tap, a hold or a
 * release. A tap hands over a walk that goes on by itself, while a hold steers directly or renews
 * a route at intervals. The flag _movingFromHold links the branches, since a release stops only a
 * walk that a hold began.
 */
namespace TLW;

/// <summary>
/// The player walks to the cursor while the button is held. If the settings distinguish taps from holds, a tap walks to its
/// point, and only a longer press follows the cursor.
/// </summary>
internal sealed class StraightToCursorControl(PlayerMovement movement, PointAndClickControl pointAndClick)
{
    /// <summary>
    /// Counts down from the player's PathfindUpdateFrequency; while it is above zero, a held button
    /// requests no new route.
    /// </summary>
    private float _secondsToNewRoute;
    private float _secondsToHold;

    /// <summary>Whether the walk was started by holding the button, and so ends on its release.</summary>
    private bool _movingFromHold;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static bool TakesTaps => Settings.singleTapStraight;

    /// <summary>
    /// Without taps the wait is zero, so a press counts as a hold at once; with taps the wait must
    /// have run out first.
    /// </summary>
    private bool IsHeld =>
        PlayerInput.dragState == DragState.Player
        && PlayerInput.GetMouseState() == MouseState.HeldDown
        && _secondsToHold <= 0
        && (!TakesTaps || PlayerInput.CanClick());

    /// <summary>Runs under every movement method, because the method can change at any time.</summary>
    public void UpdateMoveStraightToCursorTime()
    {
        _secondsToNewRoute = MathF.Max(_secondsToNewRoute - Time.Delta, 0);
        // The wait is refilled while the button is idle and runs down during a press. With a
        // setting of 0.2 and frames of 0.02 seconds, an idle frame leaves 0.18, so a press becomes
        // a hold after about nine more frames.
        if (!TakesTaps)
            _secondsToHold = 0;
        else if (PlayerInput.GetMouseState() == MouseState.Normal)
            _secondsToHold = Settings.clickHoldSeparationStraight;
        _secondsToHold = MathF.Max(_secondsToHold - Time.Delta, 0);
    }

    public void MoveStraightToCursor(Player player)
    {
        if (player.AllDirectionsLocked())
        {
            player.SlowDown();
            return;
        }
        if (PlayerInput.dragState == DragState.None)
        {
            PlayerInput.ResetDragMovement();
            // A walk along a path, such as one ordered by a tap, has to outlast the release, so
            // only a walk without a path slows down here.
            if (player.activePath is null)
                player.SlowDown();
        }

        if (IsTapped())
            Tap(player);
        else if (IsHeld)
            FollowCursor(player);
        else if (_movingFromHold)
            Stop(player);
    }

    /// <summary>
    /// A double click counts only where taps pathfind, because PointControlPlayer is what tells it
    /// from a single click.
    /// </summary>
    private static bool IsTapped() =>
        TakesTaps
        && KickStarter.playerMenus is { isMouseOverMenu: false, interactionMenuIsOn: false }
        && PlayerInput.GetMouseState() switch
        {
            MouseState.SingleClick => true,
            MouseState.DoubleClick => Settings
                is { singleTapStraightPathfind: true, doubleClickMovement: not DoubleClickMovement.Disabled },
            _ => false,
        };

    private void Tap(Player player)
    {
        // Without this, a tap during a held walk would leave the flag set, and the next frame
        // without a hold would end the tap's walk through Stop.
        _movingFromHold = false;
        if (Settings.singleTapStraightPathfind)
        {
            pointAndClick.PointControlPlayer(player);
            return;
        }
        // A tap that finds no point leaves the current walk alone, whereas a hold in FollowCursor
        // stops it.
        if (FindPointNearCursor() is not { } point)
            return;
        float distance = player.GetOffsetTo(point).Length();
        if (distance <= movement.DestinationThreshold)
            player.SlowDown();
        else
            PointAndClickControl.PointMovePlayer(player, [point], player.ObeyRunLock(distance > Settings.dragRunThreshold));
    }

    private void FollowCursor(Player player)
    {
        if (FindPointNearCursor() is not { } point)
        {
            Stop(player);
            return;
        }

        // An update frequency of zero or less means steering straight at the cursor, so a route
        // left from an earlier tap is ended before it can compete with the steering.
        bool findsRoutes = player.PathfindUpdateFrequency > 0;
        if (!findsRoutes && player.activePath is not null)
            player.EndPath();

        Vector3 offset = player.GetOffsetTo(point);
        if (offset.Length() <= movement.DestinationThreshold)
        {
            // Clearing the flag only when a moving player arrives means that the later release has
            // nothing left to stop.
            if (player.charState != CharState.Move)
                return;
            player.StartDecelerating();
            _movingFromHold = false;
        }
        else if (findsRoutes)
            FollowRouteTo(player, point, RunsTowards(player, offset));
        else
        {
            // Repeated in each held frame, so the heading and the choice to run follow the cursor
            // as it moves.
            player.StartMoving(RunsTowards(player, offset));
            player.SetLookDirection(Char.ToLook(offset), false);
            player.SetMoveDirectionAsForward();
            _movingFromHold = true;
        }
    }

    private void FollowRouteTo(Player player, Vector3 point, bool run)
    {
        if (_secondsToNewRoute > 0)
        {
            // Between routes only the pace is updated; the player stays on the route already
            // given.
            player.isRunning = run;
            return;
        }
        // A route from a tap does not qualify, even to the same point, so it is replaced by one
        // that ends on release. When the check succeeds the timer stays at zero, so a moved cursor
        // gets its new route without a wait.
        bool isHeadingThere =
            _movingFromHold
            && player.IsPathfinding()
            && Vector3.Distance(point, player.GetTargetPosition(true)) < movement.DestinationThreshold;
        if (isHeadingThere)
            return;

        PointAndClickControl.PointMovePlayer(player, player.FindRouteTo(point), run);
        _secondsToNewRoute = player.PathfindUpdateFrequency;
        _movingFromHold = true;
    }

    /// <summary>Runs to a distant point, and keeps running after a double click.</summary>
    private bool RunsTowards(Player player, Vector3 offset)
    {
        // The double click counts only while the player is still running. With a dragRunThreshold
        // of 5, an offset of 3 walks unless such a run is in progress, and the run lock can
        // override either result.
        bool isRunOrdered =
            pointAndClick.DoubleClickRan
            && player.isRunning
            && Settings
                is {
                    singleTapStraight: true,
                    singleTapStraightPathfind: true,
                    doubleClickMovement: DoubleClickMovement.MakesPlayerRun
                };
        return player.ObeyRunLock(isRunOrdered || offset.Length() > Settings.dragRunThreshold);
    }

    private void Stop(Player player)
    {
        player.SlowDown();
        if (player.activePath is not null)
            player.EndPath();
        // Keeps later idle frames from stopping the player again, which would cut off a walk begun
        // by other means.
        _movingFromHold = false;
    }

    private Vector3? FindPointNearCursor() => ClickRaycast.FindPointNear(PlayerInput.mousePosition, movement.pointClickLayerMask);
}
