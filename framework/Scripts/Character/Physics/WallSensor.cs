namespace TLW;

/// <summary>Raycasts ahead of a character and turns the distance to the next wall into a smoothed speed factor.</summary>
internal sealed class WallSensor
{
    private const int MostHits = 4; // the character's own colliders, and the wall

    private readonly Char _character;
    private readonly LerpUtils.FloatLerp _wallReductionLerp = new();
    private readonly Hit2D[] _hits2D = new Hit2D[MostHits];
    private readonly Hit3D[] _hits3D = new Hit3D[MostHits];

    // The ray starts at the edge of the character's collider: so far ahead of the collider's centre.
    private readonly Vector3 _wallRayOrigin;
    private readonly float _wallRayForward;

    public WallSensor(Char character)
    {
        _character = character;
        GameObject root = character.GameObject;
        if ((root.Get<WalkerBody3D>() ?? root.Get<CapsuleCollider3D>()) is { } capsule)
        {
            _wallRayOrigin = capsule.Center;
            _wallRayForward = capsule.Radius;
        }
        else if (root.Get<CircleCollider2D>() is { } circle)
        {
            _wallRayOrigin = new Vector3(circle.Offset, 0);
            _wallRayForward = circle.Radius;
        }
        else if (root.Get<BoxCollider2D>() is { } box)
        {
            _wallRayOrigin = new Vector3(box.Offset, 0);
            _wallRayForward = box.Size.X / 2;
        }
    }

    /// <summary>From 0 at a wall to 1 in the open.</summary>
    public float Factor { get; private set; } = 1;

    public void Update()
    {
        int mask = Layers.Mask(Layers.Find(_character.wallLayer));
        Vector3 ahead = Char.ToWorld(_character.TransformForward);
        Vector3 origin = _character.Transform.Position + _wallRayOrigin + ahead * _wallRayForward;
        float? distance =
            SceneSettings.CameraPerspective == CameraPerspective.TwoD
                ? Raycast2D(origin.AsVector2(), ahead.AsVector2(), mask)
                : Raycast3D(new Ray(origin, ahead), mask);
        float target = _character.wallDistance > 0 ? distance / _character.wallDistance ?? 1 : 1;
        Factor = _wallReductionLerp.Update(Factor, target, 10);
    }

    private float? Raycast2D(Vector2 origin, Vector2 direction, int mask)
    {
        int count = FerrowVersionHandler.Perform2DRaycasts(_hits2D, origin, direction, _character.wallDistance, mask);
        foreach (Hit2D hit in _hits2D.AsSpan(0, count))
        {
            if (!hit.Collider.Transform.IsUnder(_character.Transform))
                return hit.Distance;
        }
        return null;
    }

    private float? Raycast3D(Ray ray, int mask)
    {
        // A body that presses against a wall sinks in a little, and a ray ignores the collider in which it starts.
        const float Overlap = 0.05f;
        ray.Origin -= ray.Direction * Overlap;
        int count = Physics3D.All(ray, _character.wallDistance + Overlap, mask, _hits3D);
        foreach (Hit3D hit in _hits3D.AsSpan(0, count))
        {
            if (!hit.Collider.Transform.IsUnder(_character.Transform))
                return MathF.Max(hit.Distance - Overlap, 0);
        }
        return null;
    }
}
