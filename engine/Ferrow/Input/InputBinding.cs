using System.Numerics;
using System.Runtime.Serialization;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Binds an input action to one control ("keyboard/space", "gamepad/leftStick", "mouse/scroll"), or to a composite of two or four
/// directions. Processors may change the value, and an interaction may decide when it performs.
/// </summary>
internal sealed class InputBinding
{
    private static readonly InputControl _nothing = new("", "");

    private (IInputDevice Device, int Index, InputControl Name)? _control,
        _left,
        _right,
        _down,
        _up;

    [DataMember(Name = "control")]
    public string Path
    {
        get => NameOf(_control);
        set => _control = Resolve(value);
    }

    [DataMember]
    public string Left
    {
        get => NameOf(_left);
        set => _left = Resolve(value);
    }

    [DataMember]
    public string Right
    {
        get => NameOf(_right);
        set => _right = Resolve(value);
    }

    [DataMember]
    public string Down
    {
        get => NameOf(_down);
        set => _down = Resolve(value);
    }

    [DataMember]
    public string Up
    {
        get => NameOf(_up);
        set => _up = Resolve(value);
    }

    [DataMember]
    public List<InputProcessor> Processors { get; set; } = [];

    [DataMember]
    public InputInteraction? Interaction { get; set; }

    /// <summary>The control in use, or used last.</summary>
    public InputControl Control { get; private set; } = _nothing;
    public Vector2 Value { get; private set; }
    public bool HasChanged { get; private set; }

    /// <summary>The interaction's context; null without an interaction.</summary>
    public InteractionContext? Context { get; private set; }

    /// <summary>True for a delta control such as the wheel, where a repeated value is new input.</summary>
    private bool IsDelta => _control is { } control && control.Device.IsDelta(control.Index);

    /// <summary>A binding to a single control may be written as plain text.</summary>
    public static object Read(JsonElement json, ContentReader reader) =>
        json.ValueKind == JsonValueKind.String
            ? new InputBinding { Path = reader.ReadText(json) }
            : reader.ReadObject(json, ContentType.Of(typeof(InputBinding)));

    public void SwitchOn(InputAction action)
    {
        if (Interaction is not null)
            Context ??= new InteractionContext(action, this);
        Context?.SwitchOn();
    }

    public void SwitchOff()
    {
        Value = Vector2.Zero;
        Context?.SwitchOff();
        Interaction?.Reset();
    }

    /// <summary>Reads the controls.</summary>
    public void Update(bool isTransient)
    {
        HasChanged = false;
        if (isTransient && IsDelta)
            return;
        Vector2 value = Read(_control, isTransient) + Read(_right, isTransient) - Read(_left, isTransient);
        value.Y += Read(_up, isTransient).X - Read(_down, isTransient).X;
        foreach (InputProcessor processor in Processors)
            value = processor.Process(value, Control);
        HasChanged = value != Value || (IsDelta && value != Vector2.Zero);
        Value = value;
    }

    private Vector2 Read((IInputDevice Device, int Index, InputControl Name)? control, bool isTransient)
    {
        if (control is not { } it)
            return Vector2.Zero;
        Vector2 value = it.Device.Read(it.Index, isTransient);
        if (value != Vector2.Zero || Control == _nothing)
            Control = it.Name;
        return value;
    }

    private static string NameOf((IInputDevice Device, int Index, InputControl Name)? control) =>
        control is { } it ? $"{it.Name.Device}/{it.Name.Name}" : "";

    private static (IInputDevice, int, InputControl)? Resolve(string path)
    {
        if (path.Length == 0)
            return null;
        string[] parts = path.Split('/', 2);
        if (
            parts.Length == 2
            && GameRun.Current.Input.FindDevice(parts[0]) is { } device
            && device.Find(parts[1]) is var index and >= 0
        )
            return (device, index, new InputControl(parts[0], parts[1]));
        throw new ArgumentException($"no device has a control \"{path}\"");
    }
}
