/*
 * Runs one configured action when a menu button is clicked, in a framework-drawn menu or through a
 * linked UI button. Initialise finds the element that a shift button moves, and LoadFerrowUI links
 * the widgets. RecalculateSize and PreDisplay then decide whether a shift is possible, and
 * PreDisplay prepares the text that Display draws. ProcessClick passes a single click to Act,
 * which branches on buttonClickType, and starts the flash that Display fades out. The result of
 * the shift check is kept apart from the element's own visibility, and IsVisible combines the two.
 */
namespace TLW;

/// <summary>A menu element that does one thing when it is clicked.</summary>
public class MenuButton : MenuTextElement, ITranslatable
{
    /// <summary>
    /// Taken off the flash alpha on each draw while paused, so a full flash lasts about 50 draws (1
    /// / 0.02).
    /// </summary>
    private const float FlashStepWhilePaused = 0.02f;

    public string label = "Button";

    /// <summary>Shown by the hotspot label while the pointer is over the button.</summary>
    public string hotspotLabel = "";
    public int hotspotLabelID = -1;
    public TLW_ButtonClickType buttonClickType = TLW_ButtonClickType.RunActionList;
    public UIPointerState uiPointerState;
    public UISelectableHideStyle uiSelectableHideStyle;

    /// <summary>Flashes over a framework-drawn button after a click.</summary>
    public Texture? clickTexture;

    public ActionListAsset? actionList;
    public int parameterID = -1;
    public int parameterValue;
    public bool doFade;
    public string switchMenuTitle = "";
    public bool allowContinuousClick;

    /// <summary>The list or journal in the same menu that the button shifts.</summary>
    public string inventoryBoxTitle = "";
    public TLW_ShiftInventory shiftInventory;
    public int shiftAmount = 1;
    public bool onlyShowWhenEffective;
    public bool loopJournal;

    public string inputAxis = "";
    public SimulateInputType simulateInput;
    public float simulateValue = 1;

    private UiText? _uiText;
    private MenuElement? _elementToShift;
    /// <summary>
    /// Stays true unless SetEffectiveVisibility finds the shift impossible, so buttons without that
    /// check are governed by isVisible alone.
    /// </summary>
    private bool _shiftButtonIsEffective = true;
    /// <summary>
    /// Remembers the last requested state even when SetUIInteractableState does not pass it on,
    /// because PreDisplay needs it to leave a disabled button alone.
    /// </summary>
    private bool _disabledUI;
    private float _clickAlpha;
    private string _fullText = "";

    public MenuButton() => isClickable = true;

    public UiButton? uiButton { get; private set; }

    public override bool IsVisible
    {
        get => isVisible && _shiftButtonIsEffective;
        set
        {
            // The selection has to be checked before the base setter hides the button, and only a
            // change from visible to hidden is announced.
            if (isVisible && !value && IsSelected())
                AnnounceHiddenSelection(0);
            base.IsVisible = value;
        }
    }

    protected override Component? Widget => uiButton;

