/*
 * Passes both switches straight to the framework's state handler and keeps no state; the cursor
 * switch can be set but not read.
 */
namespace Corvel;

/// <summary>Switches the framework's interaction and cursor systems.</summary>
public static class InteractionUtils
{
    public static bool InteractionEnabled
    {
        get => KickStarter.stateHandler.CanInteract();
        set => KickStarter.stateHandler.SetInteractionSystem(value);
    }

    public static bool CursorEnabled
    {
        set => KickStarter.stateHandler.SetCursorSystem(value);
    }
}
