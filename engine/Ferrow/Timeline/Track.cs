namespace Ferrow;

/// <summary>
/// A timeline track: clips, consecutive or overlapping, that act on one bound object. A track type acts through its mixer, which
/// sees all clips at once, or through its clips' behaviours.
/// </summary>
public abstract class Track : FerrowObject
{
    /// <summary>Its clips, in file order.</summary>
    public List<TrackClip> Clips = [];

    /// <summary>Whether it also affects its target when the director is scrubbed instead of played.</summary>
    internal virtual bool SupportsScrubbing => false;

    /// <summary>Makes the track's mixer when playing begins; null for a track that needs none.</summary>
    public virtual TrackMixer? CreateMixer(Director director) => null;
}
