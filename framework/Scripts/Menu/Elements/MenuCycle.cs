/*
 * Shows one option out of several and moves to another on a click, using either a button or a
 * dropdown. The options and the current index come from the enabled languages, a global variable
 * or the designer's list, depending on cycleType. CalculateValue refreshes them before each layout
 * and display, so outside changes appear without a click. ProcessClick goes the other way: it
 * changes the index, writes it to the language options or the variable, or notifies scripts, and
 * then runs the action list.
 */
namespace TLW;

/// <summary>Steps through options: the game's languages, the values of a variable, or the designer's own.</summary>
public class MenuCycle : MenuOptionElement
{
    private const string DefaultOption = "Default option";

    public ActionListAsset? actionListOnClick;
    public string labelSuffix = defaultLabelSuffix;
    /// <summary>
    /// Index of the current option from 0. For languages it counts enabled ones only; for a
    /// variable it mirrors the integer value, clamped to the options.
    /// </summary>
    public int selected;
    /// <summary>
    /// Rebuilt from the enabled languages in Language mode, so entries set by hand are lost there.
    /// A PopUp variable supplies its own labels instead.
    /// </summary>
    public List<string> optionsArray = [];
    public TLW_CycleType cycleType = TLW_CycleType.CustomScript;
    public SplitLanguageType splitLanguageType;
    public int varID;
    public CycleUIBasis cycleUIBasis;

    /// <summary>One picture for each option, shown by the first image under the button.</summary>
    public Texture?[] optionTextures = [];
    public bool rightClickGoesBack;

    private readonly OptionText _cycleText = new();
    private UiText? _uiText;
    private UiImage? _rawImage;

    public MenuCycle()
    {
        label = "Cycle";
        slotSize = new Vector2(15, 5);
    }

    public UiButton? uiButton { get; private set; }
    public UiDropdown? uiDropdown { get; private set; }

    protected override Component? Widget => cycleUIBasis == CycleUIBasis.Dropdown ? uiDropdown : uiButton;

    /// <summary>Looked up on every use, because restarting or loading a game can replace the variables.</summary>
    private GVar? LinkedVariable =>
        cycleType == TLW_CycleType.Variable
        && GlobalVariables.GetVariable(varID) is { type: VariableType.Integer or VariableType.PopUp } variable
            ? variable
            : null;

    private static bool AreLanguagesSeparate => KickStarter.speechManager.separateVoiceAndTextLanguages;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        // The two widgets are exclusive: a dropdown takes the stored index and returns, so no
        // button, text or picture is linked.
        if (cycleUIBasis == CycleUIBasis.Dropdown)
        {
            uiDropdown = LinkValueWidget<UiDropdown, int>(menu, canvas, uiDropdown, addEventListeners);
            uiDropdown?.SetQuietly(selected);
            return;
        }

