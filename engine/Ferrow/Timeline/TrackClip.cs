namespace Ferrow;

/// <summary>A stretch of a track, in seconds.</summary>
public class TrackClip
{
    /// <summary>On the engine's own tracks: what it plays.</summary>
    public string Name = "";

    /// <summary>Seconds from the start of the timeline.</summary>
    public double Start;

    /// <summary>Its length in seconds.</summary>
    public double Duration;

    /// <summary>The fade-in time in seconds.</summary>
    public double EaseIn;

    /// <summary>The fade-out time in seconds.</summary>
    public double EaseOut;

    internal double End => Start + Duration;

    /// <summary>Makes the clip's behaviour when playing begins; null for a clip that needs none.</summary>
    public virtual ClipBehaviour? Create(Director director) => null;

    /// <summary>Its blend weight, 0 to 1, at a time relative to its start.</summary>
    internal float WeightAt(double time)
    {
        double share = 1;
        if (EaseIn > 0)
            share = Math.Min(share, time / EaseIn);
        if (EaseOut > 0)
            share = Math.Min(share, (Duration - time) / EaseOut);
        return Maths.SmoothStep((float)Math.Max(0, share));
    }
}
