/*
 * Maps menu slots to verb icons and passes a click on one to the player's interaction code.
 * RecalculateSize rebuilds the list of verb IDs, sets the number of slots from it and limits the
 * scroll offset; drawing, labels, sizing and clicks then look verbs up through GetIconIDAtSlot.
 * The list is therefore only as fresh as the last recalculation, and a changed target shows after
 * the next one. A fixed icon takes a separate path with its own button, and the Match methods
 * switch its visibility.
 */
namespace TLW;

/// <summary>What an interaction element shows of a verb.</summary>
public enum TLW_DisplayType
{
    IconOnly,
    TextOnly,
    IconAndText,
}

/// <summary>One verb icon, or a list of them. A click runs that verb on the menu's hotspot or item, or makes it the cursor.</summary>
public class MenuInteraction : MenuTextElement
{
    /// <summary>Shows the one verb <see cref="iconID"/> instead of a list.</summary>
    public bool fixedIcon = true;
    public int iconID = -1;
    /// <summary>
    /// Caps the visible slots; further verbs are reached by shifting.
    /// </summary>
    public int maxSlots = 5;
    public TLW_DisplayType displayType;

    /// <summary>Draws the background texture in place of the verb's icon, and <see cref="activeTexture"/> while highlighted.</summary>
    public bool overrideTexture;
    public Texture? activeTexture;

    public UISlot[] uiSlots = [];
    public UIPointerState uiPointerState;
    public UISelectableHideStyle uiSelectableHideStyle;
    public LinkUIGraphic linkUIGraphic;

    /// <summary>The whole list of verbs; a single entry for a fixed icon.</summary>
    private readonly List<int> _iconIDs = [];
    private UiText? _uiText;
    private UiImage? _uiImage;

    public MenuInteraction()
    {
        isClickable = true;
        slotSize = new Vector2(5, 5);
    }

    /// <summary>The button of a fixed icon.</summary>
    public UiButton? uiButton { get; private set; }

    /// <summary>Whether the fixed icon is the verb that the default-interaction input would run.</summary>
    public bool IsDefaultIcon { get; private set; }

    public override int MaxSlotsForOffset => _iconIDs.Count;

    /// <summary>
    /// A list has no single widget of its own; it hands its widgets over through UISlots, which in
    /// turn is empty for a fixed icon.
    /// </summary>
    protected override Component? Widget => fixedIcon ? uiButton : null;
    protected override UISlot[] UISlots => fixedIcon ? [] : uiSlots;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private bool ShowsIcon => displayType != TLW_DisplayType.TextOnly;
    private bool ShowsText => displayType != TLW_DisplayType.IconOnly;

    /// <summary>A slot that is sized to its text would stretch the icon. With a manual size the text lies over the icon.</summary>
    private bool HasIconBesideText =>
        displayType == TLW_DisplayType.IconAndText && !overrideTexture && sizeType == TLW_SizeType.Automatic;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        if (!fixedIcon)
        {
            LinkUISlots(menu, canvas, addEventListeners, linkUIGraphic, null, uiPointerState);
            return;
        }

