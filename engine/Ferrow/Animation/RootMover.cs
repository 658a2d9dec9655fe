using System.Numerics;

namespace Ferrow;

/// <summary>
/// Applies root motion to an object. One with a character controller is stopped by what is in its way, and falls under gravity
/// unless the clips move it vertically themselves.
/// </summary>
internal sealed class RootMover(Transform transform)
{
    private Vector3 _fallVelocity;

    public void Apply(RootMotion motion, float seconds)
    {
        if (seconds <= 0)
            return;
        Vector3 step = transform.VectorToWorld(motion.Step);
        if (transform.GameObject.Get<WalkerBody3D>() is { Enabled: true } walker)
        {
            bool isFalling = !walker.IsGrounded && motion.Step.Y == 0;
            _fallVelocity = isFalling ? _fallVelocity + Physics3D.Gravity * seconds : Vector3.Zero;
            walker.Move(step + _fallVelocity * seconds);
        }
        else if (step != Vector3.Zero)
            transform.Position += step;

        if (motion.Yaw != 0)
            transform.Rotation *= Maths.Turn(motion.Yaw, Vector3.UnitY);
    }
}
