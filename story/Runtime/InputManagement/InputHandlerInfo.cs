namespace Corvel;

/// <summary>One row of the input-method table.</summary>
public sealed class InputHandlerInfo
{
    // Not built yet: Handler, created on first use.
    public required InputMethod InputMethod { get; init; }
    public required string[] DeviceDisplayNameStrings { get; init; }
    public required InputHandlerSettings Settings { get; init; }
}
