namespace TLW;

/// <summary>Turning a menu on and off: off, fading in, on, fading out. A fade can reverse midway.</summary>
public partial class Menu
{
    private bool _isAnnouncingTurnOff;
    private long _openedInFrame = -1;

    /// <summary>True while the menu is on or fading.</summary>
    public bool isEnabled { get; private set; }
    public bool isFading => _fader.IsFading;

    /// <summary>0 when fully off, 1 when fully on.</summary>
    public float transitionProgress => _fader.Progress;
    public GameState gameStateWhenTurnedOn { get; private set; }

    /// <summary>The key press that opened the menu must not press a button in it too.</summary>
    internal bool HasOpenedInThisFrame => _openedInFrame == Time.Frame;

    /// <summary>The shown fraction, shaped by <see cref="panMovement"/>.</summary>
    public float OnAmount => 1 - GetFadeProgress();

    public bool IsEnabled() => isEnabled;

    public bool IsOn() => !isLocked && isEnabled && !isFading;

    public bool IsOff() => isLocked || !isEnabled;

    public bool IsVisible() => isEnabled && transitionProgress >= 1;

    public bool IsFading() => isFading;

    public bool IsFadingIn() => isFading && _fader.Direction == FadeType.fadeIn;

    public bool IsFadingOut() => isFading && _fader.Direction == FadeType.fadeOut;

    /// <summary>The hidden fraction: 1 when fully off.</summary>
    public float GetFadeProgress() => _fader.HiddenAmount;

    /// <summary>Puts a fresh or newly linked menu into its off state.</summary>
    public void Initalise()
    {
        _link.Hide();
        if (IsFerrowUI())
            isEnabled = false;
        TurnOff(false);
        _fader.Stop(0);
        foreach (MenuElement element in elements)
            element.Initialise(this);
        SetAnimState();
        UpdateTransition();
    }

    public void EnableOnStart()
    {
        if (appearType == AppearType.Manual && enabledOnStart && !isLocked)
            TurnOn(false);
    }

    /// <summary>False when the menu is already on or its canvas is still loading. A locked menu answers true but stays off.</summary>
    public bool TurnOn(bool doFade = true)
    {
        if (IsOn())
            return false;

        // Only its duplicates show a template menu. A canvas of its own would wake the scripts on it once too often.
        if (IsFerrowUI() && runtimeCanvas is null && !isEnabled && !IsTemplate)
        {
            if (_link.IsLoading)
            {
                _link.TurnOnWhenLoaded(doFade);
                return false;
            }
            LoadFerrowUI();
            if (_link.IsLoading)
            {
                _link.TurnOnWhenLoaded(doFade);
                return true;
            }
        }

        PlayerMenus playerMenus = KickStarter.playerMenus;
        if (!IsFadingIn())
            gameStateWhenTurnedOn = KickStarter.stateHandler.gameState;
        playerMenus.UpdateMenuPosition(this, MenuSpace.Pointer, true);
        if (!isLocked && !IsFadingIn())
            Open(doFade && HasTransition());
        UpdateInteractability();
        playerMenus.UpdatePauseMenusRecord();
        return true;
    }

    /// <summary>False when the menu is locked or already off.</summary>
    public bool TurnOff(bool doFade = true)
    {
        _link.CancelWaitingTurnOn();
        if (IsOff() || _isAnnouncingTurnOff)
            return false;

        doFade = doFade && HasTransition() && !KickStarter.sceneChanger.IsLoading();
        if (IsFadingOut())
        {
            if (!doFade)
                EndTransitionOff();
            return true;
        }

        AnnounceTurnOff(!doFade, closeContent: true);
        if (doFade && isEnabled)
        {
            _fader.Begin(FadeType.fadeOut);
            SetAnimState();
        }
        else
        {
            SetOff();
            if (CanPause())
                DisableUI();
            else
                KickStarter.playerMenus.DiableUIInNextFrame(this);
            ClearSpeechText();
        }
        Run(actionListOnTurnOff);
        KickStarter.playerMenus.OnTurnOffMenu(this);
        KickStarter.playerMenus.UpdatePauseMenusRecord();
        return true;
    }

    /// <summary>Turns the menu off at once, even when it is locked. False when it was off.</summary>
    public bool ForceOff(bool ignoreActionList = false)
    {
        _link.CancelWaitingTurnOn();
        if (!isEnabled || _isAnnouncingTurnOff)
            return false;

        AnnounceTurnOff(true, closeContent: false, ignoreActionList || IsFadingOut() ? null : actionListOnTurnOff);
        SetOff();
        DisableUI();
        ClearSpeechText();
        KickStarter.playerMenus.OnTurnOffMenu(this);
        KickStarter.playerMenus.UpdatePauseMenusRecord();
        return true;
    }

    /// <summary>Moves a running transition on. It uses real time, so menus animate while the game is paused.</summary>
    public void HandleTransition()
    {
        if (!isEnabled || !isFading)
            return;
        if (!_fader.Advance())
            UpdateTransition();
        else if (IsFadingIn())
            EndTransitionOn();
        else
            EndTransitionOff();
    }

