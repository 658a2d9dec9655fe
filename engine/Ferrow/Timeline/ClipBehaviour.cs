namespace Ferrow;

/// <summary>What a clip does while its time has come.</summary>
public abstract class ClipBehaviour
{
    /// <summary>The clip begins, or goes on after a pause.</summary>
    public virtual void OnPlay() { }

    /// <summary>Once a frame until <see cref="OnPause"/>.</summary>
    public virtual void OnFrame(FerrowObject? binding) { }

    /// <summary>The clip has ended, or the timeline has stopped or left it.</summary>
    public virtual void OnPause() { }
}
