namespace Ferrow;

/// <summary>Makes one thing of all clips of a track.</summary>
public abstract class TrackMixer
{
    /// <summary>Once a frame while the timeline plays, with every clip of the track.</summary>
    public virtual void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding) { }

    /// <summary>The timeline no longer plays: what was taken over is to be given back.</summary>
    public virtual void OnStop() { }
}
