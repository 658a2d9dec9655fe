namespace Ferrow;

/// <summary>Base of the keyframes in content; derived classes add the values.</summary>
internal abstract class MotionKey
{
    public float Time;

    /// <summary>The interpolation from this key to the next.</summary>
    public KeyCurve Curve;

    /// <summary>
    /// Builds the curve of one property through the keys; null if no key sets it. If it ends, at the given length, on the value
    /// it began with, it is also smooth across the loop point.
    /// </summary>
    /// <exception cref="FormatException">The keys are not in order of time.</exception>
    public static Curve? Connect<TKey>(List<TKey> keys, Func<TKey, float?> number, float length)
        where TKey : MotionKey
    {
        List<Point> points = [];
        foreach (TKey key in keys)
        {
            if (number(key) is not { } value)
                continue;
            if (points.Count > 0 && key.Time < points[^1].Time)
                throw new FormatException($"the key at {key.Time} s comes too late: keys are in order of time");
            points.Add(new Point(key.Time, value, key.Curve));
        }
        if (points.Count == 0)
            return null;

        float[] slopes = FindSlopes(points, length);
        var curve = new Curve();
        float arrival = 0;
        for (int i = 0; i + 1 < points.Count; i++)
        {
            Point from = points[i];
            Point to = points[i + 1];
            float pace = Pace(from, to);
            (float start, float end) = from.Curve switch
            {
                KeyCurve.Smooth => (slopes[i], slopes[i + 1]),
                KeyCurve.In => (0, 2 * pace),
                KeyCurve.Out => (2 * pace, 0),
                KeyCurve.Linear => (pace, pace),
                _ => (0f, 0f),
            };
            curve.Keys.Add(new CurveKey(from.Time, from.Value, arrival, start));
            if (from.Curve == KeyCurve.Hold)
                curve.Keys.Add(new CurveKey(to.Time, from.Value));
            arrival = end;
        }
        curve.Keys.Add(new CurveKey(points[^1].Time, points[^1].Value, arrival));
        return curve;
    }

    /// <summary>
    /// The spline's tangent at each point: 0 where it reverses, else a mean biased to the slower side, so that the curve never
    /// overshoots a key.
    /// </summary>
    private static float[] FindSlopes(List<Point> points, float length)
    {
        var slopes = new float[points.Count];
        for (int i = 1; i + 1 < points.Count; i++)
            slopes[i] = Slope(points[i - 1], points[i], points[i + 1]);

        Point first = points[0];
        Point last = points[^1];
        bool isRound = points.Count > 2 && first.Time == 0 && last.Time == length && first.Value == last.Value;
        if (isRound)
            slopes[0] = slopes[^1] = Slope(points[^2] with { Time = points[^2].Time - length }, first, points[1]);
        return slopes;
    }

    private static float Slope(Point before, Point at, Point after)
    {
        float arriving = before.Curve == KeyCurve.Hold ? 0 : Pace(before, at),
            leaving = Pace(at, after);
        return arriving * leaving <= 0 ? 0 : 2 / (1 / arriving + 1 / leaving);
    }

    private static float Pace(Point from, Point to) => to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;

    private readonly record struct Point(float Time, float Value, KeyCurve Curve);
}
