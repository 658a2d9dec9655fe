using System.Collections;

namespace Ferrow;

/// <summary>
/// A behaviour attached to a scene object. Its lifecycle: <see cref="OnWake"/> once, when its object is first active in a scene;
/// <see cref="OnEnable"/> and <see cref="OnDisable"/> whenever it is enabled or disabled, directly or through its object;
/// <see cref="OnReady"/> once, before the first of the per-frame callbacks <see cref="OnStep"/>, <see cref="OnUpdate"/>,
/// <see cref="OnLate"/> and <see cref="OnGui"/>; <see cref="OnDestroy"/> at the end.
/// </summary>
public abstract class Component : FerrowObject
{
    private bool _isEnabled = true;
    private bool _isAwake;
    private bool _isLeaving;
    private bool _isReenableRequested;

    /// <summary>The object this component belongs to.</summary>
    public GameObject GameObject { get; internal set; } = null!;

    /// <summary>The transform of its object.</summary>
    public Transform Transform => GameObject.Transform;
    public override string Name
    {
        get => GameObject?.Name ?? "";
        set => GameObject.Name = value;
    }

    /// <summary>The component's own enabled flag, regardless of whether its object is active.</summary>
    public bool Enabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value)
                return;
            _isEnabled = value;
            EnginePresenceChanged();
            if (!value)
                SwitchOff();
            else if (_isAwake)
                SwitchOnIfActive();
        }
    }

    /// <summary>True when it is enabled and its object is active in a scene.</summary>
    public bool IsActiveAndEnabled => _isEnabled && !IsDestroyed && GameObject.IsActiveInScene;

    /// <summary>Between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    internal bool IsOn { get; private set; }
    internal bool IsReady { get; private set; }
    internal ComponentTraits Traits { get; }

    /// <summary>Order of creation; reassigned when the object enters a scene, parents before children.</summary>
    internal long Sequence { get; set; }

    /// <summary>
    /// The number of running coroutines and delayed calls, so that most components can be stopped without a search.
    /// </summary>
    internal int PendingWork { get; set; }

    protected Component() => Traits = ComponentTraits.Of(GetType());

    /// <summary>Initialisation: once, when the object is first active in a scene, even if this component is disabled.</summary>
    public virtual void OnWake() { }

    /// <summary>The component became enabled on an active object: the place to subscribe to events.</summary>
    public virtual void OnEnable() { }

    /// <summary>Once, before the first per-frame callback, when everything loaded with this component has woken.</summary>
    public virtual void OnReady() { }

    /// <summary>The fixed timestep: zero or more times a frame, before the bodies move.</summary>
    public virtual void OnStep() { }

    /// <summary>Once a frame, after input and physics, before coroutines and animation.</summary>
    public virtual void OnUpdate() { }

    /// <summary>The late update: once a frame, after animation and before drawing.</summary>
    public virtual void OnLate() { }

    /// <summary>Once a frame, to draw with the immediate-mode <see cref="Gui"/> over all canvases.</summary>
    public virtual void OnGui() { }

    /// <summary>The component or its object was switched off, or is about to be destroyed: the place to unsubscribe.</summary>
    public virtual void OnDisable() { }

    /// <summary>The last callback of a component that has woken; its object can still be read.</summary>
    public virtual void OnDestroy() { }

    /// <summary>The window gained or lost the input focus.</summary>
    public virtual void OnFocus(bool hasFocus) { }

    /// <summary>Frames stop or resume with the focus; not called with <see cref="App.RunsInBackground"/>.</summary>
    public virtual void OnPause(bool isPaused) { }

    /// <summary>The run is ending; nothing has been disabled or destroyed yet.</summary>
    public virtual void OnQuit() { }

    /// <summary>A collider of this object, or of a body above it, touches another one.</summary>
    public virtual void OnContact(in Contact contact) { }

    /// <summary>
    /// The inverse kinematics (IK) pass of this object's animator, if it has a rig: once a frame, after the pose of the last
    /// layer is written. The place to call <see cref="Animator.LookAt"/> and <see cref="Animator.Reach"/>.
    /// </summary>
    public virtual void OnIk(int layer) { }

    /// <summary>A timeline played by this object's director has reached a marker.</summary>
    public virtual void OnMarker(Director director, TimelineMarker marker) { }

    /// <summary>Starts a coroutine: it runs at once up to its first yield, and resumes in later frames.</summary>
    public Routine StartRoutine(IEnumerator steps) => GameRun.Current.Routines.Start(this, steps);

    /// <summary>Stops all coroutines of this component.</summary>
    public void StopRoutines() => GameRun.Current.Routines.StopAll(this);

    /// <summary>Calls the action once after a delay in seconds, even while the object is inactive.</summary>
    public void CallLater(float seconds, Action call, bool realTime = false) =>
        GameRun.Current.Calls.Add(this, seconds, call, realTime);

    /// <summary>Cancels the delayed calls of one action, or all of them.</summary>
    public void CancelCalls(Action? call = null) => GameRun.Current.Calls.Cancel(this, call);

    /// <summary>True for interface components, whose objects need a <see cref="RectTransform"/>.</summary>
    internal virtual bool NeedsRectangle => false;

    // Separate hooks for the engine's components, so that a derived class never has to call its base.
    internal virtual void EngineEnterScene() { }

    /// <summary>Called when it is added, removed, enabled or disabled, even on an inactive object.</summary>
    internal virtual void EnginePresenceChanged() { }

    internal virtual void EngineEnable() { }

    internal virtual void EngineDisable() { }

    internal void WakeAndEnable()
    {
        if (IsDestroyed || !GameObject.IsActiveInScene)
            return;
        if (!_isAwake)
        {
            _isAwake = true;
            Run(Callback.Wake);
        }
        if (_isEnabled)
            SwitchOnIfActive();
    }

    internal void SwitchOff()
    {
        if (!IsOn)
            return;
        IsOn = false;
        _isLeaving = true;
        Run(Callback.Disable);
        GameRun.Current.World.Leave(this);
        EngineDisable();
        _isLeaving = false;
        if (!_isReenableRequested)
            return;
        _isReenableRequested = false;
        SwitchOnIfActive();
    }

    internal void MakeReady()
    {
        IsReady = true;
        Run(Callback.Ready);
    }

    internal override void Dismantle()
    {
        TakeDown();
        GameObject.Remove(this);
        EnginePresenceChanged();
        MarkDestroyed();
    }

    /// <summary>Runs the final callbacks, during which the component is still readable and counts as alive.</summary>
    internal void TakeDown()
    {
        SwitchOff();
        GameRun.Current.Routines.StopAll(this);
        GameRun.Current.Calls.Cancel(this, null);
        if (!_isAwake)
            return;
        _isAwake = false;
        Run(Callback.Destroy);
    }

    internal void MarkDestroyed() => base.Dismantle();

    /// <summary>Runs a callback; an exception aborts only that call.</summary>
    internal void Run(Callback callback)
    {
        if (!Traits.Overrides(callback))
            return;
        try
        {
            switch (callback)
            {
                case Callback.Wake:
                    OnWake();
                    break;
                case Callback.Enable:
                    OnEnable();
                    break;
                case Callback.Ready:
                    OnReady();
                    break;
                case Callback.Step:
                    OnStep();
                    break;
                case Callback.Update:
                    OnUpdate();
                    break;
                case Callback.Late:
                    OnLate();
                    break;
                case Callback.Gui:
                    GameRun.Current.Painter.Gui.BeginComponent();
                    OnGui();
                    break;
                case Callback.Disable:
                    OnDisable();
                    break;
                case Callback.Destroy:
                    OnDestroy();
                    break;
                case Callback.Quit:
                    OnQuit();
                    break;
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }

    private void SwitchOnIfActive()
    {
        if (IsOn || IsDestroyed || !GameObject.IsActiveInScene)
            return;
        _isReenableRequested = _isLeaving; // re-enabled from its own OnDisable: applied once that call has returned
        if (_isLeaving)
            return;
        IsOn = true;
        GameRun.Current.World.Join(this);
        EngineEnable();
        Run(Callback.Enable);
    }
}
