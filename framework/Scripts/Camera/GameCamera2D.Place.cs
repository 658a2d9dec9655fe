namespace TLW;

/// <summary>The origin of the camera's offsets, and the limits that a background sets on them.</summary>
public partial class GameCamera2D
{
    private Vector3 _originalPosition;
    private bool _hasOriginalPosition;
    private float _lastOrthographicSize;

    private bool IsConstrainedX => limitHorizontal && !lockHorizontal;
    private bool IsConstrainedY => limitVertical && !lockVertical;

    /// <summary>True if it has no target and will not get one.</summary>
    private bool HasNoTarget =>
        Target == null
        && (
            !targetIsPlayer
            || KickStarter.Optional.settingsManager is { player: null, playerSwitching: PlayerSwitching.DoNotAllow }
        );

    /// <summary>Recomputes the limits from the current background, view size and aspect ratio.</summary>
    public void UpdateBackgroundConstraint()
    {
        _lastOrthographicSize = Camera.OrthographicSize;
        if (!backgroundConstraint.Alive() || !Camera.IsOrthographic)
            return;
        if (!limitHorizontal && !limitVertical || lockHorizontal && lockVertical)
            return;

        if (limitHorizontal)
            constrainHorizontal = BackgroundLimits.Find(this, backgroundConstraint, 0, autoScaleToFitBackgroundConstraint);
        if (limitVertical)
            constrainVertical = BackgroundLimits.Find(this, backgroundConstraint, 1, autoScaleToFitBackgroundConstraint);
        _lastOrthographicSize = Camera.OrthographicSize;
        MoveCameraInstant();
    }

    /// <summary>Records the position that the offsets count from, unless that has been done.</summary>
    public void SetOriginalPosition()
    {
        if (!_hasOriginalPosition)
            ForceRecordOriginalPosition();
    }

    /// <summary>Makes the offsets count from the current position.</summary>
    public void ForceRecordOriginalPosition()
    {
        // Where a background sets limits, the offsets count from the world's origin, as the background's edges do.
        // A camera without a target would then lose its position, so that becomes part of its offset.
        if (!_hasOriginalPosition && backgroundConstraint.Alive() && Camera is { IsOrthographic: true })
        {
            Vector3 position = Transform.Position;
            Vector2 counted = new(IsConstrainedX ? position.X : 0, IsConstrainedY ? position.Y : 0);
            if (HasNoTarget)
                afterOffset += counted;
            Transform.Position = position - new Vector3(counted, 0);
        }
        _originalPosition = Transform.Position;
        _hasOriginalPosition = true;
    }

    private Vector3 FindPlace(Vector2 offset) => _originalPosition + Transform.Right * offset.X + Transform.Up * offset.Y;

    /// <summary>A camera with a target returns to it in the next frame; any other stays where it was teleported.</summary>
    private void OnTeleport(GameObject teleported)
    {
        if (teleported != GameObject || !Camera.IsOrthographic)
            return;

        Vector3 way = Transform.Position - FindPlace(GetSnapOffset());
        Vector2 followed = new(
            lockHorizontal ? 0 : Vector3.Dot(way, Transform.Right),
            lockVertical ? 0 : Vector3.Dot(way, Transform.Up)
        );
        _originalPosition += way - Transform.Right * followed.X - Transform.Up * followed.Y;
        if (HasNoTarget)
            afterOffset += followed;
        MoveCameraInstant();
    }
}
