namespace Ferrow;

/// <summary>Plays animations of a skeleton by their names.</summary>
public sealed class SkeletonTrack : Track
{
    internal override bool SupportsScrubbing => true;

    public override TrackMixer? CreateMixer(Director director) => new SkeletonMixer(this, director);
}
