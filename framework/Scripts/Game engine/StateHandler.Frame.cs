/*
 * Runs the game's systems in a fixed order from the engine's callbacks: OnUpdate moves from timers
 * and input through menus and interaction to characters and cameras, OnLate follows up on them,
 * OnStep serves the physics step and OnGui draws. Each pass first asks CanRun, then does less or
 * nothing while a loading scene is open. The flags ending in IsOff switch single systems off, and
 * the member lists supply the components. The game state is computed at every read, so an early
 * step can change what a later one in the same pass is allowed to do.
 */
namespace TLW;

/// <summary>
/// The four passes of a frame. They run while the framework is on and the open scene has been started. A component that depends on
/// this order does its work in <c>_Update</c>, <c>_LateUpdate</c> or <c>_FixedUpdate</c>, not in the engine's callbacks.
/// </summary>
public partial class StateHandler
{
    private static bool IsLoadingSceneOpen => KickStarter.settingsManager.IsInLoadingScene();

    public override void OnUpdate()
    {
        if (!CanRun())
            return;
        // OnLate and OnStep test only for the loading scene, so a load that runs behind an
        // ordinary scene stops this pass but not those two.
        if (IsLoadingSceneOpen || KickStarter.sceneChanger.IsLoading())
        {
            if (!_menuIsOff)
                KickStarter.playerMenus.UpdateLoadingMenus();
            return;
        }

        // No flag guards the timers: they advance even with input, menus and movement switched
        // off.
        UpdateTimers();
        if (!_inputIsOff)
            UpdateInput();
        KickStarter.dialog._Update();
        KickStarter.playerInteraction.UpdateInteractionLabel();
        if (!_cursorIsOff)
            UpdateCursor();
        // Input comes before interaction and triggers, and the menus update after both, so they
        // show what those steps changed in this same frame.
        if (!_menuIsOff)
            UpdateMenuInput();
        if (!_interactionIsOff)
            UpdateInteraction();
        if (!_triggerIsOff)
            _triggers.Each(static trigger => trigger._Update());
        if (!_menuIsOff)
            KickStarter.playerMenus.UpdateAllMenus();
        _dragBases.Each(static dragBase => dragBase.UpdateMovement());
        // The state is read here, after triggers and menus have run, so a cutscene or pause that
        // they began already holds the player still.
        if (!_movementIsOff && IsInGameplay() && KickStarter.settingsManager.movementMethod != MovementMethod.None)
        {
            KickStarter.playerMovement.UpdatePlayerMovement();
        }
        if (!_interactionIsOff)
            KickStarter.playerInteraction.UpdateInventory();
        _sounds.Each(static sound => sound._Update());
        // Passing the handler as an argument lets the lambda stay static, so no closure is
        // allocated each frame.
        _characters.Each(this, static (character, state) =>
        {
            if (state.IsOn(character))
                character._Update();
        });
        // Cameras come after the characters, so one that follows a character sees where this pass
        // has put it.
        if (!_cameraIsOff)
            _cameras.Each(static camera => camera._Update());
    }

    public override void OnLate()
    {
        if (!CanRun() || IsLoadingSceneOpen)
            return;

        _characters.Each(this, static (character, state) =>
        {
            if (state.IsOn(character))
                character._LateUpdate();
        });
        if (!_cameraIsOff)
            KickStarter.mainCamera?._LateUpdate();
        _parallax2Ds.Each(static parallax => parallax.UpdateOffset());
        _sortingMaps.Each(static sortingMap => sortingMap.UpdateSimilarFollowers());
        KickStarter.dialog._LateUpdate();
        // Comes last, so that listeners hear the state that the whole pass left behind. The return
        // above skips it in a loading scene, where a change therefore stays unannounced by this
        // pass.
        AnnounceGameState();
    }

    public override void OnStep()
    {
        if (!CanRun() || IsLoadingSceneOpen)
            return;

        _characters.Each(this, static (character, state) =>
        {
            if (state.IsOn(character))
                character._FixedUpdate();
        });
        _dragBases.Each(static dragBase => dragBase._FixedUpdate());
        KickStarter.playerInput._FixedUpdate();
    }

    public override void OnGui() => _OnGUI();

    /// <summary>The GUI pass: hotspot icons, menus, the cursor, the camera's fade and borders, and the debug window.</summary>
    public void _OnGUI()
    {
        if (!CanRun())
            return;
        if (IsLoadingSceneOpen || KickStarter.sceneChanger.IsLoading())
            DrawWhileLoading();
        else
            Draw();
        // Drawn after either branch, so the debug window lies on top and also shows during a load.
        StatusBox.DrawDebugWindow();
    }

