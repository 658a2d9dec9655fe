namespace TLW;

/// <summary>The place that the offsets count from, and the limits that a background sets to them.</summary>
public partial class GameCamera2D
{
    private Vector3 _originalPosition;
    private bool _hasOriginalPosition;
    private float _lastOrthographicSize;

    private bool IsConstrainedX => limitHorizontal && !lockHorizontal;
    private bool IsConstrainedY => limitVertical && !lockVertical;

    /// <summary>Whether there is nobody to follow, now or later.</summary>
    private bool StandsAlone =>
        Target == null
        && (
            !targetIsPlayer
            || KickStarter.Optional.settingsManager is { player: null, playerSwitching: PlayerSwitching.DoNotAllow }
        );

    /// <summary>Finds the limits for the background, the size of the view and the shape of the screen as they are now.</summary>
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
            if (StandsAlone)
                afterOffset += counted;
            Transform.Position = position - new Vector3(counted, 0);
        }
        _originalPosition = Transform.Position;
        _hasOriginalPosition = true;
    }

    private Vector3 FindPlace(Vector2 offset) => _originalPosition + Transform.Right * offset.X + Transform.Up * offset.Y;

    /// <summary>What follows a target is back there in the next frame; the rest stays where it has been put.</summary>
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
        if (StandsAlone)
            afterOffset += followed;
        MoveCameraInstant();
    }
}
