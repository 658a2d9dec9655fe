namespace Ferrow;

/// <summary>
/// Moves an object by clips, which are called by their paths. What a clip has changed stays so after it. The messages of a
/// clip are an animator's business and are not sent.
/// </summary>
public sealed class AnimationTrack : Track
{
    internal override bool ShowsMoments => true;

    public override TrackMixer? CreateMixer(Director director) => new AnimationMixer(this);
}
