using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Corvel;

/// <summary>
/// Replaces a pointer position with the framework's simulated cursor while a controller moves it.
/// Action maps call it "TLWCursorPosition".
/// </summary>
public sealed class TLWCursorPositionProcessor : InputProcessor
{
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "The name must be known before the first action map is read.")]
    internal static void Initialize() => Types.Register("TLWCursorPosition", typeof(TLWCursorPositionProcessor));

    public override Vector2 Process(Vector2 value, InputControl control) =>
        RuntimeGameState.InputHandlerInfo.Settings.InterceptsPoint && KickStarter.Optional.playerInput is { } input
            ? input.GetMousePosition()
            : value;
}
