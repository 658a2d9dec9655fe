namespace Ferrow;

/// <summary>Welds its object's body to another body, or without one to the world, as they stand when the joint is made.</summary>
public class FixedJoint3D : Component
{
    public Body3D? Other { get; set; }

    /// <summary>A greater force breaks the joint, which is then destroyed.</summary>
    public float BreakForce { get; set; } = float.PositiveInfinity;

    public event Action? Broken;

    internal void Break()
    {
        Broken?.Invoke();
        Destroy();
    }

    internal override void EngineEnable() => GameRun.Current.Physics3D.Joints.Join(this);

    internal override void EngineDisable() => GameRun.Current.Physics3D.Joints.Leave(this);
}
