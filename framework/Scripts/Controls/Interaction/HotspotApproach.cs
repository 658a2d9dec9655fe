/*
 * Brings the player into place before a hotspot's interaction, as a coroutine that the caller runs
 * to its end. Run first turns the player to the hotspot, then waits for the turn or hands over to
 * WalkToMarker or WalkTo, depending on the button's playerAction. Both walks ask GetDestination
 * whether any walking is needed, get their points from FindPath and may finish with Face. An
 * instant double click (Snaps) removes the waiting throughout. IsUnderWay is set once a walk that
 * will be waited for has begun, and cleared when Run ends.
 */
using System.Collections;

namespace TLW;

/// <summary>The walk or turn that a button asks of the player before its interaction runs.</summary>
internal sealed class HotspotApproach(Player player, Hotspot hotspot, Button button, DoubleClickingHotspot doubleClick)
{
    /// <summary>Without a proximity of its own, a button starts no walk within this distance.</summary>
    private const float DefaultProximity = 2;

    /// <summary>Without a proximity of its own, a button runs this long after the walk has started.</summary>
    private static readonly Wait _shortWalk = new(0.6f);

    /// <summary>The player is on the way. From now on, any other path or place that the player is given replaces this walk.</summary>
    public bool IsUnderWay { get; private set; }

    private bool Snaps => doubleClick == DoubleClickingHotspot.TriggersInteractionInstantly;
    /// <summary>
    /// The Alive test lets the waiting loops end if the player is removed during the walk.
    /// </summary>
    private bool HasPath => player.Alive() && player.activePath is not null;
    private bool IsTurning => player.Alive() && player.IsTurning();

    /// <summary>
    /// A movement lock on the player overrides the double click.
    /// </summary>
    private bool Runs =>
        player.runningLocked switch
        {
            PlayerMoveLock.AlwaysWalk => false,
            PlayerMoveLock.AlwaysRun => true,
            _ => doubleClick == DoubleClickingHotspot.MakesPlayerRun,
        };

    /// <summary>Ends when the interaction may run.</summary>
    public IEnumerator Run()
    {
        // Measured before any walk; WalkTo uses this same vector for its final turn.
        Vector3 lookVector = GetLookVector();
        player.SetLookDirection(lookVector, false);
        switch (button.playerAction)
        {
            case PlayerAction.TurnToFace:
                while (IsTurning)
                    yield return Wait.Step;
                break;
            // With no living marker no case matches, and Run ends without a walk or a wait.
            case PlayerAction.WalkToMarker when hotspot.walkToMarker.Alive():
                yield return WalkToMarker(hotspot.walkToMarker);
                break;
            case PlayerAction.WalkTo:
                yield return WalkTo(lookVector);
                break;
        }
        IsUnderWay = false;
    }

    /// <summary>Where the player still has to walk; null when near enough or unable to move.</summary>
    public Vector3? GetDestination()
    {
        Marker? marker = hotspot.walkToMarker.OrNull();
        // A null reach means that the action needs no walk: comparing a distance with null is
        // false, so the result below is null.
        float? reach = button.playerAction switch
        {
            PlayerAction.WalkToMarker when marker is not null => KickStarter.settingsManager.GetDestinationThreshold(0.1f),
            PlayerAction.WalkTo => button.setProximity ? button.proximity : DefaultProximity,
            _ => null,
        };

        // A living marker is the target for WalkTo too; the hotspot's own position serves only
        // when there is none.
        Vector3 target = TaleGame.ProjectInScreenSpace(marker?.Position ?? hotspot.Transform.Position);
        bool canWalk = !player.AllDirectionsLocked() && player.walkSpeedScale * player.sortingMapScale != 0;
        // For WalkTo without a proximity of its own, a target 3 units away is returned, as 3 > 2,
        // while one at 1.5 gives null.
        return canWalk && GetDistanceTo(target) > reach ? target : null;
    }

