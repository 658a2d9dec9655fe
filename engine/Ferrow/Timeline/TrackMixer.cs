namespace Ferrow;

/// <summary>Blends all clips of a track into one result.</summary>
public abstract class TrackMixer
{
    /// <summary>Once a frame while the timeline plays, with every clip of the track.</summary>
    public virtual void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding) { }

    /// <summary>Called when the timeline stops, to restore whatever the mixer took over.</summary>
    public virtual void OnStop() { }
}
