/*
 * Draws the pause background and then the menus in array order, so a later menu covers an earlier
 * one. DrawAll first hands typed keys to the selected input box, then sends each menu through
 * DrawMenu to VisitSlots. Canvas menus take the same path although nothing is drawn for them,
 * because the walk over the slots also finds the cursor for ElementOverCursorID. DrawLoadingMenus
 * shares that path, but without background, key input or cursor reset.
 */
namespace TLW;

/// <summary>The GUI pass of the menus: draws the pause background and the framework-drawn menus.</summary>
internal sealed class MenuPainter
{
    private const int PauseFadeFrames = 10;

    /// <summary>
    /// Steps up while paused and down otherwise, from 0 to PauseFadeFrames: three paused calls from
    /// 0 give a PauseAlpha of 3 / 10 = 0.3.
    /// </summary>
    private int _pauseFadeFrame;

    public Texture? PauseTexture { get; set; }
    /// <summary>
    /// Without the cast, integer division would give 0 until the last step.
    /// </summary>
    public float PauseAlpha => (float)_pauseFadeFrame / PauseFadeFrames;

    /// <summary>The cursor that the highlighted element asks for; -1 for none.</summary>
    public int ElementOverCursorID { get; private set; } = -1;

    public void FadePauseBackground(bool isPaused) =>
        _pauseFadeFrame = Math.Clamp(_pauseFadeFrame + (isPaused ? 1 : -1), 0, PauseFadeFrames);

    public void DrawAll(Menu[] menus, MenuInput? selectedInputBox)
    {
        if (KickStarter.Optional.playerInput is null || KickStarter.Optional.playerInteraction is null)
            return;
        // Found anew in each pass; otherwise the cursor of an element that the pointer has left
        // would remain.
        ElementOverCursorID = -1;
        Gui.Depth = KickStarter.menuManager.globalDepth;
        DrawPauseBackground();
        if (selectedInputBox?.parentMenu is { } inputMenu)
        {
            foreach (KeyStroke stroke in Gui.Strokes)
                selectedInputBox.CheckForInput(stroke.Key, stroke.Character, stroke.IsShift, inputMenu.title);
        }
        foreach (Menu menu in menus)
            DrawMenu(menu);
    }

    public void DrawLoadingMenus(Menu[] menus)
    {
        Gui.Depth = KickStarter.menuManager.globalDepth;
        foreach (Menu menu in menus)
        {
            if (menu.appearType == AppearType.WhileLoading)
                DrawMenu(menu);
        }
    }

    private static bool IsShown(Menu menu) =>
        menu.IsEnabled()
        && !menu.IsTemplate
        && (!menu.IsFading() || menu.HasTransition())
        && !(menu.hideDuringSaveScreenshots && KickStarter.saveSystem.IsTakingSaveScreenshot);

    /// <summary>True for the icon that a click on the hotspot itself would run.</summary>
    private static bool IsChosenIcon(Menu menu, MenuElement element, int slot)
    {
        if (element is not MenuInteraction icon)
            return false;
        // The && binds first: a default icon counts in any menu, the active use icon only in an
        // OnInteraction menu that is being cycled.
        return icon.IsDefaultIcon
            || menu.appearType == AppearType.OnInteraction
                && KickStarter.playerMenus.IsCyclingInteractionMenu()
                && icon.GetIconIDAtSlot(slot) == KickStarter.playerInteraction.GetActiveUseButtonIconID();
    }

    private void DrawPauseBackground()
    {
        if (!PauseTexture.Alive() || _pauseFadeFrame == 0)
            return;
        Color colour = Gui.Color;
        Gui.Color = colour with { A = PauseAlpha };
        Gui.Draw(PauseTexture, new Rect(0, 0, TLWScreen.width, TLWScreen.height));
        Gui.Color = colour;
    }

    private void DrawMenu(Menu menu)
    {
        if (!IsShown(menu))
            return;
        if (menu.IsFerrowUI())
        {
            VisitSlots(menu);
            return;
        }

        Color colour = Gui.Color;
        if (menu.transitionType is MenuTransition.Fade or MenuTransition.FadeAndPan)
            Gui.Color = colour with { A = menu.OnAmount };
        menu.StartDisplay();
        VisitSlots(menu);
        menu.EndDisplay();
        Gui.Color = colour;
    }

    /// <summary>Draws each slot of a framework-drawn menu, and for every menu notes the cursor of the highlighted slot.</summary>
    private void VisitSlots(Menu menu)
    {
        bool draws = !menu.IsFerrowUI();
        bool canHighlight = menu.IsClickable() && KickStarter.playerInput.IsCursorReadable();
        SlotTest slots = new(menu, KickStarter.stateHandler.gameState);
        foreach (MenuElement element in menu.elements)
        {
            // A canvas element that does not change the cursor leaves nothing to do here.
            if (!element.IsVisible || !draws && !element.changeCursor)
                continue;
            for (int slot = 0; slot < element.numSlots; slot++)
            {
                bool isActive =
                    canHighlight && slots.IsInteractive(element, slot) && MenuInputRouter.RespondsToHover(menu, element);
                // A later slot overwrites an earlier one, so the last active slot visited decides,
                // which fits the drawing order.
                if (isActive && element.changeCursor)
                    ElementOverCursorID = element.cursorID;
                if (!draws)
                    continue;
                // Comes after the cursor is noted: a chosen icon is highlighted even without the
                // pointer over it, and must not change the cursor.
                isActive |= IsChosenIcon(menu, element, slot);
                element.Display(element.GetStyle(isActive), slot, menu.GetZoom(), isActive);
            }
        }
    }
}
