/*
 * Binds the shortcuts to a ControlsReader and then lets its events drive them. HookUp ties each
 * input to the moment it goes down or comes up. Each event passes through RunUnlessTyping, which
 * reads the typing state at that moment, and goes on to a menu, the hotspot icons or a private
 * handler here.
 */
namespace Corvel;

/// <summary>The keys and buttons that do the same with every input method. None acts while a text field has the focus.</summary>
internal static class Shortcuts
{
    private const int ActionLogLimit = 10_000;

    /// <summary>
    /// Nothing here unsubscribes, so a second call with the same reader would run each shortcut
    /// twice per press.
    /// </summary>
    public static void HookUp(ControlsReader controls)
    {
        OnPress(KnownInput.Menu, () => RuntimeMenu.HandleInput(KnownInput.Menu));
        OnPress(KnownInput.NavigateBack, () => RuntimeMenu.HandleInput(KnownInput.NavigateBack));
        OnPress(KnownInput.InteractionB, HandleInteractionB);
        OnPress(KnownInput.FlashHotspots, () => HotspotIcons.FlashHotspots(true));
        OnRelease(KnownInput.FlashHotspots, () => HotspotIcons.FlashHotspots(false));
        OnRelease(KnownInput.ShowActionLog, ShowActionLog);
        OnRelease(KnownInput.QuitGame, TryQuitGame);
        OnPress(KnownInput.TimeUp, () => UpdateTime(isUp: true));
        OnPress(KnownInput.TimeDown, () => UpdateTime(isUp: false));
        OnRelease(KnownInput.ToggleMenus, RuntimeMenu.ToggleMenus);
        OnPress(KnownInput.Journal, () => RuntimeMenu.ToggleDocument("Journal"));
        OnPress(KnownInput.Help, () => RuntimeMenu.ToggleHelpDocument());
        OnRelease(KnownInput.Playthrough, () => RuntimeMenu.HandleMainMenuCommand(RuntimeMenu.mainMenuPlaythroughButton));

        // For an input without an action, the ?. skips the whole subscription and the shortcut
        // does nothing.
        void OnPress(KnownInput input, System.Action shortcut) =>
            controls.GetInputAction(input)?.Performed += _ => RunUnlessTyping(shortcut);

        void OnRelease(KnownInput input, System.Action shortcut) =>
            controls.GetInputAction(input)?.Canceled += _ => RunUnlessTyping(shortcut);
    }

    private static void RunUnlessTyping(System.Action shortcut)
    {
        if (!RuntimeGameState.IsInTextInputMode)
            shortcut();
    }

    /// <summary>Deselects the item, unless the pointer is over an inventory slot, which handles the click itself.</summary>
    private static void HandleInteractionB()
    {
        if (SettingsResolver.IsInTitleScreenScene)
            return;
        // hoverItem is read at the end of the frame, not at the moment of the press.
        RuntimeSceneLogic.CoroutineAfterWaitForEndOfFrame(() =>
        {
            if (KickStarter.runtimeInventory.hoverItem is null)
                KickStarter.runtimeInventory.SetNull();
        });
    }

    private static void ShowActionLog()
    {
        string log = RuntimeAutomation.GetActionLog();
        // Of 12,500 characters only the last 10,000 are written.
        Ferrow.Log.Info(log.Length > ActionLogLimit ? log[^ActionLogLimit..] : log);
    }

    private static void TryQuitGame()
    {
        if (App.Platform == Platform.Linux && !App.IsEditor)
            RuntimeMenu.QuitGame();
    }

    private static void UpdateTime(bool isUp)
    {
        // The scale is cut to a whole number first, so 1.5 counts as 1 and goes up to 2. Steps up
        // are 1, 2, 10, 100 and steps down the reverse; past either end the result is null and the
        // speed stays. From 50, up gives 100 but down gives 2, since only 100 and above lead to
        // 10.
        int? timeScale = (isUp, (int)Time.Scale) switch
        {
            (true, <= 1) => 2,
            (true, < 10) => 10,
            (true, < 100) => 100,
            (false, >= 100) => 10,
            (false, > 2) => 2,
            (false, 2) => 1,
            _ => null,
        };
        if (timeScale is not null)
            TimeCommand.TryUpdateTimeScale(timeScale.Value, isOverride: true);
    }
}
