namespace Ferrow;

/// <summary>
/// Animates an object with clips, named by their asset paths. A clip's changes remain after it ends. Its animation events are not
/// sent; only an animator sends those.
/// </summary>
public sealed class AnimationTrack : Track
{
    internal override bool SupportsScrubbing => true;

    public override TrackMixer? CreateMixer(Director director) => new AnimationMixer(this);
}