        uiButton = LinkUIElement(canvas, uiButton);
        _uiText = LinkChild(uiButton, _uiText);
        _uiImage = LinkChild(uiButton, _uiImage);
        if (addEventListeners && uiButton is not null)
        {
            CreateUIEvent(uiButton, menu, uiPointerState);
            CreateHoverSoundHandler(uiButton, menu);
        }
    }

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        // The offset may date from an earlier opening, so it is brought back into range.
        LimitOffset();
    }

    /// <summary>Hides a fixed icon that none of the enabled buttons reacts to, if the settings hide unused icons.</summary>
    public void MatchInteractions(List<Button> buttons) => ShowIfUsed(buttons.Exists(IsOwnVerb));

    public void MatchInteractions(InvInstance invInstance) =>
        ShowIfUsed(invInstance.enabledInteractions.Any(interaction => interaction.icon?.id == iconID));

    /// <summary>Shows a fixed icon if it is the button's verb.</summary>
    public void MatchUseInteraction(Button button)
    {
        if (!button.isDisabled)
            MatchInteraction(button.iconID);
    }

    /// <summary>Shows a fixed icon if it is that verb.</summary>
    public void MatchInteraction(int verbID)
    {
        // Only ever shows the icon and ignores the auto-hide setting. Calls for several verbs
        // therefore add up, and an icon that does not match keeps its present visibility.
        if (fixedIcon && verbID == iconID)
            IsVisible = true;
    }

    /// <summary>-1 past the end of the list.</summary>
    public int GetIconIDAtSlot(int slot)
    {
        if (fixedIcon)
            return iconID;
        // With offset 2, slot 1 is index 3. In a list of three verbs that is past the end and
        // gives -1.
        int index = offset + slot;
        return index >= 0 && index < _iconIDs.Count ? _iconIDs[index] : -1;
    }

    public CursorIcon? GetIconAtSlot(int slot) => KickStarter.cursorManager.GetCursorIconFromID(GetIconIDAtSlot(slot));

    public override string GetLabel(int slot, int languageNumber) => GetIconAtSlot(slot)?.GetLabel(languageNumber) ?? "";

    public override string GetHotspotLabelOverride(int slot, int language)
    {
        if (!Settings.ShowHoverInteractionInHotspotLabel())
            return "";

        string verb = GetLabel(slot, language);
        InvInstance? item = parentMenu?.TargetInvInstance;
        if (InvInstance.IsValid(item))
        {
            string name = item.InvItem!.GetLabel(language);
            return TaleGame.CombineLanguageString(
                verb,
                item.InvItem.canBeLowerCase && verb.Length > 0 ? name.ToLowerInvariant() : name,
                language
            );
        }
        // The item has precedence over the hotspot. With neither as target the label is the verb
        // alone.
        return parentMenu?.TargetHotspot.OrNull()?.Label.WithPrefix(verb, language) ?? verb;
    }

    public override void RecalculateSize(MenuSource source)
    {
        // The order matters: numSlots is counted from the new list, and the offset is limited once
        // both are known. Seven verbs with maxSlots 5 give five slots.
        _iconIDs.Clear();
        _iconIDs.AddRange(ListVerbs());
        numSlots = fixedIcon ? 1 : Math.Min(maxSlots, _iconIDs.Count);
        LimitOffset();

        // Without slots there is no PreDisplay to hide the widgets.
        if (!IsVisible || numSlots == 0)
            HideAllUISlots();
        base.RecalculateSize(source);
    }

    public override void HideAllUISlots()
    {
        if (fixedIcon)
            UpdateUISelectable(uiButton, uiSelectableHideStyle);
        else
            LimitUISlotVisibility(uiSlots, 0, uiSelectableHideStyle);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // Worked out before the canvas test, so the flag is kept current in framework-drawn menus
        // too.
        IsDefaultIcon = fixedIcon && IsDefaultVerb();
        if (parentMenu?.IsFerrowUI() != true)
            return;

        if (fixedIcon)
            UpdateButton(languageNumber, isActive);
        else
            UpdateUISlot(slot, languageNumber, isActive);
        // While the player cycles through verbs, the event system's selection follows the active
        // verb, so the canvas highlights the matching widget.
        if (IsCycledTo(slot) && GetObjectToSelect(slot) is { } widget)
            KickStarter.playerMenus.eventSystem?.Selected = widget;
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        Rect rect = GetSlotRectRelative(slot);
        (Rect icon, Rect text) = HasIconBesideText ? SplitForIcon(rect) : (rect, rect);
        // With overrideTexture the verb's icon is not drawn in either state; only the highlighted
        // state adds a texture here.
        if (overrideTexture && isActive)
            DrawTexture(activeTexture, rect, zoom);
        else if (!overrideTexture && ShowsIcon)
            GetIconAtSlot(slot)?.DrawAsInteraction(ZoomRect(icon, zoom), isActive);
        if (ShowsText)
            DrawText(text, GetLabel(slot, Options.GetLanguage()), style, zoom);
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        // The first half of a double click may have opened the menu under the pointer. A key that chooses the verb is no click.
        PlayerInput input = KickStarter.playerInput;
        // A canvas click is refused only if it was the second half of a double click, the pointer
        // has not moved since, and the mouse is not in its normal state. The normal state is what
        // a key press leaves, so a key passes even right after a double click. Framework-drawn
        // menus are told the state of this click and accept just a single one.
        bool isSingleClick = menu.IsFerrowUI()
            ? !input.LastClickWasDouble() || input.HasPointerMovedSinceClick || input.GetMouseState(false) == MouseState.Normal
            : mouseState == MouseState.SingleClick;
        if (KickStarter.stateHandler.IsInCutscene() || !isSingleClick)
            return false;
        // The verb runs before the base class handles the click. During a cutscene neither step is
        // reached.
        KickStarter.playerInteraction.ClickInteractionIcon(menu, GetIconIDAtSlot(slot));
        return base.ProcessClick(menu, slot, mouseState);
    }

    public override void Shift(TLW_ShiftInventory shiftType, int amount) => Shift(shiftType, numSlots, _iconIDs.Count, amount);

    public override bool CanBeShifted(TLW_ShiftInventory shiftType) =>
        shiftType == TLW_ShiftInventory.ShiftPrevious ? offset > 0 : offset + numSlots < _iconIDs.Count;

    protected override void AutoSize()
    {
        Texture? texture = overrideTexture ? backgroundTexture : GetIconAtSlot(0)?.texture;
        // An icon-only element whose texture is missing falls through to the label, so it still
        // gets a size. Several slots share the width of the widest label.
        if (displayType == TLW_DisplayType.IconOnly && texture.Alive())
            AutoSize(texture);
        else if (numSlots == 1)
            AutoSizeToLabel(GetLabel(0, Options.GetLanguage()));
        else if (numSlots > 1)
            AutoSizeToWidest(Enumerable.Range(0, numSlots).Select(slot => GetLabel(slot, Options.GetLanguage())));

        // Comes last because it widens the size the label has just set.
        if (numSlots > 0 && HasIconBesideText)
            AddRoomForIcon();
    }

    private bool IsOwnVerb(Button button) => !button.isDisabled && button.iconID == iconID;

    private void ShowIfUsed(bool isUsed)
    {
        // With auto-hide off the visibility is left untouched, not forced on.
        if (fixedIcon && Settings.autoHideInteractionIcons)
            IsVisible = isUsed;
    }

    private IEnumerable<int> ListVerbs()
    {
        if (fixedIcon)
            return [iconID];
        // Outside play there is no target to filter by, so the full list is shown.
        if (App.IsPlaying && Settings.autoHideInteractionIcons)
        {
            InvInstance? item = parentMenu?.TargetInvInstance;
            if (InvInstance.IsValid(item))
                return item.enabledInteractions.Select(interaction => interaction.icon?.id ?? -1);
            if (parentMenu?.TargetHotspot.OrNull() is { } hotspot)
                return hotspot.useButtons.Where(button => !button.isDisabled).Select(button => button.iconID);
        }
        // Reached with auto-hide off or without a target: the verbs of the cursor manager in their
        // own order.
        return KickStarter.cursorManager.cursorIcons.Select(icon => icon.id);
    }

    /// <summary>
    /// Applies only in gameplay, under the method where the verb is chosen first and with default
    /// interactions allowed. The menu's own hotspot is asked first, then the active one.
    /// </summary>
    private bool IsDefaultVerb() =>
        Settings is { interactionMethod: TLW_InteractionMethod.ChooseInteractionThenHotspot, allowDefaultinteractions: true }
        && KickStarter.stateHandler.IsInGameplay()
        && (parentMenu?.TargetHotspot.OrNull() ?? KickStarter.playerInteraction.GetActiveHotspot())?.GetFirstUseIcon() == iconID;

    private bool IsCycledTo(int slot) =>
        Settings.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot
        && GetIconIDAtSlot(slot) == KickStarter.playerInteraction.GetActiveUseButtonIconID();

    private void UpdateButton(int language, bool isActive)
    {
        UpdateUISelectable(uiButton, uiSelectableHideStyle);
        // Without a sprite the image is not touched, so the button keeps the picture it has.
        if (ShowsIcon && !overrideTexture && _uiImage.Alive() && GetIconAtSlot(0)?.GetAnimatedSprite(isActive) is { } sprite)
            _uiImage.Sprite = sprite;
        if (ShowsText && _uiText.Alive())
            _uiText.Text = GetLabel(0, language);
    }

    private void UpdateUISlot(int slot, int language, bool isActive)
    {
        // The visibility of the whole row is set once, with the first slot, instead of again for
        // each one.
        if (slot == 0)
            LimitUISlotVisibility(uiSlots, IsVisible ? numSlots : 0, uiSelectableHideStyle);
        // There can be more verbs than linked widgets; the surplus slots have nothing to fill.
        if (slot >= uiSlots.Length)
            return;
        if (ShowsIcon)
            uiSlots[slot].SetImageAsSprite(GetIconAtSlot(slot)?.GetAnimatedSprite(isActive));
        if (ShowsText)
            uiSlots[slot].SetText(GetLabel(slot, language));
    }
}
