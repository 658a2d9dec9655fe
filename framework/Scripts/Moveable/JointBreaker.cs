namespace TLW;

/// <summary>When its object's fixed joint breaks, releases the pick-up on the joint's other body and destroys its own object.</summary>
public class JointBreaker : Component
{
    public override void OnWake() => GameObject.Get<FixedJoint3D>()?.Broken += OnJointBreak;

    private void OnJointBreak()
    {
        GameObject.Get<FixedJoint3D>()?.Other.OrNull()?.GameObject.Get<Moveable_PickUp>()?.UnsetFixedJoint();
        GameObject.Destroy();
    }
}
