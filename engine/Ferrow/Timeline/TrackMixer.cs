namespace Ferrow;

public abstract class TrackMixer
{
    public virtual void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding) { }
    public virtual void OnStop() { }
}
