namespace Ferrow;

/// <summary>A stretch of a track, in seconds.</summary>
public class TrackClip
{
    /// <summary>On the engine's own tracks: what it plays.</summary>
    public string Name = "";
    public double Start;
    public double Duration;

    /// <summary>How long it takes to come into full force.</summary>
    public double EaseIn;

    /// <summary>How long before its end it begins to lose it.</summary>
    public double EaseOut;

    internal double End => Start + Duration;

    public virtual ClipBehaviour? Create(Director director) => null;

    /// <summary>Its force at a time of its own that lies within it, 0 to 1.</summary>
    internal float WeightAt(double time)
    {
        double share = 1;
        if (EaseIn > 0)
            share = Math.Min(share, time / EaseIn);
        if (EaseOut > 0)
            share = Math.Min(share, (Duration - time) / EaseOut);
        return Maths.Soften((float)Math.Max(0, share));
    }
}
