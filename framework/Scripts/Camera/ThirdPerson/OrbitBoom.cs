namespace TLW;

/// <summary>
/// The boom (spring arm) of a third-person camera: its pivot height and length follow the pitch, it extends while the target
/// moves fast, and it retracts in front of walls.
/// </summary>
internal sealed class OrbitBoom(GameCameraThirdPerson camera)
{
    public const float RegionBlendRate = 10;

    private const float ProbeRadius = 0.2f;

    /// <summary>The squared, scaled target velocity at which the boom is fully extended: about 3.9 units a second.</summary>
    private const float FastVelocitySquared = 0.0000024f;

    private readonly LerpUtils.FloatLerp _distanceLerp = new();
    private readonly LerpUtils.FloatLerp _speedShareLerp = new();
    private float _distance;
    private float _speedShare;
    private bool _wasClear;

    public float PivotHeight { get; private set; }

    public void Snap(float pitch)
    {
        CalculatePitchInfluence(pitch, 1);
        _speedShare = 0;
        _speedShareLerp.Reset();
        SetDistance(camera.normalDistance);
    }

    public void Shorten(float distance)
    {
        if (distance < _distance)
            SetDistance(distance);
    }

    public void CalculateDistance(Vector3 targetVelocity, float zoomAmount)
    {
        float speedShare = MathF.Min(targetVelocity.LengthSquared() / FastVelocitySquared, 1);
        _speedShare = _speedShareLerp.Update(_speedShare, speedShare, camera.distanceInfluenceAcceleration);

        float factor =
            camera.fastDistanceFactor > 0 ? Maths.Lerp(zoomAmount, camera.fastDistanceFactor, _speedShare) : zoomAmount;
        float goal = camera.normalDistance * factor;
        _distance = camera.distanceAcceleration > 0 ? _distanceLerp.Update(_distance, goal, camera.distanceAcceleration) : goal;
        if (camera.focalPointIsTarget)
            camera.focalDistance = _distance;
    }

    /// <summary>Moves the pivot height and the normal distance a share of the way to the regions' values for this pitch.</summary>
    public void CalculatePitchInfluence(float pitch, float share)
    {
        float level = 0;
        if (!Maths.Same(camera.minPitch, camera.maxPitch))
            level = camera.heightOffsetCurve.At(2 * (pitch - camera.minPitch) / (camera.maxPitch - camera.minPitch) - 1);

        GameCameraThirdPerson.RegionInfluence middle = camera.midRegion;
        GameCameraThirdPerson.RegionInfluence outer = level > 0 ? camera.topRegion : camera.bottomRegion;
        float height = Maths.Lerp(middle.HeightOffset, outer.HeightOffset, MathF.Abs(level));
        float distance = Maths.Lerp(middle.Distance, outer.Distance, MathF.Abs(level));
        PivotHeight = Maths.Lerp(PivotHeight, height, share);
        camera.normalDistance = Maths.Lerp(camera.normalDistance, distance, share);
    }

    public void PlaceRig(Quaternion orbit)
    {
        Vector3 back = Vector3.Transform(-Vector3.UnitZ, orbit);
        if (camera.detectCollisions)
            Shorten(CalculateCollisionInfluence(back));
        camera.Transform.Position = camera.FocalPosition + back * _distance;
    }

    /// <summary>Moves the engine camera to the side of the rig, as far as the walls allow.</summary>
    public void PlaceLens(Quaternion orbit)
    {
        Transform lens = camera.CameraTransform;
        if (Maths.Same(camera.horizontalOffset, 0) || lens == camera.Transform)
            return;

        Vector3 side = Vector3.Transform(Vector3.UnitX, orbit) * camera.horizontalOffset;
        Vector3 way = camera.Transform.Position + side - camera.FocalPosition;
        Vector3 direction = Maths.Direction(way);
        if (camera.detectCollisions && FindFreeDistance(direction, way.Length()) is { } distance)
            lens.Position = camera.FocalPosition + direction * distance;
        else
            lens.LocalPosition = new Vector3(camera.horizontalOffset, 0, 0);
    }

    /// <summary>Restarts the easing, which would otherwise go on from its own start value.</summary>
    private void SetDistance(float distance)
    {
        _distance = distance;
        _distanceLerp.Reset();
    }

    private float CalculateCollisionInfluence(Vector3 direction)
    {
        float? distance = FindFreeDistance(direction, camera.maxRaycastDistance);

        // Only as the way becomes clear: showing the player every frame would undo an action that hides the model.
        if (distance is null && !_wasClear && camera.targetIsPlayer)
            KickStarter.player?.Show();
        _wasClear = distance is null;
        return distance ?? camera.maxRaycastDistance;
    }

    /// <summary>How far from the focal point the camera fits before a wall; null when the sphere cast hits nothing.</summary>
    private float? FindFreeDistance(Vector3 direction, float length)
    {
        Ray ray = new(camera.FocalPosition, direction);
        if (!Physics3D.First(ray, length, camera.collisionLayerMask, out Hit3D hit, ProbeRadius, triggers: false))
            return null;
        return MathF.Max(camera.minimumDistance, hit.Distance - camera.wallSeparator);
    }
}
