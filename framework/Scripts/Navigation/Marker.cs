namespace TLW;

/// <summary>A position in a scene, with a direction to face. It is hidden during play.</summary>
public class Marker : Component
{
    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    /// <summary>
    /// In degrees, clockwise seen from above. In a 2D scene the marker is an arrow on screen: unrotated it points up, away from
    /// the viewer.
    /// </summary>
    public float ForwardAngle => SceneSettings.IsFerrow2D() ? -Transform.Angles.Z : Transform.Angles.Y;

    public Quaternion Rotation => SceneSettings.IsFerrow2D() ? Maths.Turn(ForwardAngle, Vector3.UnitY) : Transform.Rotation;
    public Vector3 ForwardDirection => Vector3.Transform(Vector3.UnitZ, Rotation);

    public override void OnWake()
    {
        if (GameObject.Get<Renderer>() is { } renderer)
            renderer.Enabled = false;
    }
}
