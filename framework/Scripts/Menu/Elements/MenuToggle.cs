/*
 * A toggle keeps its state in isOn, which CalculateValue refreshes from the subtitles option or a
 * global variable. PreDisplay refreshes it, joins the text into _fullText and pushes both to the
 * canvas widget. Display draws from that stored text, so PreDisplay has to come first.
 * ProcessClick refreshes, flips and writes the state back to its source before it runs the action
 * list.
 */
namespace TLW;

/// <summary>Switches a state on and off: the subtitles, a boolean variable, or the designer's own.</summary>
public class MenuToggle : MenuOptionElement
{
    public TLW_ToggleType toggleType = TLW_ToggleType.CustomScript;
    public ActionListAsset? actionListOnClick;
    public string labelSuffix = defaultLabelSuffix;
    /// <summary>
    /// With Subtitles or a linked variable this is a copy that the next refresh overwrites; with
    /// CustomScript it is the state itself.
    /// </summary>
    public bool isOn;
    public int varID;

    /// <summary>The state's text follows the label.</summary>
    public bool appendState = true;
    public Texture? onTexture;
    public Texture? offTexture;
    public string onText = "On";
    public int onTextLineID = -1;
    public string offText = "Off";
    public int offTextLineID = -1;

    private readonly OptionText _fullText = new();
    private UiText? _uiText;

    public MenuToggle()
    {
        label = "Toggle";
        slotSize = new Vector2(15, 5);
    }

    public UiToggle? uiToggle { get; private set; }

    protected override Component? Widget => uiToggle;

    /// <summary>
    /// Null both for a missing variable and for one that is not Boolean, so callers treat the two
    /// alike.
    /// </summary>
    private GVar? LinkedVariable =>
        GlobalVariables.GetVariable(varID) is { type: VariableType.Boolean } variable ? variable : null;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        uiToggle = LinkValueWidget<UiToggle, bool>(menu, canvas, uiToggle, addEventListeners);
        _uiText = LinkChild(uiToggle, _uiText);
        // Goes through the override below, so an element with isClickable off stays
        // uninteractable.
        SetUIInteractableState(true);
    }

    public override void SetUIInteractableState(bool state) => base.SetUIInteractableState(state && isClickable);

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // Comes before the text is built, because GetStateText reads isOn.
        CalculateValue();
        _fullText.Set(TranslateLabel(languageNumber), labelSuffix, GetStateText(languageNumber));
        if (!uiToggle.Alive())
            return;
        _uiText.OrNull()?.Text = _fullText.Text;
        if (uiToggle.Value != isOn)
            uiToggle.SetQuietly(isOn);
        UpdateUISelectable(uiToggle, uiSelectableHideStyle);
        // The "and" can only take interactability away, so a widget already disabled at this point
        // stays disabled.
        uiToggle.IsInteractable &= isClickable;
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        // Drawn after the base's output and before the text, so the text stays on top.
        DrawTexture(isOn ? onTexture : offTexture, relativeRect, zoom);
        DrawText(relativeRect, _fullText.Text, style, zoom);
    }

    /// <summary>
    /// Uses isOn as last refreshed and does not read the source again.
    /// </summary>
    public override string GetLabel(int slot, int languageNumber) =>
        OptionText.Join(TranslateLabel(languageNumber), labelSuffix, GetStateText(languageNumber));

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (!menu.IsClickable())
            return false;

        // A click on the widget has already flipped it; a simulated click has not. Either way the state flips.
        CalculateValue();
        isOn = !isOn;
        if (toggleType == TLW_ToggleType.Subtitles)
            Options.SetSubtitles(isOn);
        else if (toggleType == TLW_ToggleType.Variable && LinkedVariable != null)
            GlobalVariables.SetBooleanValue(varID, isOn);

        // Runs once the new state is stored, so its actions read the new value.
        TaleGame.RunActionListAsset(actionListOnClick);
        return base.ProcessClick(menu, slot, mouseState);
    }

    public override string GetTranslatableString(int index) =>
        index switch
        {
            0 => label,
            1 => onText,
            _ => offText,
        };

    /// <summary>
    /// The indices must match those of GetTranslatableString, or a text gets another text's ID.
    /// </summary>
    public override int GetTranslationID(int index) =>
        index switch
        {
            0 => lineID,
            1 => onTextLineID,
            _ => offTextLineID,
        };

    /// <summary>Sized for the longer state, so that the text never wraps after a click.</summary>
    protected override void AutoSize()
    {
        int language = Options.GetLanguage();
        string on = Translate(onText, onTextLineID, language);
        string off = Translate(offText, offTextLineID, language);
        // Compares character counts: "Off" with 3 beats "On" with 2, and a tie takes the off text.
        string state = on.Length > off.Length ? on : off;
        AutoSizeToLabel(OptionText.Join(TranslateLabel(language), labelSuffix, appendState ? state : ""));
    }

    private string GetStateText(int languageNumber)
    {
        // An empty value also makes the join drop the suffix, leaving the bare label.
        if (!appendState)
            return "";
        string text = isOn ? onText : offText;
        return languageNumber == 0 ? text : Translate(text, isOn ? onTextLineID : offTextLineID, languageNumber);
    }

    private void CalculateValue()
    {
        if (toggleType == TLW_ToggleType.Subtitles)
            isOn = Options.AreSubtitlesOn();
        // A negative varID leaves isOn as it was, whereas an ID without a Boolean variable resets
        // it to false.
        if (toggleType != TLW_ToggleType.Variable || varID < 0)
            return;
        GVar? variable = LinkedVariable;
        isOn = variable?.BooleanValue ?? false;
        if (variable == null && ShouldWarn())
            TLWDebug.LogWarning($"Cannot link MenuToggle {title} to Variable {varID} as it is not a Boolean.");
    }
}

public enum TLW_ToggleType
{
    Subtitles,
    /// <summary>
    /// No source is read or written; only clicks and outside code change isOn.
    /// </summary>
    CustomScript,
    Variable,
}
