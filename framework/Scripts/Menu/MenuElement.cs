namespace TLW;

/// <summary>
/// The base of all menu element kinds: one or more slots, drawn by the framework or shown by canvas widgets.
/// </summary>
/// <remarks>
/// Public fields are designer data. Their initial values are the defaults, and <see cref="DuplicateSelf"/> copies them all, so
/// a kind needs no copy code. Run-time state belongs in properties or private fields, which a copy starts without.
/// A kind that names its <see cref="Widget"/> or <see cref="UISlots"/> inherits selection, hit tests and interactability.
/// The menu calls <see cref="LoadFerrowUI"/> and <see cref="Initialise"/> once, <see cref="OnMenuTurnOn"/> and
/// <see cref="RecalculateSize"/> when it turns on, and then <see cref="PreDisplay"/> and <see cref="Display"/> for every slot
/// in every frame.
/// </remarks>
public abstract partial class MenuElement
{
    public int ID;
    public string title = "Element";

    /// <summary>The translation line of the label; -1 for none.</summary>
    public int lineID = -1;

    /// <summary>An input button that clicks slot 0.</summary>
    public string alternativeInputButton = "";
    public bool isVisible = true;
    public bool isClickable;
    public AudioClip? hoverSound;
    public AudioClip? clickSound;
    public bool changeCursor;
    public int cursorID;

    /// <summary>The number of slots shown.</summary>
    public int numSlots = 1;

    private string _cachedLabel = "";

    public Menu? parentMenu { get; set; }
    public Menu? ParentMenu => parentMenu;

    /// <summary>The scroll position of a list: the index of the first entry shown.</summary>
    protected int offset { get; set; }

    public virtual bool IsVisible
    {
        get => isVisible;
        set
        {
            if (isVisible == value)
                return;
            isVisible = value;
            EventManager.Call_OnMenuElementChangeVisibility(this);
        }
    }

    /// <summary>The length of the whole list, of which <see cref="numSlots"/> entries are shown.</summary>
    public virtual int MaxSlotsForOffset => numSlots;

    /// <summary>A new element of the same kind with the same designer data.</summary>
    public virtual MenuElement DuplicateSelf() => Types.Clone(this);

    public virtual void Initialise(Menu menu) => parentMenu = menu;

    public virtual void OnMenuTurnOn(Menu menu) => parentMenu = menu;

    /// <summary>Works out a slot's content for this frame, and writes it to the widgets of a canvas menu.</summary>
    public virtual void PreDisplay(int slot, int languageNumber, bool isActive) { }

    /// <summary>Plays the click sound and raises the click event. Kinds do their own work first.</summary>
    public virtual bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        PlaySound(clickSound);
        EventManager.Call_OnMenuElementClick(menu, this, slot, (int)mouseState);
        return true;
    }

    /// <summary>Called in every frame in which the pointer is held on the element.</summary>
    public virtual bool ProcessContinuousClick(Menu menu, MouseState mouseState) => false;

    public virtual AudioClip? GetHoverSound(int slot) => hoverSound;

    /// <summary>Gives the element the line that its duplicated subtitle menu shows.</summary>
    public virtual void SetSpeech(Speech speech) { }

    public virtual void ClearSpeech() { }

    public virtual string GetLabel(int slot, int languageNumber) => "";

    /// <summary>The hotspot label to show while the pointer is over a slot; empty for none.</summary>
    public virtual string GetHotspotLabelOverride(int slot, int language) => "";

    public virtual void OverrideLabel(string newLabel, int newLineID = -1) =>
        TLWDebug.LogWarning($"Overriding element labels of the type {GetType().Name} is not supported");

    /// <summary>Caches the label's translation.</summary>
    public void UpdateLabel(int languageNumber)
    {
        string label = GetLabelToTranslate();
        if (label.Length > 0)
            _cachedLabel = Translate(label, lineID, languageNumber);
    }

    public void AutoSetVisibility() => IsVisible = numSlots > 0;

    public virtual void Shift(TLW_ShiftInventory shiftType, int amount) =>
        TLWDebug.LogWarning($"The MenuElement {title} cannot be 'Shifted'");

    public virtual bool CanBeShifted(TLW_ShiftInventory shiftType) => true;

    public int GetOffset() => offset;

    public void SetOffset(int value)
    {
        offset = value;
        LimitOffset();
    }

    public string GetVisibilitySaveData() => $"{SaveText.Of(ID)}={isVisible}+";

    public override string ToString() => title.Length == 0 ? $"Element ID {ID}" : $"Element ID {ID}; {title}";

    /// <summary>Plays a clip through the scene's default sound.</summary>
    protected internal static void PlaySound(AudioClip? clip)
    {
        if (clip.Alive())
            KickStarter.sceneSettings.PlayDefaultSound(clip, false);
    }

    protected static string Translate(string text, int textLineID, int languageNumber) =>
        KickStarter.Optional.runtimeLanguages?.GetTranslation(text, textLineID, languageNumber, TLW_TextType.MenuElement) ?? text;

    protected virtual string GetLabelToTranslate() => "";

    /// <summary>The label in a language. Only the current language is cached.</summary>
    protected string TranslateLabel(int languageNumber)
    {
        if (languageNumber != Options.GetLanguage())
            return Translate(GetLabelToTranslate(), lineID, languageNumber);
        if (_cachedLabel.Length == 0)
            UpdateLabel(languageNumber);
        return _cachedLabel;
    }

    protected void ClearCache() => _cachedLabel = "";

    /// <summary>Scrolls a list of <paramref name="arraySize"/> entries that shows <paramref name="maxSlots"/> at a time.</summary>
    protected void Shift(TLW_ShiftInventory shiftType, int maxSlots, int arraySize, int amount)
    {
        int wanted =
            shiftType == TLW_ShiftInventory.ShiftPrevious ? offset - amount : Math.Min(offset + amount, arraySize - maxSlots);
        int newOffset = Math.Max(wanted, 0);
        if (newOffset == offset)
            return;
        offset = newOffset;
        EventManager.Call_OnMenuElementShift(this, shiftType);
        parentMenu?.ResetVisibleElements();
    }

    protected void LimitOffset()
    {
        if (offset > 0)
            offset = Math.Min(offset, MaxSlotsForOffset - numSlots);
        offset = Math.Max(offset, 0);
    }
}

/// <summary>Which way a list scrolls or a journal turns its page.</summary>
public enum TLW_ShiftInventory
{
    ShiftPrevious,
    ShiftNext,
}
