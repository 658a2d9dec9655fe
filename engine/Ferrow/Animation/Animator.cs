using System.Numerics;
using System.Text;

namespace Ferrow;

/// <summary>
/// An animation state machine for an object and its children, with states played by name: <c>Play("walk_L")</c>. Requests are
/// applied after the frame's updates and coroutines, and the last one for a layer wins, so it is safe to repeat a request every
/// frame.
/// </summary>
public class Animator : Component
{
    private AnimatorController? _controller;
    private AnimatorLayer[] _layers = [];
    private AnimatorParameter[] _parameters = [];
    private AnimatorPose? _pose;
    private IkPass? _ik;
    private RootMover? _rootMover;

    /// <summary>
    /// The state machine's definition. Setting another controller restarts the animator with that one's parameters.
    /// </summary>
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value)
                return;
            _ik?.Undo();
            _rootMover?.Undo();
            _pose?.Release();
            _pose = null;
            _controller = value;
            _parameters = value is null ? [] : [.. value.Parameters.Select(static it => it.Copy())];
            _layers = value is null ? [] : [.. value.Layers.Select((layer, index) => new AnimatorLayer(this, index, layer))];
        }
    }

    /// <summary>Multiplies the speed of all states.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Uses unscaled time, and so keeps playing while the game is paused.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>
    /// Root motion: the steps and turns that the base layer's clips give to <see cref="RootBone"/> move the animator's object on
    /// from where it stands, in the direction it faces. Without it, clips never change that object's position.
    /// </summary>
    public bool MovesRoot { get; set; }

    /// <summary>The path of the bone that carries the root motion in the clips; empty for the animator's own object.</summary>
    public string RootBone { get; set; } = "";

    /// <summary>The bones for <see cref="LookAt"/> and <see cref="Reach"/>. Without a rig there is no IK pass.</summary>
    public AnimatorRig? Rig { get; set; }

    /// <summary>This animator's own copies of the controller's parameters.</summary>
    public IReadOnlyList<AnimatorParameter> Parameters => _parameters;

    /// <summary>0 without a controller.</summary>
    public int LayerCount => _layers.Length;

    private IkPass Ik => _ik ??= new IkPass(this);

    /// <summary>A stable hash of a state name, safe to store in saved games: FNV-1a of its UTF-8 bytes.</summary>
    public static int Hash(string state)
    {
        Span<byte> bytes = state.Length <= 100 ? stackalloc byte[300] : new byte[state.Length * 3];
        uint hash = 2166136261;
        foreach (byte part in bytes[..Encoding.UTF8.GetBytes(state, bytes)])
            hash = (hash ^ part) * 16777619;
        return (int)hash;
    }

    /// <summary>Requests a state. If it is already the current one, it keeps playing.</summary>
    public void Play(string state, int layer = 0)
    {
        if (FindState(state, layer) is { } found)
            _layers[layer].Keep(found);
    }

    /// <summary>Enters a state at this normalised time, even if it is the current one.</summary>
    public void Play(string state, int layer, float time)
    {
        if (FindState(state, layer) is { } found)
            _layers[layer].Enter(found, time, blend: 0);
    }

    /// <summary>Enters the state with this name hash at a normalised time.</summary>
    public void Play(int hash, int layer, float time)
    {
        ControllerState? found = LayerAt(layer)?.Definition.Find(hash);
        if (found is not null)
            _layers[layer].Enter(found, time, blend: 0);
        else
            Log.Warning($"{Name}: no state on layer {layer} has the number {hash}.", this);
    }

    /// <summary>Cross-fades to a state over a fraction of the old state's length.</summary>
    public void Blend(string state, float share, int layer = 0, float time = 0)
    {
        if (FindState(state, layer) is { } found)
            _layers[layer].Enter(found, time, share);
    }

    /// <summary>Advances manually. With 0 it applies pending requests and shows the result at once.</summary>
    public void Advance(float seconds) => Move(seconds, sendsEvents: seconds > 0);

    /// <summary>Whether the layer has a state of this name.</summary>
    public bool Has(string state, int layer = 0) => LayerAt(layer)?.Definition.Find(state) is not null;

    /// <summary>A layer's current state; a nameless one if the layer does not exist.</summary>
    public AnimatorState Current(int layer = 0) => LayerAt(layer)?.Current ?? new AnimatorState("", 0, 0, 0, false);

    /// <summary>The state that is being blended in, if any.</summary>
    public AnimatorState? Next(int layer = 0) => LayerAt(layer)?.Next;

    /// <summary>The parameter of this name, or null.</summary>
    public AnimatorParameter? Find(string parameter)
    {
        foreach (AnimatorParameter it in _parameters)
            if (it.Name == parameter)
                return it;
        return null;
    }

    /// <summary>A layer's blend weight over the layers below it, 0 to 1.</summary>
    public float GetWeight(int layer) => LayerAt(layer)?.Weight ?? 0;

    /// <summary>Sets a layer's blend weight, 0 to 1; a layer that does not exist is ignored.</summary>
    public void SetWeight(int layer, float weight)
    {
        if (LayerAt(layer) is { } it)
            it.Weight = Math.Clamp(weight, 0, 1);
    }

    /// <summary>Look-at IK for the next IK pass only; call it from <see cref="Component.OnIk"/>. All shares are 0 to 1.</summary>
    /// <param name="weight">The share of the whole turn towards the point.</param>
    /// <param name="body">The share of that turn that the upper body makes.</param>
    /// <param name="head">The share of the rest that the head makes.</param>
    /// <param name="eyes">The share of what is then left that the eyes make.</param>
    public void LookAt(Vector3 point, float weight, float body, float head, float eyes) =>
        Ik.Look = new IkPass.LookGoal(point, weight, body, head, eyes);

    /// <summary>Limb IK for the next IK pass only: bends the arm so that the hand bone takes this world position and rotation.</summary>
    public void Reach(Limb limb, Vector3 position, Quaternion rotation, float positionWeight, float rotationWeight)
    {
        var goal = new IkPass.LimbGoal(position, rotation, positionWeight, rotationWeight);
        if (limb == Limb.LeftHand)
            Ik.LeftHand = goal;
        else
            Ik.RightHand = goal;
    }

    internal override void EngineEnable() => GameRun.Current.Animation.Animators.Join(this);

    internal override void EngineDisable() => GameRun.Current.Animation.Animators.Leave(this);

    /// <summary>One frame: states are entered and left, then come the pose, root motion, IK and the clips' events.</summary>
    internal void Update(Clock clock) => Move((UsesRealTime ? clock.RealDelta : clock.Delta) * Speed, sendsEvents: true);

    private void Move(double seconds, bool sendsEvents)
    {
        if (_controller is null)
            return;
        AnimatorLayer[] layers = _layers;
        foreach (AnimatorLayer layer in layers)
            layer.Update(seconds);
        if (layers != _layers)
            return; // a state behaviour replaced the controller

        _ik?.Undo();
        _rootMover?.Undo();
        _pose ??= new AnimatorPose(this, _controller);
        _pose.Show(layers);
        if (MovesRoot && layers.Length > 0)
            (_rootMover ??= new RootMover(Transform)).Apply(layers[0], RootBone, (float)seconds);
        if (Rig is { } rig)
            Ik.Run(rig, Math.Max(layers.Length - 1, 0));
        if (!sendsEvents)
            return;
        foreach (AnimatorLayer layer in layers)
            layer.SendEvents();
    }

    private AnimatorLayer? LayerAt(int layer) => (uint)layer < (uint)_layers.Length ? _layers[layer] : null;

    private ControllerState? FindState(string name, int layer)
    {
        ControllerState? found = LayerAt(layer)?.Definition.Find(name);
        if (found is null)
            Log.Warning($"{Name}: no state on layer {layer} is called \"{name}\".", this);
        return found;
    }
}
