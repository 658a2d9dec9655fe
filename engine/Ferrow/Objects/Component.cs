using System.Collections;

namespace Ferrow;

public abstract partial class Component : FerrowObject
{
    public GameObject GameObject { get => throw null!; }
    public Transform Transform { get => throw null!; }
    public bool Enabled { get => throw null!; set => throw null!; }
    public bool IsActiveAndEnabled { get => throw null!; }
    public virtual void OnWake() { }
    public virtual void OnEnable() { }
    public virtual void OnReady() { }
    public virtual void OnStep() { }
    public virtual void OnUpdate() { }
    public virtual void OnLate() { }
    public virtual void OnGui() { }
    public virtual void OnDisable() { }
    public virtual void OnDestroy() { }
    public virtual void OnFocus(bool hasFocus) { }
    public virtual void OnPause(bool isPaused) { }
    public virtual void OnQuit() { }
    public Routine StartRoutine(IEnumerator steps) => throw null!;
    public void StopRoutines() => throw null!;
    public void CallLater(float seconds, Action call, bool realTime = false) => throw null!;
    public void CancelCalls(Action? call = null) => throw null!;
    public virtual void OnContact(in Contact contact) { }
    public virtual void OnMarker(Director director, TimelineMarker marker) { }
}
