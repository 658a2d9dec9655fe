namespace Ferrow;

/// <summary>Gives an interaction access to its binding and lets it drive the action.</summary>
public sealed class InteractionContext
{
    private readonly InputBinding _binding;

    internal InteractionContext(InputAction action, InputBinding binding)
    {
        Action = action;
        _binding = binding;
    }

    /// <summary>How far the gesture has come.</summary>
    public InputPhase Phase { get; private set; }

    /// <summary>The action that the interaction drives.</summary>
    public InputAction Action { get; }

    private InputContext Now => new(_binding.Control, _binding.Value);

    /// <summary>Whether the binding's value is at least this large.</summary>
    public bool IsActuated(float pressPoint = ControlValues.PressPoint) => _binding.Value.Length() >= pressPoint;

    /// <summary>Starts the action, unless a gesture is already under way.</summary>
    public void Start()
    {
        if (Phase != InputPhase.Waiting)
            return;
        Phase = InputPhase.Started;
        Action.RaiseStarted(Now);
    }

    /// <summary>Performs the action; unless it <paramref name="stays"/> performed, the next gesture can begin at once.</summary>
    public void Perform(bool stays = false)
    {
        Start();
        if (Phase is not (InputPhase.Started or InputPhase.Performed))
            return;
        Phase = InputPhase.Performed;
        Action.RaisePerformed(Now);
        if (!stays && Phase == InputPhase.Performed)
            Phase = InputPhase.Waiting;
    }

    /// <summary>Ends what was started or performed, and waits for the next gesture.</summary>
    public void Cancel()
    {
        if (Phase is not (InputPhase.Started or InputPhase.Performed))
            return;
        Phase = InputPhase.Canceled;
        Action.RaiseCanceled(Now);
        Phase = InputPhase.Waiting;
    }

    internal void SwitchOn() => Phase = InputPhase.Waiting;

    internal void SwitchOff()
    {
        Cancel();
        Phase = InputPhase.Disabled;
    }
}
