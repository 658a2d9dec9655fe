using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// An animator's state machine: its parameters, and its states and transitions on one or more layers:
/// <code>
/// { "parameters": [ { "name": "IsOpen", "kind": "Bool" } ],
///   "layers": [ { "states": [
///     { "name": "Shut", "clip": "Yard/gate-shut",
///       "transitions": [ { "to": "Open", "blend": 0.3, "when": [ { "parameter": "IsOpen" } ] } ] },
///     { "name": "Open", "clip": "Yard/gate-open", "speed": 2, "behaviours": [ { "type": "Creak" } ] } ] } ] }
/// </code>
/// </summary>
public sealed class AnimatorController : FerrowObject
{
    private List<ControllerLayer> _layers = [];

    [DataMember(Name = "parameters")]
    internal List<AnimatorParameter> Parameters { get; init; } = [];

    [DataMember(Name = "layers")]
    internal List<ControllerLayer> Layers
    {
        get => _layers;
        init
        {
            _layers = value;
            foreach (ControllerLayer layer in value)
                Connect(layer);
            Clip[] clips =
            [
                .. value.SelectMany(static layer => layer.States).Select(static state => state.Clip).OfType<Clip>().Distinct(),
            ];
            Channels =
            [
                .. clips
                    .SelectMany(static clip => clip.Channels)
                    .Select(static channel => (channel.Path, channel.Property))
                    .Distinct(),
            ];
            SpritePaths =
            [
                .. clips
                    .SelectMany(static clip => clip.Parts)
                    .Where(static part => part.Frames.Count > 0)
                    .Select(static part => part.Path)
                    .Distinct(),
            ];
            foreach (ControllerLayer layer in value)
            foreach (ControllerState state in layer.States)
                state.Prepare(Channels, SpritePaths);
        }
    }

    /// <summary>Every object property that any state's clip animates. The states' curves are in this order.</summary>
    internal (string Path, ClipProperty Property)[] Channels { get; private init; } = [];

    /// <summary>The paths of all objects whose sprite any clip changes. The states' frame lists are in this order.</summary>
    internal string[] SpritePaths { get; private init; } = [];

    private void Connect(ControllerLayer layer)
    {
        if (layer.States.Count == 0)
            throw new FormatException("a layer needs a state");
        foreach (ControllerState state in layer.States)
        {
            if (layer.Find(state.Name) != state)
                throw new FormatException($"two states of a layer are called \"{state.Name}\"");
            foreach (ControllerTransition transition in state.Transitions)
            {
                transition.Target = layer.Find(transition.To)
                    ?? throw new FormatException($"{state.Name}: no state of its layer is called \"{transition.To}\"");
                foreach (ControllerCondition condition in transition.When)
                {
                    condition.Index = Parameters.FindIndex(it => it.Name == condition.Parameter);
                    if (condition.Index < 0)
                        throw new FormatException($"{state.Name}: no parameter is called \"{condition.Parameter}\"");
                }
            }
        }
    }
}
