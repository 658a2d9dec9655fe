namespace TLW;

/// <summary>Interpolation and easing.</summary>
public static partial class TaleGame
{
    /// <summary>The eased progress of a timed move at the current game time. It continues past 1 once the time is over.</summary>
    public static float Interpolate(float startT, float deltaT, MoveMethod moveMethod, Curve? timeCurve = null) =>
        Interpolate((Time.Now - startT) / deltaT, moveMethod, timeCurve);

    /// <summary>Applies the move method's easing to a linear progress.</summary>
    public static float Interpolate(float weight, MoveMethod moveMethod, Curve? timeCurve = null) =>
        moveMethod switch
        {
            MoveMethod.Smooth or MoveMethod.Curved => (1 - MathF.Cos(MathF.PI * weight)) / 2,
            MoveMethod.EaseIn => 1 - MathF.Cos(weight * MathF.PI / 2),
            MoveMethod.EaseOut => MathF.Sin(weight * MathF.PI / 2),
            MoveMethod.CustomCurve => EvaluateCurve(timeCurve, weight),
            _ => weight,
        };

    /// <summary>Unclamped linear interpolation: values of t outside 0 to 1 extrapolate.</summary>
    public static float Lerp(float from, float to, float t) => from + (to - from) * t;

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * t;

    /// <summary>Spherical interpolation: direction and length change evenly.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        float radians = float.DegreesToRadians(Maths.Angle(from, to));
        return Maths.TurnTowards(from, to, radians * t, MathF.Abs(to.Length() - from.Length()) * t);
    }

    public static Quaternion Lerp(Quaternion from, Quaternion to, float t)
    {
        if (t is >= 0 and <= 1)
            return Maths.Lerp(from, to, t);

        Vector3 start = Maths.Angles(from),
            end = Maths.Angles(to);
        return Maths.Rotation(
            new Vector3(LerpAngle(start.X, end.X, t), LerpAngle(start.Y, end.Y, t), LerpAngle(start.Z, end.Z, t))
        );
    }

    /// <summary>Unclamped interpolation of an angle along the shorter arc.</summary>
    private static float LerpAngle(float from, float to, float t)
    {
        if (from - to < -180)
            to -= 360;
        else if (from - to > 180)
            to += 360;
        return Lerp(from, to, t);
    }

    /// <summary>A curve may span any time: its first key is the start of the move, its last one the end.</summary>
    private static float EvaluateCurve(Curve? curve, float weight)
    {
        if (curve is not { Keys.Count: > 0 })
            return 1;
        float first = curve.Keys[0].Time,
            last = curve.Keys[^1].Time;
        return curve.At(Lerp(first, last, weight));
    }
}