    /// <summary>Shows the transition's progress on the canvas. Framework-drawn menus read it when they are drawn.</summary>
    public void UpdateTransition() => _link.ShowTransition();

    public void SetAnimState() => _link.SetAnimState();

    /// <summary>Follows a scene change: finds a canvas in the new scene, or hands a kept canvas the new camera.</summary>
    public void AfterSceneChange()
    {
        if (menuSource == MenuSource.FerrowUiInScene)
        {
            LoadFerrowUI();
            Initalise();
            EnableOnStart();
        }
        else
        {
            _link.AssignCamera();
        }
        if (IsOn())
            ChangeGameState();
    }

    /// <summary>Finds or instantiates the canvas and links the elements to its widgets.</summary>
    public void LoadFerrowUI(bool addEventListeners = true)
    {
        if (!IsFerrowUI() || !_link.Load(addEventListeners) || isDuplicate)
            return;
        isEnabled = false;
        _fader.Stop(0);
        _link.Hide();
    }

    public void EnableUI() => _link.Show();

    public void DisableUI()
    {
        if (!IsFerrowUI() || runtimeCanvas is null)
            return;
        isEnabled = false;
        _fader.Stop(0);
        _link.Hide();
        if (!deleteUIWhenTurnOff)
            return;
        KickStarter.sceneChanger.ScheduleForDeletion(runtimeCanvas.GameObject);
        KickStarter.playerMenus.UnregisterCustomMenu(this, false);
    }

    public void UpdateInteractability()
    {
        if (!IsFerrowUI())
            return;
        bool isClickable = IsClickable();
        foreach (MenuElement element in elements)
            element.SetUIInteractableState(isClickable);
    }

    /// <summary>Takes the canvas from under the scene's "_UI" object, so that it survives the scene.</summary>
    public void ClearParent() => _link.ClearParent();

    public void PreScreenshotBackup() => _link.HideForScreenshot();

    public void PostScreenshotBackup() => _link.ShowAfterScreenshot();

    private static void Run(ActionListAsset? list)
    {
        if (list.Alive())
            TaleGame.RunActionListAsset(list);
    }

    private void Open(bool doFade)
    {
        PlayerMenus playerMenus = KickStarter.playerMenus;
        playerMenus.CancelCrossfadeFrom(this);
        selected_element = null;
        selected_slot = 0;
        _layout.PlaceAtCursorIfFrozen();

        MenuSystem.OnMenuEnable(this);
        foreach (MenuElement element in elements)
            element.OnMenuTurnOn(this);
        ChangeGameState();
        Recalculate();
        _layout.ResetDragOffset();
        isEnabled = true;
        _openedInFrame = Time.Frame;
        if (doFade)
            _fader.Begin(FadeType.fadeIn);
        else
            _fader.Stop(1);
        InitUIElements();

        // The list and the listeners may turn the menu off again.
        Run(actionListOnTurnOn);
        if (isEnabled)
            EnableUI();
        playerMenus.UpdatePauseMenusRecord();
        playerMenus.UpdateMenuPosition(this, MenuSpace.Pointer, true);
        EventManager.Call_OnMenuTurnOn(this, !doFade);
        if (!isEnabled)
            return;

        if (selected_element is null && IsClickable() && CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState))
            playerMenus.FindFirstSelectedElement();
        UpdateTransition();
        SetAnimState();
    }

    /// <summary>Runs outside code while the menu is still on. Its requests to turn the menu off are ignored, or it would recurse.</summary>
    private void AnnounceTurnOff(bool isInstant, bool closeContent, ActionListAsset? listToRunFirst = null)
    {
        _isAnnouncingTurnOff = true;
        try
        {
            Run(listToRunFirst);
            EventManager.Call_OnMenuTurnOff(this, isInstant);
            if (closeContent && appearType == AppearType.OnViewDocument)
                KickStarter.runtimeDocuments.CloseDocument();
            if (closeContent && appearType == AppearType.OnContainer)
                KickStarter.playerInput.activeContainer = null;
        }
        finally
        {
            _isAnnouncingTurnOff = false;
        }
    }

    private void SetOff()
    {
        isEnabled = false;
        _fader.Stop(0);
        UpdateTransition();
    }

    private void EndTransitionOn()
    {
        _fader.Stop(1);
        UpdateTransition();
    }

    private void EndTransitionOff()
    {
        SetOff();
        SetAnimState();
        DisableUI();
        ClearSpeechText();
        KickStarter.playerMenus.CheckCrossfade(this);
        KickStarter.playerMenus.UpdatePauseMenusRecord();
    }

    private void ChangeGameState()
    {
        if (IsBlocking() && App.IsPlaying && appearType != AppearType.OnInteraction)
            KickStarter.playerInteraction.DeselectHotspot(true);
    }

    /// <summary>Fills the elements, since a menu may turn on after the frame's update and still be drawn in that frame.</summary>
    private void InitUIElements()
    {
        int language = Options.GetLanguage();
        foreach (MenuElement element in elements)
        {
            for (int slot = 0; slot < element.numSlots; slot++)
                element.PreDisplay(slot, language, false);
            if (!element.IsVisible || element.numSlots == 0)
                element.HideAllUISlots();
        }
    }
}
