/*
 * Steers the player by the held cursor, with two timers that UpdateMoveStraightToCursorTime has to
 * lower before MoveStraightToCursor reads them. Each frame is handled as a tap, as a hold or as
 * the release of a hold, in that order. A hold either renews a route at intervals or sets the look
 * direction straight at the point, depending on the player's PathfindUpdateFrequency.
 * _movingFromHold links the frames: it lets a release stop a held walk while a walk started by a
 * tap goes on.
 */
namespace TLW;

/// <summary>
/// The character walks to the cursor while the button is held. If the settings distinguish taps from holds, a tap walks to its
/// point, and only a longer press follows the cursor.
/// </summary>
public partial class PlayerMovement
{
    /// <summary>
    /// Set to PathfindUpdateFrequency after each new route; no other route is made for a hold until
    /// it reaches 0.
    /// </summary>
    private float _secondsToNewRoute;
    private float _secondsToHold;

    /// <summary>Whether the walk was started by holding the button, and so ends on its release.</summary>
    private bool _movingFromHold;

    private static bool TakesTaps => Settings.singleTapStraight;

    /// <summary>
    /// With taps enabled, the press must also outlast _secondsToHold, or every tap would begin as a
    /// hold.
    /// </summary>
    private bool IsHeld =>
        PlayerInput.dragState == DragState.Player
        && PlayerInput.GetMouseState() == MouseState.HeldDown
        && _secondsToHold <= 0
        && (!TakesTaps || PlayerInput.CanClick());

    /// <summary>Runs under every movement method, because the method can change at any time.</summary>
    private void UpdateMoveStraightToCursorTime()
    {
        _secondsToNewRoute = MathF.Max(_secondsToNewRoute - Time.Delta, 0);
        // The wait is refilled while the button is idle and runs down once it is pressed. With a
        // separation of 0.2 and frames of 0.05, the last idle frame leaves 0.15, and about three
        // pressed frames use it up.
        if (!TakesTaps)
            _secondsToHold = 0;
        else if (PlayerInput.GetMouseState() == MouseState.Normal)
            _secondsToHold = Settings.clickHoldSeparationStraight;
        _secondsToHold = MathF.Max(_secondsToHold - Time.Delta, 0);
    }

    private void MoveStraightToCursor()
    {
        if (Player.AllDirectionsLocked())
        {
            SlowDown();
            return;
        }
        // Does not return: the code below still has to end a held walk, whose path would otherwise
        // go on after the release.
        if (PlayerInput.dragState == DragState.None)
        {
            PlayerInput.ResetDragMovement();
            if (Player.activePath is null)
                SlowDown();
        }

        if (IsTapped())
            Tap();
        else if (IsHeld)
            FollowCursor();
        else if (_movingFromHold)
            Stop();
    }

    /// <summary>
    /// A double click counts only if taps pathfind and double clicks are enabled; otherwise it
    /// falls through to the hold and release tests.
    /// </summary>
    private static bool IsTapped() =>
        TakesTaps
        && PlayerInput.GetMouseState() switch
        {
            MouseState.SingleClick => true,
            MouseState.DoubleClick => Settings
                is { singleTapStraightPathfind: true, doubleClickMovement: not DoubleClickMovement.Disabled },
            _ => false,
        };

    private void Tap()
    {
        // Cleared first, so that the following frames do not take this walk for a released hold
        // and stop it.
        _movingFromHold = false;
        if (Settings.singleTapStraightPathfind)
        {
            PointControlPlayer();
            return;
        }
        // Without pathfinding the path is the single point itself, so no route around obstacles is
        // asked for.
        if (FindPointNearCursor() is not { } point)
            return;
        float distance = GetWayTo(point).Length();
        if (distance <= DestinationThreshold)
            SlowDown();
        else
            PointMovePlayer([point], ObeyRunLock(distance > Settings.dragRunThreshold));
    }

    private void FollowCursor()
    {
        if (FindPointNearCursor() is not { } point)
        {
            Stop();
            return;
        }

        bool findsRoutes = Player.PathfindUpdateFrequency > 0;
        // A path left from a tap has to end before the player is steered directly.
        if (!findsRoutes && Player.activePath is not null)
            Player.EndPath();

        Vector3 way = GetWayTo(point);
        if (way.Length() <= DestinationThreshold)
        {
            // Near the point, only a moving player needs slowing. Clearing the flag then keeps the
            // later release from calling Stop again.
            if (Player.charState != CharState.Move)
                return;
            Player.StartDecelerating();
            _movingFromHold = false;
        }
        else if (findsRoutes)
            FollowRouteTo(point, RunsTowards(way));
        else
        {
            Player.isRunning = RunsTowards(way);
            Player.charState = CharState.Move;
            Player.SetLookDirection(Char.ToLook(way), false);
            Player.SetMoveDirectionAsForward();
            _movingFromHold = true;
        }
    }

    private void FollowRouteTo(Vector3 point, bool run)
    {
        // Between routes only the pace follows the cursor. With a frequency of 0.5, a moving
        // cursor causes at most about two routes a second.
        if (_secondsToNewRoute > 0)
        {
            Player.isRunning = run;
            return;
        }
        bool isOnItsWay =
            _movingFromHold
            && Player.IsPathfinding()
            && Vector3.Distance(point, Player.GetTargetPosition(true)) < DestinationThreshold;
        // The timer stays at 0 here, so a cursor that moves away gets its new route on the next
        // frame.
        if (isOnItsWay)
            return;

        PointMovePlayer(
            KickStarter.navigationManager.navigationEngine.GetPointsArray(Player.Transform.Position, point, Player),
            run
        );
        _secondsToNewRoute = Player.PathfindUpdateFrequency;
        _movingFromHold = true;
    }

    /// <summary>Runs to a distant point, and keeps running after a double click.</summary>
    private bool RunsTowards(Vector3 way)
    {
        // The double click's order lasts only while the player is still running. With a
        // dragRunThreshold of 3, a way of 2 runs under that order and walks without it.
        bool isRunOrdered =
            _doubleClickRan
            && Player.isRunning
            && Settings
                is {
                    singleTapStraight: true,
                    singleTapStraightPathfind: true,
                    doubleClickMovement: DoubleClickMovement.MakesPlayerRun
                };
        return ObeyRunLock(isRunOrdered || way.Length() > Settings.dragRunThreshold);
    }

    private void Stop()
    {
        // Slows the player before the path is ended, and clears the flag so that the release is
        // handled once.
        SlowDown();
        if (Player.activePath is not null)
            Player.EndPath();
        _movingFromHold = false;
    }

    private static Vector3 GetWayTo(Vector3 point) => Player.GetSmartPosition(point) - Player.Transform.Position;

    /// <summary>
    /// Uses the full click mask, not just the navigation mesh, so the point found need not be
    /// walkable.
    /// </summary>
    private Vector3? FindPointNearCursor() =>
        SearchAround(PlayerInput.mousePosition, static (movement, point) => FindPoint(point, movement.pointClickLayerMask));
}
