namespace Ferrow;

public abstract class Track : FerrowObject
{
    public List<TrackClip> Clips = new();
    public virtual TrackMixer? CreateMixer(Director director) => throw null!;
}