    /// <summary>Timer events run scripts and lists; an exception in one must not abort the frame for the others.</summary>
    private static void UpdateTimers()
    {
        foreach (Timer timer in KickStarter.variablesManager.timers)
        {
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
        // The state is read anew before each step rather than kept in a local, because handling
        // input may itself pause the game or end a conversation.
        if (gameState == GameState.DialogOptions)
            KickStarter.playerInput.DetectConversationInputs();
        KickStarter.playerInput.UpdateInput();
        KickStarter.playerInput.UpdateDirectInput(IsInGameplay());
        if (gameState != GameState.Paused)
            KickStarter.playerQTE.UpdateQTE();
    }

    private void UpdateCursor()
    {
        KickStarter.playerCursor.UpdateCursor();
        _hotspots.Each(UpdateHotspot);
    }

    private static void UpdateHotspot(Hotspot hotspot)
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool hidesUnhandled =
            settings.hideUnhandledHotspots && settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot;
        // The visibility update runs only when both settings ask for it, and a false result skips
        // the icon and proximity work for this hotspot.
        if (hidesUnhandled && !hotspot.UpdateUnhandledVisibility())
            return;

        if (settings.hotspotIconDisplay != HotspotIconDisplay.Never)
        {
            // Needed for both drawing modes: world-space icons are drawn right below, while
            // screen-space ones wait for DrawIcons in the GUI pass.
            hotspot.UpdateIcon();
            if (settings.hotspotDrawing == ScreenWorld.WorldSpace)
                hotspot.DrawHotspotIcon(true);
        }

        bool hasVicinity =
            settings.hotspotDetection == HotspotDetection.PlayerVicinity && settings.placeDistantHotspotsOnSeparateLayer;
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
        // OnUpdate updates the menus again later, so they update twice in a frame with a touch.
        if (isTouched)
            KickStarter.playerMenus.UpdateAllMenus();
    }

    private void UpdateInteraction()
    {
        KickStarter.playerInteraction.UpdateInteraction();
        _highlights.Each(static highlight => highlight._Update());

        SettingsManager settings = KickStarter.settingsManager;
        if (settings.hotspotDetection == HotspotDetection.MouseOver && settings.scaleHighlightWithMouseProximity)
        {
            // The gameplay state is computed once and handed to all hotspots. They are called
            // outside gameplay too, with false, rather than being skipped.
            _hotspots.Each(IsInGameplay(), static (hotspot, isInGameplay) => hotspot.SetProximity(isInGameplay));
        }
    }

    /// <summary>
    /// Only the player can be off: with the flag set, a character whose IsPlayer is false still
    /// updates.
    /// </summary>
    private bool IsOn(Char character) => !_playerIsOff || !character.IsPlayer;

    private void DrawWhileLoading()
    {
        // Null when the camera is switched off, which makes the fade and border calls below do
        // nothing.
        MainCamera? mainCamera = _cameraIsOff ? null : KickStarter.mainCamera;
        // The fade is drawn before the menus, so they stay visible above it; Draw does the
        // reverse. A loading scene gets no fade.
        if (!IsLoadingSceneOpen)
            mainCamera?.DrawCameraFade();
        if (!_menuIsOff)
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
        // Icons go first, so menus and cursor cover them, and they are left out while a save
        // screenshot is being taken.
        if (!_cursorIsOff && !KickStarter.saveSystem.IsTakingSaveScreenshot)
            DrawIcons();
        if (!_inputIsOff)
        {
            if (gameState == GameState.DialogOptions)
                KickStarter.playerInput.DetectConversationNumerics();
            KickStarter.playerInput.DrawDragLine();
            _arrowPrompts.Each(static arrowPrompt => arrowPrompt.DrawArrows());
        }
        if (!_menuIsOff)
            KickStarter.playerMenus.DrawMenus();
        if (!_cursorIsOff)
            DrawCursor();
        // The fade follows menus and cursor and so covers them as well; the borders then go over
        // the fade.
        if (!_cameraIsOff && KickStarter.mainCamera is { } mainCamera)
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
            _hotspots.Each(static hotspot => hotspot.DrawHotspotIcon(false));
        }
        if (IsInGameplay())
            _dragBases.Each(static dragBase => dragBase.DrawGrabIcon());
    }

    private static void DrawCursor()
    {
        KickStarter.playerCursor.DrawCursor();
        // With software rendering the count is not drawn here; in the other modes it needs a valid
        // selected item.
        bool showsCount = KickStarter.cursorManager.cursorRendering != CursorRendering.Software;
        if (showsCount && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance))
            KickStarter.runtimeInventory.DrawSelectedInventoryCount();
    }
}
