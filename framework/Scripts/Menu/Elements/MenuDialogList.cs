namespace TLW;

/// <summary>Which dialogue options an element shows.</summary>
public enum ElementSlotMapping
{
    List,
    FixedSlotIndex,
    FixedOptionID,
}

/// <summary>How dialogue options are numbered: through the whole list, or from 1 on every page.</summary>
public enum IndexPrefixDisplay
{
    None,
    GlobalOrder,
    DisplayOrder,
}

/// <summary>What one slot of a <see cref="MenuDialogList"/> shows. The icon is a copy, so that it animates on its own.</summary>
public sealed record DialogueOptionReference(string Label, CursorIconBase Icon, bool Chosen);

/// <summary>Shows the options of the running conversation; a click chooses one.</summary>
public class MenuDialogList : MenuTextElement
{
    public ElementSlotMapping elementSlotMapping;

    /// <summary>For the fixed mappings: the option's position from 1, or its ID.</summary>
    public int optionToShow = 1;
    public int maxSlots = 10;
    public bool resetOffsetWhenRestart = true;

    /// <summary>Keeps the last page full; otherwise the list scrolls by whole pages and the last one may have empty slots.</summary>
    public bool limitMaxScroll = true;

    public ConversationDisplayType displayType = ConversationDisplayType.TextOnly;
    public IndexPrefixDisplay indexPrefixDisplay;

    /// <summary>Gives the slots their automatic size when only icons are shown.</summary>
    public Texture? testIcon;
    public bool markAlreadyChosen;
    public Color alreadyChosenFontColour = new(1, 1, 1);
    public Color alreadyChosenFontHighlightedColour = new(1, 1, 1);

    public UISlot[] uiSlots = [];
    public UIHideStyle uiHideStyle;
    public LinkUIGraphic linkUIGraphic;

    // Old content; replaced by elementSlotMapping and indexPrefixDisplay.
    public bool fixedOption;
    public bool showIndexNumbers;

    /// <summary>One entry for each slot that shows an option.</summary>
    private readonly List<DialogueOptionReference> _references = [];
    private Conversation? _linkedConversation;
    private int _numOptions;

    public MenuDialogList()
    {
        isClickable = true;
        numSlots = 0;
        slotSize = new Vector2(20, 5);
        anchor = TextAlign.Left;
    }

    /// <summary>Shown instead of the active conversation, from the next time the menu turns on.</summary>
    public Conversation? OverrideConversation { get; set; }

    /// <summary>The position of the option that the key "1" chooses: the page's first, unless the numbers shown run through all pages.</summary>
    public int NumberKeyOffset => IsList && indexPrefixDisplay != IndexPrefixDisplay.GlobalOrder ? offset : 0;

    public override int MaxSlotsForOffset
    {
        get
        {
            if (!IsList)
                return numSlots;
            return limitMaxScroll || maxSlots <= 0 ? _numOptions : (_numOptions + maxSlots - 1) / maxSlots * maxSlots;
        }
    }

    protected override UISlot[] UISlots => uiSlots;

    private bool IsList => elementSlotMapping == ElementSlotMapping.List;
    private bool ShowsIcon => displayType != ConversationDisplayType.TextOnly;
    private bool ShowsText => displayType != ConversationDisplayType.IconOnly;

