using System.Numerics;

namespace Ferrow;

/// <summary>
/// Applies root motion to an object; the root bone itself shows only its tilt. One with a character controller is stopped by what
/// is in its way and falls under gravity, so there the bone also shows the clips' ups and downs: hips that bob, or sink when the
/// figure sits down.
/// </summary>
internal sealed class RootMover(Transform transform)
{
    private Vector3 _fallVelocity;
    private string _path = "";
    private Transform? _bone;
    private (Vector3 Position, Quaternion Rotation)? _rest; // while the bone is posed

    /// <summary>Moves the object as the layer's clips moved the bone; the last call must have been undone.</summary>
    public void Apply(AnimatorLayer layer, string path, float seconds)
    {
        RootBone bone = Find(path);
        RootMotion motion = layer.GetRootMotion(bone);
        WalkerBody3D? walker = transform.GameObject.Get<WalkerBody3D>();
        if (walker is not { Enabled: true })
            walker = null;
        if (_bone is not null)
        {
            _rest = (bone.Rest, bone.RestRotation);
            _bone.LocalRotation = bone.Tilted(motion.Tilt);
            if (walker is not null)
            {
                _bone.LocalPosition += bone.FromFigure(new Vector3(0, motion.Rise, 0));
                motion = motion with { Step = motion.Step with { Y = 0 } };
            }
        }
        if (seconds <= 0)
            return;

        Vector3 step = transform.VectorToWorld(motion.Step);
        if (walker is not null)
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

    /// <summary>Puts the bone back to its rest pose.</summary>
    public void Undo()
    {
        if (_rest is { } rest && _bone is { IsDestroyed: false })
        {
            _bone.LocalPosition = rest.Position;
            _bone.LocalRotation = rest.Rotation;
        }
        _rest = null;
    }

    private RootBone Find(string path)
    {
        if (path != _path || _bone is { IsDestroyed: true })
            _bone = path == "" ? null : transform.Find(path);
        _path = path;
        return new RootBone(path, _bone, transform);
    }
}
