using System.Numerics;

namespace Ferrow;

/// <summary>Analytic two-bone inverse kinematics, by the law of cosines.</summary>
internal static class TwoBoneIk
{
    /// <summary>An elbow nearer to the shoulder-hand line than this share of the upper arm counts as straight.</summary>
    private const float Straight = 0.01f;

    /// <summary>Turns the two bones so that the hand is on the target, or points at a target that is out of reach.</summary>
    /// <param name="bendHint">Where the elbow of a straight arm goes. A bent arm keeps the side it is bent to.</param>
    public static void Solve(Transform upperArm, Transform forearm, Transform hand, Vector3 target, Vector3 bendHint)
    {
        Vector3 shoulder = upperArm.Position;
        Vector3 toElbow = forearm.Position - shoulder;
        Vector3 toTarget = Maths.Direction(target - shoulder);
        float upper = toElbow.Length();
        float lower = Vector3.Distance(forearm.Position, hand.Position);
        if (toTarget == Vector3.Zero || upper * lower == 0)
            return;

        Vector3 toHand = Maths.Direction(hand.Position - shoulder);
        Vector3 bend = Across(toElbow, toHand);
        if (bend.Length() < Straight * upper)
            bend = Across(bendHint, toHand);
        if (bend.Length() < Straight * upper)
            bend = Across(-Vector3.UnitY, toHand);
        bend = Maths.Direction(Vector3.Transform(bend, Between(toHand, toTarget)));

        float distance = Math.Clamp(Vector3.Distance(shoulder, target), MathF.Abs(upper - lower), upper + lower);
        float along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        float aside = MathF.Sqrt(MathF.Max(upper * upper - along * along, 0));
        upperArm.Rotation = Between(toElbow, toTarget * along + bend * aside) * upperArm.Rotation;

        Vector3 elbow = forearm.Position;
        forearm.Rotation = Between(hand.Position - elbow, shoulder + toTarget * distance - elbow) * forearm.Rotation;
    }

    /// <summary>The part of a vector that is at right angles to a unit axis.</summary>
    private static Vector3 Across(Vector3 vector, Vector3 axis) => vector - axis * Vector3.Dot(vector, axis);

    /// <summary>The shortest rotation from one direction to another.</summary>
    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Maths.Direction(from);
        to = Maths.Direction(to);
        var halfway = new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to));
        if (halfway.LengthSquared() > 1e-10f)
            return Quaternion.Normalize(halfway);

        // Opposite directions: any axis across them serves.
        return new Quaternion(Maths.Direction(Across(MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY, from)), 0);
    }
}
