namespace Ferrow;

/// <summary>Welds its object's body to another body, or without one to the world, as they stand when the joint is made.</summary>
public class FixedJoint3D : Component
{
    /// <summary>The body that it is welded to; null for the world.</summary>
    public Body3D? Other { get; set; }

    /// <summary>A greater force breaks the joint, which is then destroyed.</summary>
    public float BreakForce { get; set; } = float.PositiveInfinity;

    /// <summary>Raised once, when a force above <see cref="BreakForce"/> has broken the joint.</summary>
    public event Action? Broken;

    internal void Break()
    {
        // Switched off at once: the destruction waits for the clean-up, and more steps may follow in this frame.
        Enabled = false;
        Broken.Raise(this);
        Destroy();
    }

    internal override void EngineEnable() => GameRun.Current.Physics3D.Joints.Join(this);

    internal override void EngineDisable() => GameRun.Current.Physics3D.Joints.Leave(this);
}