    public override void Initialise(Menu menu)
    {
        base.Initialise(menu);
        // The target is found by name once, here; changing inventoryBoxTitle later has no effect
        // until the next Initialise.
        if (buttonClickType is TLW_ButtonClickType.OffsetElementSlot or TLW_ButtonClickType.OffsetJournal)
            _elementToShift = menu.GetElementWithName(inventoryBoxTitle);
        _shiftButtonIsEffective = true;
    }

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        uiButton = LinkUIElement(canvas, uiButton);
        if (!uiButton.Alive())
            return;
        _uiText = LinkChild(uiButton, _uiText);
        if (!addEventListeners)
            return;
        CreateUIEvent(uiButton, menu, uiPointerState);
        CreateHoverSoundHandler(uiButton, menu);
    }

    public override void SetUIInteractableState(bool state)
    {
        _disabledUI = !state;
        // The request is held back only when the shift is impossible and the hide style works
        // through interactability. Otherwise a call with true would re-enable a button that is
        // meant to look unavailable.
        if (_shiftButtonIsEffective || uiSelectableHideStyle != UISelectableHideStyle.DisableInteractability)
            base.SetUIInteractableState(state);
    }

    public override void RecalculateSize(MenuSource source)
    {
        SetEffectiveVisibility();
        // A recalculation ends a running flash, which is why ProcessClick starts the flash only
        // after the action.
        _clickAlpha = 0;
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // The menu is laid out again only when the result flipped. Recalculating on each
        // PreDisplay would also keep resetting the flash.
        if (SetEffectiveVisibility())
            parentMenu?.Recalculate();
        _fullText = TaleGame.ConvertTokens(TranslateLabel(languageNumber), languageNumber);
        // Skipped for a button disabled through SetUIInteractableState when the hide style also
        // uses interactability, as both would then control the same property.
        if (!_disabledUI || uiSelectableHideStyle != UISelectableHideStyle.DisableInteractability)
            UpdateUISelectable(uiButton, uiSelectableHideStyle);
        if (_uiText.Alive())
            _uiText.Text = _fullText;
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _fullText, style, zoom);
        if (_clickAlpha <= 0)
            return;

        // The GUI colour is shared by whatever is drawn next, so it is saved and put back. The
        // flash multiplies the current alpha: a colour at 0.5 with the flash at 0.5 draws at 0.25.
        Color colour = Gui.Color;
        Gui.Color = colour with { A = colour.A * _clickAlpha };
        DrawTexture(clickTexture, relativeRect, zoom);
        Gui.Color = colour;
        _clickAlpha -= KickStarter.stateHandler.IsPaused() ? FlashStepWhilePaused : Time.Delta;
    }

    /// <summary>Starts the click flash.</summary>
    public void ShowClick()
    {
        if (isClickable)
            _clickAlpha = 1;
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        // Right clicks and other mouse states are refused before anything runs, so neither the
        // action nor the flash starts.
        if (!menu.IsClickable() || mouseState != MouseState.SingleClick)
            return false;
        Act(menu, slot);

        // After the action, whose recalculation of the menu would end the flash.
        ShowClick();
        return base.ProcessClick(menu, slot, mouseState);
    }

    /// <summary>
    /// Handles a held pointer for two click types only. CustomScript needs allowContinuousClick and
    /// reports slot 0; SimulateInput repeats its input, except in a UI menu whose button reacts to
    /// PointerClick. Other types return false.
    /// </summary>
    public override bool ProcessContinuousClick(Menu menu, MouseState mouseState)
    {
        if (buttonClickType == TLW_ButtonClickType.CustomScript && allowContinuousClick)
        {
            MenuSystem.OnElementClick(menu, this, 0, (int)mouseState);
            return true;
        }
        if (
            buttonClickType != TLW_ButtonClickType.SimulateInput
            || menu.IsFerrowUI() && uiPointerState == UIPointerState.PointerClick
        )
            return false;
        KickStarter.playerInput.SimulateInput(simulateInput, inputAxis, simulateValue);
        return true;
    }

    public override string GetLabel(int slot, int languageNumber) => TranslateLabel(languageNumber);

    /// <summary>
    /// A linked button that is not interactable gives an empty label; without a linked button the
    /// translated hotspot label is used.
    /// </summary>
    public override string GetHotspotLabelOverride(int slot, int language) =>
        uiButton is { IsInteractable: false } ? "" : Translate(hotspotLabel, hotspotLabelID, language);

    /// <summary>
    /// Text and ID are replaced together, so the old ID does not stay attached to the new label.
    /// Without an ID the label gets -1. The recalculation comes last so that the layout sees the
    /// new text.
    /// </summary>
    public override void OverrideLabel(string newLabel, int newLineID = -1)
    {
        label = newLabel;
        lineID = newLineID;
        ClearCache();
        parentMenu?.Recalculate();
    }

    /// <summary>
    /// Index 0 is the label and any other index the hotspot label; GetTranslationID must keep the
    /// same pairing.
    /// </summary>
    public string GetTranslatableString(int index) => index == 0 ? label : hotspotLabel;

    public int GetTranslationID(int index) => index == 0 ? lineID : hotspotLabelID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;

    protected override string GetLabelToTranslate() => label;

    protected override void AutoSize() => AutoSizeToLabel(TaleGame.ConvertTokens(TranslateLabel(Options.GetLanguage())));

    /// <summary>
    /// With a live UI button the event system knows the selection; otherwise the parent menu does.
    /// </summary>
    private bool IsSelected() => uiButton.Alive() ? IsSelectedByEventSystem(0) : parentMenu?.selected_element == this;

    /// <summary>Hides a shift button while its shift is not possible. True when that changed anything.</summary>
    private bool SetEffectiveVisibility()
    {
        // A looping journal can shift from either end, so its button is not checked. That case, a
        // missing target and running outside play mode leave the stored result as it was.
        bool loops = buttonClickType == TLW_ButtonClickType.OffsetJournal && loopJournal;
        if (!onlyShowWhenEffective || _elementToShift is null || loops || !App.IsPlaying)
            return false;
        bool wasEffective = _shiftButtonIsEffective;
        _shiftButtonIsEffective = _elementToShift.CanBeShifted(shiftInventory);
        return wasEffective != _shiftButtonIsEffective;
    }

    private void Act(Menu menu, int slot)
    {
        switch (buttonClickType)
        {
            case TLW_ButtonClickType.TurnOffMenu:
                menu.TurnOff(doFade);
                break;
            case TLW_ButtonClickType.Crossfade:
                Crossfade();
                break;
            case TLW_ButtonClickType.OffsetElementSlot or TLW_ButtonClickType.OffsetJournal:
                ShiftElement(menu);
                break;
            // Without a live asset no case matches: nothing runs, yet ProcessClick still flashes
            // the button.
            case TLW_ButtonClickType.RunActionList when actionList.Alive():
                // An asset limited to one instance has its earlier run ended before the new one
                // starts.
                if (!actionList.canRunMultipleInstances)
                    KickStarter.actionListAssetManager.EndAssetList(actionList);
                TaleGame.RunActionListAsset(actionList, parameterID, parameterValue);
                break;
            case TLW_ButtonClickType.CustomScript:
                MenuSystem.OnElementClick(menu, this, slot, (int)MouseState.SingleClick);
                break;
            case TLW_ButtonClickType.SimulateInput:
                KickStarter.playerInput.SimulateInput(simulateInput, inputAxis, simulateValue);
                break;
        }
    }

    private void Crossfade()
    {
        if (PlayerMenus.GetMenuWithName(switchMenuTitle) is { } target)
            KickStarter.playerMenus.CrossFade(target);
        else
            TLWDebug.LogWarning($"Cannot find any menu of name '{switchMenuTitle}'");
    }

    private void ShiftElement(Menu menu)
    {
        // OffsetElementSlot works on any element through its own Shift, while OffsetJournal needs
        // a MenuJournal because looping is passed along. A missing target, or a journal button
        // pointing at another kind of element, ends in the warning and skips the recalculation.
        if (buttonClickType == TLW_ButtonClickType.OffsetElementSlot && _elementToShift is not null)
        {
            _elementToShift.Shift(shiftInventory, shiftAmount);
        }
        else if (_elementToShift is MenuJournal journal)
        {
            journal.Shift(shiftInventory, loopJournal, shiftAmount);
        }
        else
        {
            TLWDebug.LogWarning($"Cannot find '{inventoryBoxTitle}' inside '{menu.title}'");
            return;
        }
        menu.Recalculate();
    }
}

/// <summary>What a menu button does.</summary>
public enum TLW_ButtonClickType
{
    TurnOffMenu,
    Crossfade,
    OffsetElementSlot,
    RunActionList,
    CustomScript,
    OffsetJournal,
    SimulateInput,
}