        uiButton = LinkUIElement(canvas, uiButton);
        if (!uiButton.Alive())
            return;
        _uiText = LinkChild(uiButton, _uiText);
        // When the button has no image, an earlier link is kept if it is still alive.
        _rawImage = FindOptionImage(uiButton) ?? _rawImage.OrNull();
        if (!addEventListeners)
            return;
        CreateUIEvent(uiButton, menu);
        if (rightClickGoesBack)
            UISlotClickRight.AddTo(uiButton.GameObject);
        CreateHoverSoundHandler(uiButton, menu);
    }

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        // Only Variable mode can lack a link. The message tells a variable of the wrong type from
        // an ID that does not exist.
        if (cycleType != TLW_CycleType.Variable || LinkedVariable != null)
            return;
        TLWDebug.LogWarning(
            GlobalVariables.GetVariable(varID) is { } variable
                ? $"Cannot link the variable '{variable.label}' to Cycle element '{title}' because it is not an Integer or PopUp."
                : $"Cannot find the variable with ID={varID} to link to the Cycle element '{title}'"
        );
    }

    public override void RecalculateSize(MenuSource source)
    {
        // Must run before the dropdown is filled, because in Language mode it rebuilds the list
        // that the entries are counted and read from.
        CalculateValue();
        if (uiDropdown.Alive())
            FillDropdown(uiDropdown.Options);
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        CalculateValue();
        _cycleText.Set(TranslateLabel(languageNumber), labelSuffix, GetOptionLabel(selected));
        // An index without a texture leaves the previous picture in place: with two textures,
        // option 2 still shows the one set before.
        if (_rawImage.Alive() && selected >= 0 && selected < optionTextures.Length)
            _rawImage.Texture = optionTextures[selected];
        _uiText.OrNull()?.Text = _cycleText.Text;
        if (uiDropdown.Alive() && uiDropdown.Value != selected)
            uiDropdown.SetQuietly(selected);
        UpdateUISelectable(Widget as UiControl, uiSelectableHideStyle);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _cycleText.Text, style, zoom);
    }

    public override string GetLabel(int slot, int languageNumber) =>
        OptionText.Join(TranslateLabel(languageNumber), labelSuffix, GetOptionLabel(selected));

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (!menu.IsClickable())
            return false;

        // A dropdown has already changed its own value, so that is read; stepping as well would
        // move one option too far.
        if (uiDropdown.Alive())
            selected = uiDropdown.Value;
        else
            Step(mouseState == MouseState.RightClick && rightClickGoesBack ? -1 : 1);

        // The index skips disabled languages and must be converted. With three languages and the
        // second disabled, index 1 stands for true index 2.
        if (cycleType == TLW_CycleType.Language)
            ApplyLanguage(KickStarter.runtimeLanguages.EnabledLanguageToTrueIndex(selected));
        else if (cycleType == TLW_CycleType.CustomScript)
            MenuSystem.OnElementClick(menu, this, slot, (int)mouseState);
        else if (LinkedVariable != null)
            GlobalVariables.SetIntegerValue(varID, selected);

        // Runs after the new value is stored, so the actions can read it. It also runs when no
        // variable is linked.
        TaleGame.RunActionListAsset(actionListOnClick);
        return base.ProcessClick(menu, slot, mouseState);
    }

    /// <summary>Sized for the widest option, so that the text never wraps after a click.</summary>
    protected override void AutoSize()
    {
        string name = TranslateLabel(Options.GetLanguage());
        IEnumerable<string> texts = Enumerable
            .Range(0, GetNumOptions())
            .Select(index => OptionText.Join(name, labelSuffix, GetOptionLabel(index)));
        // The default option's text is always added, which also gives a width to measure when
        // there are no options.
        AutoSizeToWidest(texts.Append(name + defaultLabelSuffix + DefaultOption));
    }

    /// <summary>The button's own background is not the option's picture.</summary>
    private static UiImage? FindOptionImage(UiButton button)
    {
        // Prefers an image on another object under the button and falls back to the first one
        // found, or null.
        List<UiImage> images = [];
        button.GameObject.GetAll(images, Scope.Children);
        return images.Find(image => image.GameObject != button.GameObject) ?? images.FirstOrDefault();
    }

    /// <summary>
    /// Clamping keeps a variable within the options: with 3 options a value of 7 selects 2, and the
    /// variable itself changes only on a click. The upper limit is held at 0 or more because
    /// Math.Clamp throws when the maximum is below the minimum. CustomScript mode keeps the index
    /// it has.
    /// </summary>
    private void CalculateValue()
    {
        if (cycleType == TLW_CycleType.Language)
            ReadLanguages();
        else if (LinkedVariable is { } variable)
            selected = Math.Clamp(variable.IntegerValue, 0, Math.Max(GetNumOptions() - 1, 0));
    }

    private void ReadLanguages()
    {
        optionsArray.Clear();
        foreach (Language language in KickStarter.runtimeLanguages.Languages)
        {
            if (!language.isDisabled)
                optionsArray.Add(language.name);
        }
        // The voice language counts only when voice and text are set separately and this element
        // is for voice alone; one that sets both shows the text language.
        bool isVoice = AreLanguagesSeparate && splitLanguageType == SplitLanguageType.VoiceOnly;
        selected = KickStarter.runtimeLanguages.TrueLanguageIndexToEnabledIndex(
            isVoice ? Options.GetVoiceLanguage() : Options.GetLanguage()
        );
    }

    private void ApplyLanguage(int language)
    {
        // Without separate languages only the main language is set. With them, TextOnly sets the
        // text, VoiceOnly the voice, and any other value sets both.
        if (!AreLanguagesSeparate || splitLanguageType != SplitLanguageType.VoiceOnly)
            Options.SetLanguage(language);
        if (AreLanguagesSeparate && splitLanguageType != SplitLanguageType.TextOnly)
            Options.SetVoiceLanguage(language);
    }

    private int GetNumOptions() =>
        LinkedVariable is { type: VariableType.PopUp } variable ? variable.GetNumPopUpValues() : optionsArray.Count;

    private string GetOptionLabel(int index)
    {
        // Covers an empty list as well as a bad index, so callers receive a displayable text
        // instead of an exception.
        if (index < 0 || index >= GetNumOptions())
        {
            if (ShouldWarn())
                TLWDebug.Log($"Could not gather options for MenuCycle {label}");
            return DefaultOption;
        }
        return LinkedVariable is { type: VariableType.PopUp } variable
            ? variable.GetPopUpForIndex(index, Options.GetLanguage())
            : optionsArray[index];
    }

    private void Step(int direction)
    {
        // Wraps at both ends: with 3 options, 2 steps forward to 0 and 0 steps back to 2. Counting
        // at least one option keeps the index at 0 when there are none.
        int count = Math.Max(GetNumOptions(), 1);
        selected += direction;
        if (selected >= count)
            selected = 0;
        else if (selected < 0)
            selected = count - 1;
    }

    private void FillDropdown(List<string> entries)
    {
        // The entries are the dropdown's own list, changed in place, so its count must be compared
        // before it is cleared.
        int count = GetNumOptions();
        if (entries.Count < count)
            TLWDebug.Log($"Cycle element '{title} is linked to a UI Dropdown with fewer options - adding them");
        entries.Clear();
        for (int i = 0; i < count; i++)
            entries.Add(GetOptionLabel(i));
    }
}

public enum TLW_CycleType
{
    Language,
    CustomScript,
    Variable,
}

public enum CycleUIBasis
{
    Button,
    Dropdown,
}
