namespace Ferrow;

public abstract class ClipBehaviour
{
    public virtual void OnPlay() { }
    public virtual void OnFrame(FerrowObject? binding) { }
    public virtual void OnPause() { }
}
