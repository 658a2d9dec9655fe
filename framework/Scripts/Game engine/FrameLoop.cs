/*
 * Drives the framework through a frame: Update handles input, interaction, menus and movement,
 * LateUpdate the camera and what follows it, FixedUpdate the physics step, and DrawGui the
 * drawing. The registry supplies the components to visit, the switches tell which systems are on,
 * and the state handler tells the game state. Services are read from KickStarter at the time of
 * use. Steps within a pass depend on their order, so moving one can make another work with values
 * from the frame before.
 */
namespace TLW;

/// <summary>
/// The four passes of a frame, called by the <see cref="StateHandler"/> while the framework runs. A component that depends on
/// this order does its work in <c>_Update</c>, <c>_LateUpdate</c> or <c>_FixedUpdate</c>, not in the engine's callbacks.
/// </summary>
internal sealed class FrameLoop(StateHandler stateHandler, ComponentRegistry registry, SystemSwitches switches)
{
    private static bool IsLoadingSceneOpen => KickStarter.settingsManager.IsInLoadingScene();
    /// <summary>
    /// Wider than the line above: also true while the scene changer is loading without a loading
    /// scene being open.
    /// </summary>
    private static bool IsLoading => IsLoadingSceneOpen || KickStarter.sceneChanger.IsLoading();

    public void Update()
    {
        // While loading, nothing but the loading menus is updated, so timers, input and characters
        // stand still in this pass.
        if (IsLoading)
        {
            if (IsOn(GameSystem.Menus))
                KickStarter.playerMenus.UpdateLoadingMenus();
            return;
        }

        UpdateTimers();
        if (IsOn(GameSystem.Input))
            UpdateInput();
        KickStarter.dialog._Update();
        KickStarter.playerInteraction.UpdateInteractionLabel();
        if (IsOn(GameSystem.Cursor))
            UpdateCursor();
        if (IsOn(GameSystem.Menus))
            UpdateMenuInput();
        if (IsOn(GameSystem.Interaction))
            UpdateInteraction();
        if (IsOn(GameSystem.Triggers))
            registry.Triggers.Each(static trigger => trigger._Update());
        // Follows input, interaction and triggers, so the menus reflect what those have just
        // changed.
        if (IsOn(GameSystem.Menus))
            KickStarter.playerMenus.UpdateAllMenus();
        registry.DragBases.Each(static dragBase => dragBase.UpdateMovement());
        // Player movement needs its system on, normal gameplay and a movement method; the drag
        // objects above move regardless.
        if (
            IsOn(GameSystem.Movement)
            && stateHandler.IsInGameplay()
            && KickStarter.settingsManager.movementMethod != MovementMethod.None
        )
        {
            KickStarter.playerMovement.UpdatePlayerMovement();
        }
        if (IsOn(GameSystem.Interaction))
            KickStarter.playerInteraction.UpdateInventory();
        registry.Sounds.Each(static sound => sound._Update());
        // The loop is handed over as an argument because a static lambda cannot capture it; this
        // avoids creating a closure every frame.
        registry.Characters.Each(this, static (character, loop) =>
        {
            if (loop.IsUpdated(character))
                character._Update();
        });
        if (IsOn(GameSystem.Cameras))
            registry.Cameras.Each(static camera => camera._Update());
    }

    public void LateUpdate()
    {
        // Tests for the loading scene alone, so during other loading this pass still runs although
        // Update returns early. FixedUpdate does the same.
        if (IsLoadingSceneOpen)
            return;

        registry.Characters.Each(this, static (character, loop) =>
        {
            if (loop.IsUpdated(character))
                character._LateUpdate();
        });
        // Stands outside the switch, so overlay frames are counted even with the cameras turned
        // off.
        KickStarter.mainCamera?.CountOverlayFrame();
        if (IsOn(GameSystem.Cameras))
            KickStarter.mainCamera?._LateUpdate();
        // Comes after the camera's own late update, so the offsets are worked out from where the
        // camera is now.
        registry.Parallax2Ds.Each(static parallax => parallax.UpdateOffset());
        registry.SortingMaps.Each(static sortingMap => sortingMap.UpdateSimilarFollowers());
        KickStarter.dialog._LateUpdate();
        // Runs last, when the other steps of the pass can no longer change the state.
        stateHandler.AnnounceGameState();
    }

    public void FixedUpdate()
    {
        if (IsLoadingSceneOpen)
            return;

        registry.Characters.Each(this, static (character, loop) =>
        {
            if (loop.IsUpdated(character))
                character._FixedUpdate();
        });
        registry.DragBases.Each(static dragBase => dragBase._FixedUpdate());
        KickStarter.playerInput._FixedUpdate();
    }

    /// <summary>The GUI pass: hotspot icons, menus, the cursor, the camera's fade and borders, and the debug window.</summary>
    public void DrawGui()
    {
        if (IsLoading)
            DrawWhileLoading();
        else
            Draw();
        StatusBox.DrawDebugWindow();
    }

    /// <summary>Timer events run scripts and lists; an exception in one must not abort the frame for the others.</summary>
    private static void UpdateTimers()
    {
        foreach (Timer timer in KickStarter.variablesManager.timers)
        {
            // The try block sits inside the loop, so after a failing timer the next one still gets
            // its turn.
            try
            {
                timer.Update();
            }
            catch (Exception exception)
            {
                Log.Error(exception, KickStarter.variablesManager);
            }
        }
    }

