namespace Ferrow;

/// <summary>An animation curve: a spline through keyframes.</summary>
public sealed class Curve
{
    /// <summary>In order of time.</summary>
    public List<CurveKey> Keys { get; } = [];

    /// <summary>From 0 to 1 in one second, at constant speed.</summary>
    public static Curve Linear() => new() { Keys = { new(0, 0, 1, 1), new(1, 1, 1, 1) } };

    /// <summary>From 0 to 1 in one second, easing in and out.</summary>
    public static Curve Ease() => new() { Keys = { new(0, 0), new(1, 1) } };

    /// <summary>Evaluates the curve. Outside the keys it holds the first or last value; without keys it is 0.</summary>
    public float At(float time)
    {
        if (Keys.Count == 0)
            return 0;
        if (time <= Keys[0].Time)
            return Keys[0].Value;
        for (int i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time)
                return Between(Keys[i - 1], Keys[i], time);
        return Keys[^1].Value;
    }

    private static float Between(CurveKey a, CurveKey b, float time)
    {
        float span = b.Time - a.Time;
        float t = (time - a.Time) / span,
            t2 = t * t,
            t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value
            + (t3 - 2 * t2 + t) * span * a.Out
            + (3 * t2 - 2 * t3) * b.Value
            + (t3 - t2) * span * b.In;
    }
}
