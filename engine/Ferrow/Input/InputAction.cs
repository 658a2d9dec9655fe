using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// A named input, independent of the device. A button action starts and performs when pressed and is canceled when released. A
/// value action starts when it leaves zero, performs at every change, including the return to zero, and is then canceled. If a
/// binding has an interaction, the interaction decides instead.
/// </summary>
public sealed class InputAction
{
    private bool _isStarted;
    private Vector2 _plainValue;
    private InputControl _plainControl = new("", "");

    /// <summary>Its name in the map file.</summary>
    [DataMember]
    public string Name { get; internal set; } = "";

    /// <summary>The map that it belongs to.</summary>
    public InputMap Map { get; internal set; } = null!;

    [DataMember]
    internal InputActionKind Kind { get; set; }

    [DataMember]
    internal List<InputBinding> Bindings { get; set; } = [];

    /// <summary>True while the value's magnitude is at least 0.5.</summary>
    public bool IsHeld => Value2.Length() >= ControlValues.PressPoint;

    /// <summary>True for the whole frame in which it performed; the return to zero does not count.</summary>
    public bool WasPerformed { get; private set; }

    /// <summary>True for the whole frame in which it stopped being held.</summary>
    public bool WasReleased { get; private set; }

    /// <summary>The value as one number.</summary>
    public float Value => InputContext.AsNumber(Value2);

    /// <summary>The value of the bound control with the largest magnitude.</summary>
    public Vector2 Value2 { get; private set; }

    /// <summary>True in the frame in which a value action became held, or a button action performed.</summary>
    internal bool WasPressed
    {
        get => Kind == InputActionKind.Button ? WasPerformed : field;
        private set;
    }

    /// <summary>Raised when a press, a movement or a gesture begins.</summary>
    public event Action<InputContext>? Started;

    /// <summary>Raised when the action should take effect.</summary>
    public event Action<InputContext>? Performed;

    /// <summary>Raised when the input ends, or the map is disabled during it.</summary>
    public event Action<InputContext>? Canceled;

    internal void BeginFrame() => WasPerformed = WasPressed = WasReleased = false;

    /// <summary>Reads the controls and raises the resulting events. Runs twice in a frame with a quick tap.</summary>
    internal void Update(bool isTransient)
    {
        bool wasHeld = IsHeld;
        InputBinding? plain = null;
        Value2 = Vector2.Zero;
        foreach (InputBinding binding in Bindings)
        {
            binding.Update(isTransient);
            if (binding.Value.LengthSquared() > Value2.LengthSquared())
                Value2 = binding.Value;
            if (binding.Interaction is null && !(plain?.Value.LengthSquared() >= binding.Value.LengthSquared()))
                plain = binding;
        }
        WasPressed |= IsHeld && !wasHeld;
        WasReleased |= wasHeld && !IsHeld;

        if (plain is not null)
            Follow(plain);
        foreach (InputBinding binding in Bindings)
            if (binding is { Interaction: { } interaction, HasChanged: true })
                interaction.Process(binding.Context!);
    }

    internal void SwitchOn()
    {
        foreach (InputBinding binding in Bindings)
            binding.SwitchOn(this);
    }

    /// <summary>Zeroes the value and cancels the action if it is in progress.</summary>
    internal void SwitchOff()
    {
        BeginFrame();
        Value2 = _plainValue = Vector2.Zero;
        foreach (InputBinding binding in Bindings)
            binding.SwitchOff();
        if (!_isStarted)
            return;
        _isStarted = false;
        RaiseCanceled(new InputContext(_plainControl, Vector2.Zero));
    }

    internal void RaiseStarted(in InputContext context) => Started.Raise(context, Map);

    internal void RaisePerformed(in InputContext context, bool isReturn = false)
    {
        WasPerformed |= !isReturn;
        Performed.Raise(context, Map);
    }

    internal void RaiseCanceled(in InputContext context) => Canceled.Raise(context, Map);

    /// <summary>The default behaviour, for a binding without an interaction.</summary>
    private void Follow(InputBinding binding)
    {
        Vector2 value = binding.Value;
        bool isButton = Kind == InputActionKind.Button;
        bool isActive = isButton ? value.Length() >= ControlValues.PressPoint : value != Vector2.Zero;
        bool begins = isActive && !_isStarted,
            ends = !isActive && _isStarted;
        bool performs = isButton ? begins : ends || (isActive && (binding.HasChanged || value != _plainValue));
        if (isActive)
            _plainControl = binding.Control;
        _plainValue = value;
        _isStarted = isActive;

        var context = new InputContext(_plainControl, value);
        if (begins)
            RaiseStarted(context);
        if (begins && !_isStarted)
            return; // a handler disabled the map
        if (performs)
            RaisePerformed(context, isReturn: ends);
        if (ends)
            RaiseCanceled(context);
    }
}