    private IEnumerator WalkToMarker(Marker marker)
    {
        // In this case an instant double click starts the walk but neither teleports the player
        // nor waits.
        bool skipsSnapping = Snaps && button is { doubleClickDoesNotSnapPlayerToMarker: true, isBlocking: false };
        if (GetDestination() is { } destination)
        {
            // Null means that there is no navigation manager, and no walk starts. An empty array
            // means that no path was found, which StartWalkToMarker handles.
            if (FindPath(destination) is { } points)
                StartWalkToMarker(points, destination);
            // Set after the path is handed over, because from here on a new path counts as
            // replacing this walk.
            IsUnderWay = !Snaps;
            if (Snaps && !skipsSnapping && HasPath)
                player.Teleport(player.GetTargetPosition(true));
            while (!Snaps && HasPath)
                yield return Wait.Step;
        }

        if (button.faceAfter)
            yield return Face(marker.ForwardDirection with { Y = 0 }, isInstant: Snaps && !skipsSnapping);
    }

    private void StartWalkToMarker(Vector3[] points, Vector3 destination)
    {
        if (points.Length > 0)
        {
            player.MoveAlongPoints(points, Runs);
        }
        else
        {
            TLWDebug.LogWarning(
                $"Cannot calculate path to Hotspot {hotspot.Name}'s marker.  Moving without pathfinding!",
                hotspot
            );
            player.MoveToPoint(destination, Runs);
        }

        // Updates the player at once, before the caller first tests HasPath.
        if (player.retroPathfinding)
            player._Update();
    }

    private IEnumerator WalkTo(Vector3 lookVector)
    {
        if (GetDestination() is { } destination)
        {
            if (FindPath(destination) is { } points)
                player.MoveAlongPoints(points, Runs);
            IsUnderWay = !Snaps;
            // Without its own proximity the button waits a fixed time, and the player may still be
            // walking when the interaction runs.
            if (!Snaps && !button.setProximity)
                yield return _shortWalk;
            // Ends within the proximity or when the path is gone. HasPath must be tested before
            // the distance, since it also checks that the player still exists.
            while (!Snaps && button.setProximity && HasPath && GetDistanceTo(player.GetTargetPosition(true)) > button.proximity)
                yield return Wait.Step;
        }

        if (button.faceAfter)
            yield return Face(lookVector, isInstant: Snaps);
    }

    private IEnumerator Face(Vector3 direction, bool isInstant)
    {
        if (!player.Alive())
            yield break;

        // WalkTo can get here with the player still moving, so the path is ended before the turn.
        player.EndPath();
        player.SetLookDirection(direction, isInstant);
        // An instant double click does not wait, even when the turn itself is gradual.
        while (!Snaps && IsTurning)
            yield return Wait.FrameEnd;
    }

    private Vector3[]? FindPath(Vector3 destination) =>
        KickStarter.Optional.navigationManager?.navigationEngine.GetPointsArray(player.Transform.Position, destination, player);

    /// <summary>
    /// Aims at the hotspot's centre point, unless that only places the icon, and else at the
    /// hotspot itself. Outside screen space the height is dropped to keep the player level: from
    /// the origin, a target at (3, 2, 4) gives (3, 0, 4).
    /// </summary>
    private Vector3 GetLookVector()
    {
        Transform? centre =
            hotspot.centrePointOverrides == CentrePointOverrides.IconPositionOnly ? null : hotspot.centrePoint.OrNull();
        Vector3 target = (centre ?? hotspot.Transform).Position;
        return SceneSettings.ActInScreenSpace() && KickStarter.CameraMain is not null
            ? TaleGame.GetScreenDirection(player.Transform.Position, target)
            : (target - player.Transform.Position) with
            {
                Y = 0,
            };
    }

    /// <summary>In a 2D scene z only sorts, so it does not count.</summary>
    private float GetDistanceTo(Vector3 point)
    {
        Vector3 offset = point - player.Transform.Position;
        return SceneSettings.IsFerrow2D() ? offset.AsVector2().Length() : offset.Length();
    }
}
