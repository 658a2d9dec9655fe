namespace Ferrow;

/// <summary>
/// Clips that do something to one thing, one after the other or overlapping. A kind of track says what by its mixer, which
/// sees all clips at once, or by its clips' own behaviours.
/// </summary>
public abstract class Track : FerrowObject
{
    public List<TrackClip> Clips = [];

    /// <summary>Moves its target also when the director only shows a moment and does not play.</summary>
    internal virtual bool ShowsMoments => false;

    public virtual TrackMixer? CreateMixer(Director director) => null;
}
