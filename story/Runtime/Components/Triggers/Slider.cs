namespace Corvel;

/// <summary>Moves its object in a straight line between its starting position and a target, like the leaf of a sliding door.</summary>
public sealed class Slider : Component
{
    public Vector3 targetPosition;

    /// <summary>Units a second.</summary>
    public float speed = 4;
    public float targetPrecision = 0.04f;

    private Vector3 _orgPos;
    private Vector3? _currentTarget;

    public override void OnWake() => _orgPos = Transform.Position;

    public void ToOrgPos() => _currentTarget = _orgPos;

    public void ToOrgTargetPos() => _currentTarget = targetPosition;

    public override void OnUpdate()
    {
        if (_currentTarget is not { } target)
            return;

        Vector3 way = target - Transform.Position;
        Transform.Position += Maths.Direction(way) * Math.Clamp(speed * Time.Delta, 0, way.Length());
        if (Vector3.Distance(Transform.Position, target) < targetPrecision)
        {
            Transform.Position = target;
            _currentTarget = null;
        }
    }
}
