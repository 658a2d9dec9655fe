using System.Numerics;

namespace Ferrow;

/// <summary>Root motion: how far clips carry a figure in a span of time, in the figure's own space at the span's start.</summary>
/// <param name="Yaw">Degrees about the vertical.</param>
/// <param name="Rise">How high above its rest position the root bone is at the span's end.</param>
/// <param name="Tilt">How the root bone is then turned from its rest, apart from the yaw: hips that sway, or a fall.</param>
internal readonly record struct RootMotion(Vector3 Step, float Yaw, float Rise, Quaternion Tilt)
{
    /// <summary>Bounds the work when a frame covers a huge number of loops.</summary>
    private const int MostRounds = 100;

    public static readonly RootMotion None = new(default, 0, 0, Quaternion.Identity);

    public static RootMotion Lerp(RootMotion from, RootMotion to, float share) =>
        new(
            Vector3.Lerp(from.Step, to.Step, share),
            Maths.Lerp(from.Yaw, to.Yaw, share),
            Maths.Lerp(from.Rise, to.Rise, share),
            Quaternion.Slerp(from.Tilt, to.Tilt, share)
        );

    /// <summary>Whether root motion takes this property of the root bone over.</summary>
    public static bool Includes(ClipProperty property) =>
        property
            is ClipProperty.X
                or ClipProperty.Y
                or ClipProperty.Z
                or (>= ClipProperty.RotationX and <= ClipProperty.RotationW);

    /// <summary>The motion of a clip's bone between two times, given in shares of the clip's length.</summary>
    public static RootMotion Of(Clip clip, in RootBone bone, double from, double to, bool isLooping)
    {
        if (!isLooping)
            return PoseAt(clip, bone, Math.Min(to, 1)).Then(Within(clip, bone, Math.Min(from, 1), Math.Min(to, 1)));

        RootMotion motion = PoseAt(clip, bone, to - Math.Floor(to));
        double first = Math.Floor(from);
        for (int i = 0; first + i < to && i < MostRounds; i++)
            motion = motion.Then(Within(clip, bone, Math.Max(from - first - i, 0), Math.Min(to - first - i, 1)));
        return motion;
    }

    private RootMotion Then((Vector3 Step, float Yaw) next) =>
        this with
        {
            Step = Step + Turned(next.Step, Yaw),
            Yaw = Yaw + next.Yaw,
        };

    private static (Vector3 Step, float Yaw) Within(Clip clip, in RootBone bone, double from, double to)
    {
        Quaternion fromStart = Quaternion.Conjugate(Sample(clip, bone, 0).Rotation);
        (Vector3 startPosition, Quaternion startRotation) = Sample(clip, bone, from);
        (Vector3 endPosition, Quaternion endRotation) = Sample(clip, bone, to);
        float startYaw = YawOf(startRotation * fromStart);
        float turn = MathF.IEEERemainder(YawOf(endRotation * fromStart) - startYaw, 360);
        return (Turned(endPosition - startPosition, -startYaw), turn);
    }

    /// <summary>What the bone itself shows at a time: no motion yet, but its rise and tilt.</summary>
    private static RootMotion PoseAt(Clip clip, in RootBone bone, double share)
    {
        (Vector3 position, Quaternion rotation) = Sample(clip, bone, share);
        float yaw = YawOf(rotation * Quaternion.Conjugate(Sample(clip, bone, 0).Rotation));
        Quaternion tilt = Maths.Turn(-yaw, Vector3.UnitY) * rotation * Quaternion.Conjugate(bone.ToFigure(bone.RestRotation));
        return None with { Rise = (position - bone.ToFigure(bone.Rest)).Y, Tilt = tilt };
    }

    /// <summary>The bone's position and rotation at a share of the clip's length, in the figure's space.</summary>
    private static (Vector3 Position, Quaternion Rotation) Sample(Clip clip, in RootBone bone, double share)
    {
        Vector3 position = bone.Rest;
        Quaternion rotation = bone.RestRotation;
        foreach (ClipChannel channel in clip.Channels)
        {
            if (!Includes(channel.Property) || channel.Path != bone.Path)
                continue;
            float value = channel.Curve.At((float)(share * clip.Length));
            if (channel.Property >= ClipProperty.RotationX)
                rotation[channel.Property - ClipProperty.RotationX] = value;
            else
                position[channel.Property - ClipProperty.X] = value;
        }
        return (bone.ToFigure(position), bone.ToFigure(Quaternion.Normalize(rotation)));
    }

    /// <summary>The rotation's twist about the vertical, which stays steady when a figure falls over.</summary>
    private static float YawOf(Quaternion rotation) => float.RadiansToDegrees(2 * MathF.Atan2(rotation.Y, rotation.W));

    private static Vector3 Turned(Vector3 step, float yaw) => Vector3.Transform(step, Maths.Turn(yaw, Vector3.UnitY));
}