    public override void Initialise(Menu menu)
    {
        base.Initialise(menu);
        if (fixedOption)
            elementSlotMapping = ElementSlotMapping.FixedSlotIndex;
        if (showIndexNumbers)
            indexPrefixDisplay = IndexPrefixDisplay.GlobalOrder;
        fixedOption = false;
        showIndexNumbers = false;
    }

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        LinkUISlots(menu, canvas, addEventListeners, linkUIGraphic);

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        if (resetOffsetWhenRestart)
            offset = 0;
        Link(OverrideConversation.OrNull() ?? KickStarter.playerInput.activeConversation.OrNull());
        ReadOptions();
    }

    public override void RecalculateSize(MenuSource source)
    {
        // One conversation can replace another without the menu turning off in between.
        if (
            OverrideConversation is null
            && KickStarter.Optional.playerInput?.activeConversation.OrNull() is { } active
            && parentMenu?.IsOff() == false
        )
            Link(active);
        ReadOptions();
        if (source != MenuSource.Talewright)
        {
            ClearSpriteCache(uiSlots);
            MarkChosenUISlots();

            // Without slots there is no PreDisplay to hide the widgets.
            if (!IsVisible || numSlots == 0)
                HideAllUISlots();
        }
        base.RecalculateSize(source);
    }

    public override void HideAllUISlots() => LimitUISlotVisibility(uiSlots, 0, uiHideStyle);

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        if (slot == 0)
            LimitUISlotVisibility(uiSlots, IsVisible ? _references.Count : 0, uiHideStyle);
        if (!IsVisible || slot >= uiSlots.Length || GetReference(slot) is not { } reference)
            return;
        if (ShowsIcon)
            uiSlots[slot].SetImageAsSprite(reference.Icon.GetAnimatedSprite(isActive));
        if (ShowsText)
            uiSlots[slot].SetText(reference.Label);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        DialogueOptionReference? reference = GetReference(slot);
        base.Display(style, slot, zoom, isActive && reference is not null);
        if (reference is null)
            return;

        Rect rect = GetSlotRectRelative(slot);
        if (ShowsIcon && reference.Icon.texture.Alive())
        {
            (Rect icon, rect) = ShowsText ? SplitForIcon(rect) : (rect, rect);
            reference.Icon.DrawAsInteraction(ZoomRect(icon, zoom), isActive);
        }
        if (markAlreadyChosen && reference.Chosen)
            style = style with { Color = isActive ? alreadyChosenFontHighlightedColour : alreadyChosenFontColour };
        if (ShowsText)
            DrawText(rect, reference.Label, style, zoom);
    }

    public override string GetLabel(int slot, int languageNumber) => GetReference(slot)?.Label ?? "";

    /// <summary>The option that a slot shows; null without a conversation.</summary>
    public ButtonDialog? GetDialogueOption(int slot) =>
        elementSlotMapping == ElementSlotMapping.FixedOptionID
            ? _linkedConversation.OrNull()?.GetOptionWithID(optionToShow)
            : _linkedConversation.OrNull()?.GetOption(GetPosition(slot));

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (
            KickStarter.stateHandler.gameState != GameState.DialogOptions
            || (!menu.IsFerrowUI() && mouseState != MouseState.SingleClick)
        )
            return false;

        if (_linkedConversation.Alive() && IsAwaitingChoice(_linkedConversation))
        {
            if (elementSlotMapping == ElementSlotMapping.FixedOptionID)
                _linkedConversation.RunOptionWithID(optionToShow);
            else
                _linkedConversation.RunOption(GetPosition(slot));
        }
        return base.ProcessClick(menu, slot, mouseState);
    }

    public override void Shift(TLW_ShiftInventory shiftType, int amount)
    {
        if (IsList)
            Shift(shiftType, maxSlots, MaxSlotsForOffset, amount);
    }

    public override bool CanBeShifted(TLW_ShiftInventory shiftType) =>
        IsList && (shiftType == TLW_ShiftInventory.ShiftPrevious ? offset > 0 : offset + maxSlots < _numOptions);

    protected override void AutoSize()
    {
        if (ShowsText)
            AutoSizeToWidest(_references.Select(reference => reference.Label).DefaultIfEmpty("Dialogue option 0"));
        else if (testIcon.Alive())
            AutoSize(testIcon);

        if (ShowsText && ShowsIcon)
            AddRoomForIcon();
    }

    /// <summary>The game stays in the dialogue-options state for a moment after a choice; a second click then must not choose again.</summary>
    private bool IsAwaitingChoice(Conversation conversation) =>
        OverrideConversation.Alive()
            ? conversation == OverrideConversation && KickStarter.playerInput.PendingOptionConversation != conversation
            : KickStarter.playerInput.activeConversation.Alive();

    private DialogueOptionReference? GetReference(int slot) => slot >= 0 && slot < _references.Count ? _references[slot] : null;

    /// <summary>The position of a slot's option among the offered options.</summary>
    private int GetPosition(int slot) => IsList ? offset + slot : optionToShow - 1;

    private void Link(Conversation? conversation)
    {
        if (conversation != _linkedConversation)
            offset = 0;
        _linkedConversation = conversation;
        conversation?.LinkedDialogList = this;
    }

    private void ReadOptions()
    {
        _references.Clear();
        Conversation? conversation = _linkedConversation.OrNull();
        _numOptions = conversation?.GetCount() ?? 0;
        if (IsList)
        {
            numSlots = Math.Min(_numOptions, maxSlots);
            LimitOffset();
            if (offset >= _numOptions)
                offset = 0;
            for (int slot = 0; slot < numSlots; slot++)
                AddOptionAt(conversation!, offset + slot);
            return;
        }

        if (elementSlotMapping == ElementSlotMapping.FixedSlotIndex && conversation is not null)
            AddOptionAt(conversation, optionToShow - 1);
        else if (conversation?.OptionWithIDIsActive(optionToShow) == true)
            AddReference(conversation.GetOptionWithID(optionToShow)!, conversation.GetOptionNameWithID(optionToShow));
        numSlots = _references.Count;
    }

    private void AddOptionAt(Conversation conversation, int position)
    {
        if (conversation.SlotIsAvailable(position))
            AddReference(conversation.GetOption(position)!, AddIndexNumber(conversation.GetOptionName(position), position + 1));
    }

    private void AddReference(ButtonDialog option, string label)
    {
        CursorIconBase icon = new();
        icon.Copy(option.cursorIcon);
        _references.Add(new DialogueOptionReference(label, icon, option.hasBeenChosen));
    }

    private string AddIndexNumber(string label, int number) =>
        indexPrefixDisplay switch
        {
            IndexPrefixDisplay.GlobalOrder => $"{number}. {label}",
            IndexPrefixDisplay.DisplayOrder => $"{number - offset}. {label}",
            _ => label,
        };

    private void MarkChosenUISlots()
    {
        if (!markAlreadyChosen)
            return;
        for (int slot = 0; slot < uiSlots.Length; slot++)
        {
            if (GetReference(slot) is { Chosen: true })
                uiSlots[slot].SetColours(alreadyChosenFontColour, alreadyChosenFontHighlightedColour);
            else
                uiSlots[slot].RestoreColour();
        }
    }
}
