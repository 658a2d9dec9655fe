using System.Numerics;

namespace Ferrow;

/// <summary>
/// The inverse kinematics of one animator: collects the goals that <see cref="Component.OnIk"/> sets, then turns the bones on
/// top of the animated pose, first for the look-at and then for the hands. Goals last for one pass.
/// </summary>
internal sealed class IkPass(Animator animator)
{
    /// <summary>Degrees. A point behind the figure must not twist its neck.</summary>
    private const float LargestYaw = 90;

    private readonly List<(Transform Bone, Quaternion Animated)> _turned = [];

    public LookGoal Look { get; set; }
    public LimbGoal LeftHand { get; set; }
    public LimbGoal RightHand { get; set; }

    /// <summary>Takes back the last pass. Without this, turns would pile up on bones that no clip writes.</summary>
    public void Undo()
    {
        for (int i = _turned.Count - 1; i >= 0; i--)
            _turned[i].Bone.LocalRotation = _turned[i].Animated;
        _turned.Clear();
    }

    public void Run(AnimatorRig rig, int layer)
    {
        AskForGoals(layer);
        TurnToLook(rig);
        Reach(rig.LeftHand, LeftHand);
        Reach(rig.RightHand, RightHand);
        Look = default;
        LeftHand = default;
        RightHand = default;
    }

    private void AskForGoals(int layer)
    {
        for (int i = 0; i < animator.GameObject.Components.Count; i++)
        {
            Component component = animator.GameObject.Components[i];
            if (!component.IsOn)
                continue;
            try
            {
                component.OnIk(layer);
            }
            catch (Exception exception)
            {
                Log.Error(exception, component);
            }
        }
    }

    /// <summary>Body, head and eyes each take their share of the turn that the ones before them have left.</summary>
    private void TurnToLook(AnimatorRig rig)
    {
        if (!(Look.Weight > 0) || !Look.Point.IsFinite())
            return;
        Quaternion facing = animator.Transform.Rotation;
        Vector3 from = (rig.Head.OrNull() ?? animator.Transform).Position;
        Vector3 sight = Vector3.Transform(Look.Point - from, Quaternion.Conjugate(facing));
        float yaw = float.RadiansToDegrees(MathF.Atan2(sight.X, sight.Z));
        float pitch = float.RadiansToDegrees(MathF.Atan2(-sight.Y, float.Hypot(sight.X, sight.Z)));
        Vector3 angles = new Vector3(pitch, Math.Clamp(yaw, -LargestYaw, LargestYaw), 0) * MathF.Min(Look.Weight, 1);

        float afterBody = rig.Body.Alive() ? Maths.Lerp(0, 1, Look.Body) : 0;
        float afterHead = rig.Head.Alive() ? Maths.Lerp(afterBody, 1, Look.Head) : afterBody;
        Turn(rig.Body, 0, afterBody);
        Turn(rig.Head, afterBody, afterHead);
        foreach (Transform eye in rig.Eyes)
            Turn(eye, afterHead, Maths.Lerp(afterHead, 1, Look.Eyes));

        void Turn(Transform? bone, float fromShare, float toShare)
        {
            if (!bone.Alive())
                return;
            Remember(bone);
            Quaternion done = facing * Maths.Rotation(angles * fromShare);
            bone.Rotation = facing * Maths.Rotation(angles * toShare) * Quaternion.Conjugate(done) * bone.Rotation;
        }
    }

    private void Reach(Transform? hand, LimbGoal goal)
    {
        if (!hand.Alive() || hand.Parent is not { Parent: { } upperArm } forearm)
            return;
        if (goal.PositionWeight > 0 && goal.Position.IsFinite())
        {
            Remember(upperArm);
            Remember(forearm);
            Vector3 target = Vector3.Lerp(hand.Position, goal.Position, MathF.Min(goal.PositionWeight, 1));
            TwoBoneIk.Solve(upperArm, forearm, hand, target, -animator.Transform.Forward);
        }
        if (goal.RotationWeight > 0 && goal.Rotation.LengthSquared() > 0)
        {
            Remember(hand);
            hand.Rotation = Maths.Slerp(hand.Rotation, goal.Rotation, goal.RotationWeight);
        }
    }

    private void Remember(Transform bone) => _turned.Add((bone, bone.LocalRotation));

    internal readonly record struct LookGoal(Vector3 Point, float Weight, float Body, float Head, float Eyes);

    internal readonly record struct LimbGoal(Vector3 Position, Quaternion Rotation, float PositionWeight, float RotationWeight);
}
