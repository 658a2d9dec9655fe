/*
 * Draws a debug window, but only while showActiveActionLists is EditorAndBuild. DrawDebugWindow
 * opens it and passes DrawStatus as the callback that fills it, where each manager adds its own
 * lines in the order of the calls.
 */
namespace TLW;

/// <summary>The debug window that shows the game state and the running action lists.</summary>
public static class StatusBox
{
    private const float Gap = 4;

    private static readonly Rect _place = new(0, 0, 260, 21);

    public static void DrawDebugWindow()
    {
        if (KickStarter.settingsManager.showActiveActionLists != DebugWindowDisplays.EditorAndBuild)
            return;
        Gui.Depth = KickStarter.menuManager.globalDepth + 1;
        Gui.Window(10, _place, "TLW status", DrawStatus);
    }

    private static void DrawStatus()
    {
        StateHandler stateHandler = KickStarter.stateHandler;
        Gui.Label($"Current game state: {stateHandler.gameState}");
        Options.DrawStatus();
        KickStarter.sceneChanger.DrawStatus();
        // Without a player this line is left out, and a missing main camera is skipped in the same
        // way.
        if (KickStarter.player is { } player)
            Gui.Button($"Current player: {player.Name}");
        KickStarter.mainCamera?.DrawStatus();
        KickStarter.playerInput.DrawStatus();
        Gui.Space(Gap);
        KickStarter.actionListManager.DrawStatus();
        KickStarter.actionListAssetManager.DrawStatus();
        Gui.Space(Gap);
        // This and the two lines after it appear only while their condition holds, so a window
        // without them means that nothing is blocked or disabled.
        if (KickStarter.actionListManager.IsGameplayBlocked())
            Gui.Label("Gameplay is blocked");
        if (stateHandler.MovementIsOff)
            Gui.Label("Movement system disabled");
        if (!stateHandler.CanInteract())
            Gui.Label("Interaction system disabled");
    }
}
