/*
 * Shows one text in a menu, either drawn by the element or put into a linked canvas widget.
 * PreDisplay refreshes it through UpdateLabelText: FetchText picks the source by labelType, tokens
 * are replaced, and the result lands in _shownText, which Display draws and the widget receives. A
 * fetch that returns null keeps the last text, while an empty string clears it, and the fetch
 * methods rely on this difference. Speech labels also hold a speech and its colour between calls.
 * Display fetches nothing itself, so PreDisplay has to run before it.
 */
namespace TLW;

/// <summary>A menu element that shows a text: a fixed one, or one fetched from the game in every frame.</summary>
public class MenuLabel : MenuTextElement, ITranslatable
{
    public string label = "Label";
    public TLW_LabelType labelType;

    /// <summary>An empty hotspot label or speaker name replaces the text; otherwise the last text stays.</summary>
    public bool updateIfEmpty;
    public bool showPendingWhileMovingToHotspot;
    public bool useCharacterColour;
    /// <summary>
    /// Works only for a dialogue line whose own size is not automatic: the width stays and the
    /// height follows the text.
    /// </summary>
    public bool autoAdjustHeight = true;

    /// <summary>The widget holds the whole line and reveals it, so that words do not jump to the next row as they scroll in.</summary>
    public bool hideScrollingCharacters;
    public int variableID;
    public InventoryPropertyType inventoryPropertyType;
    public int itemPropertyID;
    public int itemSlotNumber;
    public bool multiplyByItemCount;
    public SelectedObjectiveLabelType selectedObjectiveLabelType;

    /// <summary>The text before and after its tokens are replaced.</summary>
    private string _sourceText = "";
    private string _shownText = "";
    /// <summary>
    /// The speech fetched last, or the one given to SetSpeech. AutoSize measures its full text.
    /// </summary>
    private Speech? _speech;
    /// <summary>
    /// Null leaves the colour to the style or the widget. It is set only when a speech is found, so
    /// a line that outlives its speech keeps its colour too.
    /// </summary>
    private Color? _speechColour;
    /// <summary>
    /// Once SetSpeech has set this, FetchSpeech stays with the given speech and no longer asks the
    /// dialog for the latest one.
    /// </summary>
    private bool _isDuppingSpeech;
    /// <summary>
    /// One flag serves all faults of this label: the first one reported silences the others until
    /// the menu turns on again.
    /// </summary>
    private bool _hasWarned;

    public UiText? uiText { get; private set; }

    /// <summary>The item whose property is shown for <see cref="InventoryPropertyType.CustomScript"/>.</summary>
    public InvInstance? OverrideInventoryInstance { private get; set; }

