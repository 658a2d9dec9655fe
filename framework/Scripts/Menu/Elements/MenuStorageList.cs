namespace TLW;

/// <summary>The base of the saves list and the profiles list: a scrolling list of stored entries, or one fixed entry.</summary>
public abstract class MenuStorageList : MenuTextElement
{
    public UISlot[] uiSlots = [];
    public int maxSlots = 5;

    /// <summary>Shows only the entry whose ID is <see cref="optionToShow"/>.</summary>
    public bool fixedOption;
    public int optionToShow;

    /// <summary>The integer parameter of the element's action list that receives the option ID.</summary>
    public int parameterID = -1;

    /// <summary>The element does the work itself; otherwise a click only runs its action list.</summary>
    public bool autoHandle = true;
    public UIHideStyle uiHideStyle;
    public LinkUIGraphic linkUIGraphic;

    private string[] _labels = [];

    protected MenuStorageList()
    {
        isClickable = true;
        slotSize = new Vector2(20, 5);
    }

    protected override UISlot[] UISlots => uiSlots;

    private int MaxOffset => numSlots == 0 || fixedOption ? 0 : Math.Max(MaxSlotsForOffset - maxSlots, 0);

    public int GetOptionID(int slot) => fixedOption ? optionToShow : offset + slot;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        LinkUISlots(menu, canvas, addEventListeners, linkUIGraphic);

    public override void HideAllUISlots() => LimitUISlotVisibility(uiSlots, 0, uiHideStyle);

    public override void RecalculateSize(MenuSource source)
    {
        numSlots = CountSlots();
        if (!fixedOption)
            offset = Math.Min(offset, MaxOffset);
        if (_labels.Length != numSlots)
            _labels = [.. Enumerable.Repeat("", numSlots)];
        ClearSpriteCache(uiSlots);

        // A list without slots gets no PreDisplay, which would hide its widgets.
        if (!isVisible || numSlots == 0)
            HideAllUISlots();
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        if (slot >= _labels.Length)
            return;
        _labels[slot] = GetLabel(slot, languageNumber);
        if (slot == 0)
            LimitUISlotVisibility(uiSlots, isVisible ? numSlots : 0, uiHideStyle);
        if (slot < uiSlots.Length && isVisible)
            ShowInWidget(uiSlots[slot], slot, _labels[slot]);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawTexture(GetTexture(slot), GetSlotRectRelative(slot), zoom, Fit.Crop);
        if (slot < _labels.Length)
            DrawText(GetSlotRectRelative(slot), _labels[slot], style, zoom);
    }

    public override bool CanBeShifted(TLW_ShiftInventory shiftType) =>
        numSlots > 0 && !fixedOption && (shiftType == TLW_ShiftInventory.ShiftNext ? offset < MaxOffset : offset > 0);

    public override void Shift(TLW_ShiftInventory shiftType, int amount)
    {
        if (isVisible && !fixedOption && numSlots >= maxSlots)
            Shift(shiftType, maxSlots, MaxSlotsForOffset, amount);
    }

    protected abstract int CountSlots();

    protected virtual Texture? GetTexture(int slot) => null;

    protected virtual void ShowInWidget(UISlot uiSlot, int slot, string text) => uiSlot.SetText(text);

    /// <summary>Sized for the whole list, so that scrolling does not resize it.</summary>
    protected override void AutoSize()
    {
        IEnumerable<int> slots = fixedOption ? [0] : Enumerable.Range(-offset, Math.Max(MaxSlotsForOffset, 1));
        AutoSizeToWidest(slots.Select(slot => GetLabel(slot, Options.GetLanguage())));
    }
}
