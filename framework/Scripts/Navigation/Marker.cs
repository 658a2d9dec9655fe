namespace TLW;

/// <summary>A place in a scene, with the direction to face there.</summary>
public class Marker : Component
{
    public Vector3 Position { get => Transform.Position; set => Transform.Position = value; }

    /// <summary>In degrees, clockwise seen from above.</summary>
    public float ForwardAngle => SceneSettings.IsFerrow2D() ? -Transform.Angles.Z : Transform.Angles.Y;
}
