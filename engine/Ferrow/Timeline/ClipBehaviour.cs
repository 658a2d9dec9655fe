namespace Ferrow;

/// <summary>The custom code of a timeline clip.</summary>
public abstract class ClipBehaviour
{
    /// <summary>Called when the clip begins or resumes.</summary>
    public virtual void OnPlay() { }

    /// <summary>Once a frame until <see cref="OnPause"/>.</summary>
    public virtual void OnFrame(FerrowObject? binding) { }

    /// <summary>The clip has ended, or the timeline has stopped or left it.</summary>
    public virtual void OnPause() { }
}