    private void UpdateInput()
    {
        if (stateHandler.gameState == GameState.DialogOptions)
            KickStarter.playerInput.DetectConversationInputs();
        KickStarter.playerInput.UpdateInput();
        KickStarter.playerInput.UpdateDirectInput(stateHandler.IsInGameplay());
        // Quick-time events stop while the game is paused, though the input above is still read.
        if (stateHandler.gameState != GameState.Paused)
            KickStarter.playerQTE.UpdateQTE();
    }

    private void UpdateCursor()
    {
        KickStarter.playerCursor.UpdateCursor();
        registry.Hotspots.Each(UpdateHotspot);
    }

    private static void UpdateHotspot(Hotspot hotspot)
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool hidesUnhandled =
            settings.hideUnhandledHotspots && settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot;
        // A hotspot that this call reports as hidden gets neither an icon nor a proximity update.
        if (hidesUnhandled && !hotspot.UpdateUnhandledVisibility())
            return;

        if (settings.hotspotIconDisplay != HotspotIconDisplay.Never)
        {
            hotspot.UpdateIcon();
            // World-space icons are drawn here, in the update pass; screen-space ones wait for
            // DrawIcons in the GUI pass.
            if (settings.hotspotDrawing == ScreenWorld.WorldSpace)
                hotspot.DrawHotspotIcon(true);
        }

        bool hasVicinity =
            settings.hotspotDetection == HotspotDetection.PlayerVicinity && settings.placeDistantHotspotsOnSeparateLayer;
        // Without a player there is no detector to measure from, so the step is skipped.
        if (hasVicinity && KickStarter.player is { } player)
            hotspot.UpdateProximity(player.hotspotDetector);
    }

    private static void UpdateMenuInput()
    {
        KickStarter.playerMenus.CheckForInput();

        // A new touch must be tested against the menus' current state, not that of the frame before it.
        bool isTouched =
            KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen
            && KickStarter.playerInput.GetMouseState(true) != MouseState.Normal;
        // On a touch the menus are updated here and again later in Update, so twice in that frame.
        if (isTouched)
            KickStarter.playerMenus.UpdateAllMenus();
    }

    private void UpdateInteraction()
    {
        KickStarter.playerInteraction.UpdateInteraction();
        registry.Highlights.Each(static highlight => highlight._Update());

        SettingsManager settings = KickStarter.settingsManager;
        if (settings.hotspotDetection == HotspotDetection.MouseOver && settings.scaleHighlightWithMouseProximity)
        {
            // Runs outside gameplay too, with false, so that hotspots are told to drop their
            // proximity effect.
            registry.Hotspots.Each(stateHandler.IsInGameplay(), static (hotspot, isInGameplay) =>
                hotspot.SetProximity(isInGameplay)
            );
        }
    }

    private bool IsOn(GameSystem system) => switches.IsOn(system);

    /// <summary>
    /// With Players off, characters that are not players are still updated: for a player, false ||
    /// false skips it; for others, false || true does not.
    /// </summary>
    private bool IsUpdated(Char character) => IsOn(GameSystem.Players) || !character.IsPlayer;

    private void DrawWhileLoading()
    {
        // Null when the cameras are off, which turns the fade and border calls below into no-ops.
        MainCamera? mainCamera = IsOn(GameSystem.Cameras) ? KickStarter.mainCamera : null;
        // The fade is left out in the loading scene, while the borders are drawn in both cases.
        if (!IsLoadingSceneOpen)
            mainCamera?.DrawCameraFade();
        if (IsOn(GameSystem.Menus))
        {
            if (IsLoadingSceneOpen)
                KickStarter.playerMenus.DrawLoadingMenus();
            else
                KickStarter.playerMenus.DrawMenus();
        }
        mainCamera?.DrawBorders();
    }

    private void Draw()
    {
        // Icons are left out while a save screenshot is taken, so they do not appear in it.
        if (IsOn(GameSystem.Cursor) && !KickStarter.saveSystem.IsTakingSaveScreenshot)
            DrawIcons();
        if (IsOn(GameSystem.Input))
        {
            if (stateHandler.gameState == GameState.DialogOptions)
                KickStarter.playerInput.DetectConversationNumerics();
            KickStarter.playerInput.DrawDragLine();
            registry.ArrowPrompts.Each(static arrowPrompt => arrowPrompt.DrawArrows());
        }
        // The order of these calls layers the screen: icons and drag line first, then menus,
        // cursor, fade and borders.
        if (IsOn(GameSystem.Menus))
            KickStarter.playerMenus.DrawMenus();
        if (IsOn(GameSystem.Cursor))
            DrawCursor();
        if (IsOn(GameSystem.Cameras) && KickStarter.mainCamera is { } mainCamera)
        {
            mainCamera.DrawCameraFade();
            mainCamera.DrawBorders();
        }
    }

    private void DrawIcons()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.hotspotIconDisplay != HotspotIconDisplay.Never && settings.hotspotDrawing == ScreenWorld.ScreenSpace)
        {
            registry.Hotspots.Each(static hotspot => hotspot.DrawHotspotIcon(false));
        }
        // Grab icons depend on gameplay alone, not on the hotspot icon settings tested above.
        if (stateHandler.IsInGameplay())
            registry.DragBases.Each(static dragBase => dragBase.DrawGrabIcon());
    }

    /// <summary>Hardware and interface cursors get their image here too, but leave the item count to the GUI pass.</summary>
    private static void DrawCursor()
    {
        KickStarter.playerCursor.DrawCursor();
        bool showsCount = KickStarter.cursorManager.cursorRendering != CursorRendering.Software;
        if (showsCount && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance))
            KickStarter.runtimeInventory.DrawSelectedInventoryCount();
    }
}
