namespace Corvel;

/// <summary>One row of the input-method table.</summary>
public sealed class InputHandlerInfo(Func<InputHandler> createHandler)
{
    private InputHandler? _handler;

    /// <summary>Created on first use and kept for the run.</summary>
    public InputHandler Handler => _handler ??= createHandler();
    public required InputMethod InputMethod { get; init; }
    public required string[] DeviceDisplayNameStrings { get; init; }
    public required InputHandlerSettings Settings { get; init; }

    internal void ForgetHandler() => _handler = null;
}
