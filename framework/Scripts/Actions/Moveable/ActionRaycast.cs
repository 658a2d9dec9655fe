namespace TLW;

/// <summary>Checks whether a raycast or sphere cast hits a collider, and hands the hit to the list's parameters.</summary>
public class ActionRaycast : ActionCheck
{
    /// <summary>The ray runs along its forward axis, or in a 2D scene along a marker's up axis.</summary>
    public Transform? originTransform;
    public int originConstantID;

    /// <summary>An object parameter, or a vector parameter, with which the ray runs along <see cref="direction"/>.</summary>
    public int originParameterID = -1;
    public Vector3 direction = Vector3.UnitX;
    public int directionParameterID = -1;
    public float distance = 10;
    public int distanceParameterID = -1;

    /// <summary>Above 0 a sphere is cast; in 3D scenes only.</summary>
    public float radius;
    public int radiusParameterID = -1;
    public int layerMask;
    public int detectedGameObjectParameterID = -1;
    public int detectedPositionParameterID = -1;

    private Ray _ray;
    private float _distance;
    private float _radius;
    private ActionParameter? _detectedObject;
    private ActionParameter? _detectedPosition;

    public override ActionCategory Category => ActionCategory.Physics;
    public override string Title => "Raycast";
    public override string Description => "Checks whether a ray hits a collider.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _ray = GetParameterOfType(parameters, originParameterID, ParameterType.Vector3) is { } origin
            ? new Ray(origin.vector3Value, Maths.Direction(AssignVector3(parameters, directionParameterID, direction)))
            : RayFrom(AssignFile(parameters, originParameterID, originConstantID, originTransform));
        _distance = AssignFloat(parameters, distanceParameterID, distance);
        _radius = AssignFloat(parameters, radiusParameterID, radius);
        _detectedObject = GetParameterOfType(parameters, detectedGameObjectParameterID, ParameterType.GameObject);
        _detectedPosition = GetParameterOfType(parameters, detectedPositionParameterID, ParameterType.Vector3);
    }

    public override bool CheckCondition()
    {
        if (SceneSettings.IsFerrow2D())
        {
            Hit2D flatHit = FerrowVersionHandler.Perform2DRaycast(
                _ray.Origin.AsVector2(),
                _ray.Direction.AsVector2(),
                _distance,
                layerMask
            );
            return flatHit.Collider is not null && Report(flatHit.Collider, new Vector3(flatHit.Point, 0));
        }
        return Physics3D.First(_ray, _distance, layerMask, out Hit3D hit, MathF.Max(_radius, 0))
            && Report(hit.Collider, hit.Point);
    }

    private static Ray RayFrom(Transform? origin)
    {
        if (!origin.Alive())
            return new Ray(Vector3.Zero, Vector3.UnitZ);
        bool isFlatMarker = SceneSettings.IsFerrow2D() && origin.GameObject.Get<Marker>() is not null;
        return new Ray(origin.Position, isFlatMarker ? origin.Up : origin.Forward);
    }

    private bool Report(Component collider, Vector3 point)
    {
        _detectedObject?.SetValue(collider.GameObject);
        _detectedPosition?.SetValue(point);
        return true;
    }
}