    protected override Component? Widget => uiText;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        uiText = LinkUIElement(canvas, uiText);

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        // Reset before the update, so that a fault met there is reported again.
        _hasWarned = false;
        UpdateLabelText(Options.GetLanguage());
    }

    public override void SetSpeech(Speech speech)
    {
        _isDuppingSpeech = true;
        _speech = speech;
    }

    public override void ClearSpeech()
    {
        // Both texts are emptied, since a later fetch that returns null would otherwise bring the
        // old line back from _sourceText.
        if (labelType is TLW_LabelType.DialogueLine or TLW_LabelType.DialogueSpeaker)
            _sourceText = _shownText = "";
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // Taken before the update, because UpdateLabelText can replace relativeRect through
        // AdjustHeight.
        float height = relativeRect.Height;
        bool hasChanged = UpdateLabelText(languageNumber);
        bool outgrowsMenu = parentMenu?.sizeType == TLW_SizeType.Automatic && !Maths.Same(relativeRect.Height, height);
        // An automatic menu needs a new layout when this element's height changes, an automatic
        // element when its text changes. Without a parent menu the comparison with false fails,
        // and nothing is recalculated.
        if ((outgrowsMenu || hasChanged && sizeType == TLW_SizeType.Automatic) && parentMenu?.IsFerrowUI() == false)
            parentMenu.Recalculate();
        // Without a living widget the text stays in _shownText for Display to draw.
        if (!uiText.Alive())
            return;
        uiText.Text = _shownText;
        if (_speechColour is { } colour)
            uiText.Color = colour;
        UpdateUIElement(uiText);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _shownText, style with { Color = _speechColour ?? style.Color }, zoom);
    }

    public override void RecalculateSize(MenuSource source)
    {
        base.RecalculateSize(source);
        // Runs after the base call, so that the measured height has the last word.
        if (source == MenuSource.Talewright)
            AdjustHeight();
    }

    /// <summary>
    /// Normal, variable and profile texts are fetched afresh and skip the token step of
    /// UpdateLabelText. The speaker comes from the dialog, not from the speech held here. The other
    /// types return the text shown last.
    /// </summary>
    public override string GetLabel(int slot, int languageNumber) =>
        labelType switch
        {
            TLW_LabelType.Normal => TranslateLabel(languageNumber),
            TLW_LabelType.DialogueSpeaker => KickStarter.dialog.GetLatestSpeech(parentMenu)?.GetSpeaker(languageNumber) ?? "",
            TLW_LabelType.GlobalVariable or TLW_LabelType.ActiveSaveProfile => FetchText(languageNumber) ?? "",
            _ => _shownText,
        };

    public override void OverrideLabel(string newLabel, int newLineID = -1)
    {
        if (labelType != TLW_LabelType.Normal)
        {
            TLWDebug.LogWarning("Only Label elements of the type Normal can have their content overridden");
            return;
        }
        label = newLabel;
        lineID = newLineID;
        // The cache is cleared before PreDisplay fetches the text again, which shows the new label
        // at once instead of in the next frame.
        ClearCache();
        PreDisplay(0, Options.GetLanguage(), false);
    }

    public string GetTranslatableString(int index) => label;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;

    protected override string GetLabelToTranslate() => labelType == TLW_LabelType.Normal ? label : "";

    protected override void AutoSize()
    {
        // Measured from the label itself, as _shownText can still be empty before the first
        // update.
        if (labelType == TLW_LabelType.Normal)
            AutoSizeToLabel(TaleGame.ConvertTokens(TranslateLabel(Options.GetLanguage())));
        else if (labelType == TLW_LabelType.DialogueLine && _speech is not null)
            AutoSize(_speech.FullText); // The whole line, or the menu would grow as the text scrolls.
        else
            AutoSize(_shownText);
    }

    /// <summary>True when the text has changed.</summary>
    private bool UpdateLabelText(int language)
    {
        // Outside play the label field stands in for every type. A null fetch keeps the old
        // source, but its tokens are still replaced again below, so a token whose value goes from
        // 4 to 5 changes the shown text.
        _sourceText = (App.IsPlaying ? FetchText(language) : label) ?? _sourceText;
        string text = TaleGame.ConvertTokens(_sourceText, language);
        // Unchanged text needs no measuring, and the false result spares the menu a new layout.
        if (text == _shownText)
            return false;
        _shownText = text;
        if (parentMenu is { menuSource: MenuSource.Talewright })
            AdjustHeight();
        return true;
    }

    private void AdjustHeight()
    {
        bool adjusts = labelType == TLW_LabelType.DialogueLine && autoAdjustHeight && sizeType != TLW_SizeType.Automatic;
        // An empty text keeps the last height unless updateIfEmpty is set. The text is wrapped at
        // the present width: if it measures 48 high at a width of 300, the height becomes 48 and
        // the width stays 300.
        if (adjusts && (_shownText.Length > 0 || updateIfEmpty))
            relativeRect = relativeRect with { Height = GetStyle(false).Measure(_shownText, relativeRect.Width).Y };
    }

    /// <summary>This frame's text; null keeps the last one.</summary>
    private string? FetchText(int language) =>
        labelType switch
        {
            TLW_LabelType.Hotspot => FetchHotspotLabel(),
            TLW_LabelType.DialogueLine or TLW_LabelType.DialogueSpeaker => FetchSpeech(language),
            TLW_LabelType.GlobalVariable => FetchVariable(language),
            TLW_LabelType.ActiveSaveProfile => KickStarter.options.GetProfileName(),
            TLW_LabelType.InventoryProperty => FetchItemProperty(language),
            TLW_LabelType.DocumentTitle => KickStarter.runtimeDocuments.ActiveDocument?.GetTitleText(language)
                ?? KeptUnlessUpdating(""),
            TLW_LabelType.SelectedObjective => FetchObjective(language),
            TLW_LabelType.ActiveContainer => KickStarter.playerInput.activeContainer.OrNull()?.GetLabel(language),
            _ => TranslateLabel(language),
        };

    /// <summary>
    /// Turns an empty text into null, which keeps the last one, unless updateIfEmpty lets the empty
    /// text through.
    /// </summary>
    private string? KeptUnlessUpdating(string text) => text.Length > 0 || updateIfEmpty ? text : null;

    private string? FetchHotspotLabel()
    {
        PlayerInteraction interaction = KickStarter.playerInteraction;
        // An interaction menu whose target is no longer the active hotspot keeps its text, or it
        // would take on the label of another hotspot.
        bool hasLostItsHotspot =
            parentMenu is { appearType: AppearType.OnInteraction, TargetHotspot: { } target }
            && target != interaction.GetActiveHotspot();
        if (hasLostItsHotspot)
            return null;

        // A selected cursor or inventory item rules the pending label out, and the current hotspot
        // label is used instead.
        bool showsPending =
            showPendingWhileMovingToHotspot
            && interaction.GetHotspotMovingTo().Alive()
            && KickStarter.playerCursor.GetSelectedCursorID() < 0
            && !InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);
        // An empty pending label falls through to the current hotspot label.
        if (showsPending && interaction.MovingToHotspotLabel is { Length: > 0 } pending)
            return pending;
        return KeptUnlessUpdating(parentMenu?.hotspotLabelData.HotspotLabel ?? "");
    }

    private string? FetchSpeech(int language)
    {
        // A menu that turns on again while it fades out refreshes its text in its next update.
        if (parentMenu?.IsFadingOut() == true)
            return null;
        if (!_isDuppingSpeech)
            _speech = KickStarter.dialog.GetLatestSpeech(parentMenu);
        // With keepTextInBuffer the last line stays after its speech has ended; otherwise the
        // label goes blank.
        if (_speech is null)
            return KickStarter.speechManager.keepTextInBuffer ? null : "";

        _speechColour = useCharacterColour ? _speech.GetColour() : null;
        if (labelType == TLW_LabelType.DialogueLine)
            return FetchLine(_speech, language);
        // A speech without a character blanks the name at once, whatever updateIfEmpty says. Only
        // an empty name of an existing character can leave the last one standing.
        return _speech.GetSpeakingCharacter() is null ? "" : KeptUnlessUpdating(_speech.GetSpeaker(language));
    }

    private string FetchLine(Speech speech, int language)
    {
        // displayText is the fallback when characters are not to be hidden or there is no widget
        // to hide them.
        if (!hideScrollingCharacters || !uiText.Alive())
            return speech.displayText;
        if (KickStarter.runtimeLanguages.LanguageReadsRightToLeft(language))
        {
            WarnOnce($"Label element '{title}' cannot use the typewriter reveal for right-to-left speech text.");
            // Lifts a limit that an earlier line may have left on the widget, which would cut this
            // text short.
            uiText.VisibleCharacters = -1;
            return speech.displayText;
        }
        // At character 12 of a 40-character line the widget holds all 40 and shows 12. Once
        // scrolling ends, the limit is lifted.
        uiText.VisibleCharacters = speech.IsScrolling() ? speech.CurrentCharIndex : -1;
        return speech.log.textWithRichTextTags;
    }

    private string FetchVariable(int language)
    {
        if (GlobalVariables.GetVariable(variableID) is { } variable)
            return variable.GetValue(language);
        // Runs in every frame while the variable is missing, hence the single warning. The empty
        // result clears the label instead of keeping an old value.
        WarnOnce($"Label element '{title}' cannot display Global Variable {variableID} as it does not exist!");
        return "";
    }

    private string FetchItemProperty(int language)
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        InvInstance? item = inventoryPropertyType switch
        {
            InventoryPropertyType.SelectedItem => inventory.SelectedInstance,
            InventoryPropertyType.LastClickedItem => inventory.LastClickedInstance,
            InventoryPropertyType.MouseOverItem => inventory.HoverInstance,
            _ => OverrideInventoryInstance,
        };
        // No item, or a negative property ID, is an ordinary empty label and gives no warning.
        if (!InvInstance.IsValid(item) || itemPropertyID < 0)
            return "";
        // With multiplyByItemCount a stack of 3 passes 3 instead of 1.
        if (item.GetProperty(itemPropertyID) is { } property)
            return property.GetDisplayValue(language, multiplyByItemCount ? item.Count : 1);
        WarnOnce($"Inventory Property with ID {itemPropertyID} not found");
        return "";
    }

    private string FetchObjective(int language)
    {
        // The selected objective, its current state and its linked objective must all exist, or
        // the label is blank.
        if (KickStarter.runtimeObjectives.SelectedObjective is not { CurrentState: { } state, linkedObjective: { } objective })
            return "";
        return selectedObjectiveLabelType switch
        {
            SelectedObjectiveLabelType.Title => objective.GetTitle(language),
            SelectedObjectiveLabelType.Description => objective.GetDescription(language),
            SelectedObjectiveLabelType.StateLabel => state.GetLabel(language),
            SelectedObjectiveLabelType.StateDescription => state.GetDescription(language),
            _ => state.GetStateTypeText(language),
        };
    }

    /// <summary>The text is fetched in every frame; a fault is reported once each time the menu turns on.</summary>
    private void WarnOnce(string message)
    {
        if (!_hasWarned)
            TLWDebug.LogWarning(message);
        _hasWarned = true;
    }
}

/// <summary>Where a label's text comes from.</summary>
public enum TLW_LabelType
{
    Normal,
    Hotspot,
    DialogueLine,
    DialogueSpeaker,
    GlobalVariable,
    ActiveSaveProfile,
    InventoryProperty,
    /// <summary>
    /// Without an active document the last title stays, unless updateIfEmpty is set.
    /// </summary>
    DocumentTitle,
    SelectedObjective,
    /// <summary>
    /// Without an active container the last label stays, even if updateIfEmpty is set.
    /// </summary>
    ActiveContainer,
}

/// <summary>The item whose property a label shows.</summary>
public enum InventoryPropertyType
{
    SelectedItem,
    LastClickedItem,
    MouseOverItem,
    CustomScript,
}

/// <summary>Which text of the selected objective a label shows.</summary>
public enum SelectedObjectiveLabelType
{
    Title,
    Description,
    StateLabel,
    StateDescription,
    StateType,
}
