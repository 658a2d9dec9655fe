/*
 * Builds up a line of typed text in the element's own label, one key stroke at a time.
 * ProcessClick selects the box, CheckForInput sorts each stroke into delete, return or typed text,
 * and edits go through SetLabel, so a linked widget is updated along with the label. PreDisplay
 * then composes the label and the caret for Display to draw. The reading direction decides at
 * which end text is added, removed and followed by the caret, so Append, RemoveLastCharacter and
 * PreDisplay must agree on it.
 */
using System.Text;

namespace TLW;

/// <summary>A text box. In a framework-drawn menu its label is the text typed so far; a canvas input field types by itself.</summary>
public class MenuInput : MenuOptionElement
{
    private const string Caret = "|";

    public TLW_InputType inputType;
    /// <summary>
    /// Counted in UTF-16 units, as label.Length is. A limit of 1 makes each new character replace
    /// the old one.
    /// </summary>
    public int characterLimit = 10;

    /// <summary>The name of a button in the same menu that Return clicks.</summary>
    public string linkedButton = "";
    public bool allowDecimals;
    public bool allowSpaces;

    /// <summary>The box must be clicked before it takes keys.</summary>
    public bool requireSelection;

    private readonly OptionText _shownText = new();
    private bool _isSelected;
    /// <summary>
    /// Holds the first half of a surrogate pair until the second half arrives as its own stroke.
    /// </summary>
    private char _previousCharacter;

    public MenuInput()
    {
        label = "Input";
        anchor = TextAlign.Middle;
    }

    public UiInputField? uiInput { get; private set; }

    protected override Component? Widget => uiInput;

    private static bool IsRightToLeft => KickStarter.runtimeLanguages.LanguageReadsRightToLeft(Options.GetLanguage());

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        uiInput = LinkUIElement(canvas, uiInput);
        if (uiInput.Alive() && addEventListeners)
            CreateHoverSoundHandler(uiInput, menu);
    }

    public string GetContents() => uiInput.Alive() ? uiInput.Value : label;

    public void SetLabel(string text) => OverrideLabel(text);

    public override void OverrideLabel(string newLabel, int newLineID = -1)
    {
        base.OverrideLabel(newLabel, newLineID);
        // The widget gets the translated label, so this must follow the base call that stores the
        // new text.
        uiInput.OrNull()?.Value = TranslateLabel(Options.GetLanguage());
    }

    public void Deselect() => _isSelected = false;

    public override void RecalculateSize(MenuSource source)
    {
        if (source == MenuSource.Talewright)
            Deselect();
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        UpdateUISelectable(uiInput, uiSelectableHideStyle);
        string caret = _isSelected ? Caret : "";
        // Right-to-left text grows at its left end, so the caret goes in front of it.
        if (IsRightToLeft)
            _shownText.Set(caret, "", TranslateLabel(languageNumber));
        else
            _shownText.Set(TranslateLabel(languageNumber), "", caret);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        // Tags are switched off so that markup typed by the player is drawn as plain characters.
        DrawText(relativeRect, _shownText.Text, style with { HasTags = false }, zoom);
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (!menu.IsClickable())
            return false;
        KickStarter.playerMenus.SelectInputBox(this);
        _isSelected = true;
        return base.ProcessClick(menu, slot, mouseState);
    }

    /// <summary>Takes one key stroke. A typed character arrives twice: by its key's name, then as a character with the key "None".</summary>
    public void CheckForInput(string keycode, char character, bool shift, string menuName)
    {
        if (uiInput.Alive())
            return;
        // Backspace and Return are tested before the input type, so they work for each kind of
        // box.
        if (keycode == "Backspace")
            RemoveLastCharacter();
        else if (keycode is "Return" or "Enter" or "KeypadEnter")
            ProcessReturn(menuName);
        else if (inputType == TLW_InputType.AllowSpecialCharacters)
            TypeCharacter(keycode, character);
        else if (ToText(keycode) is { } text)
            Append(shift ? text.ToUpperInvariant() : text.ToLowerInvariant());
        else if (keycode != "None")
            Log.Warning($"Invalid character: '{keycode}'");

        if (sizeType == TLW_SizeType.Automatic)
            parentMenu?.Recalculate();
        // Set after Recalculate, because RecalculateSize may have deselected the box on the way.
        _isSelected = true;
    }

    protected override void AutoSize()
    {
        string text = TranslateLabel(Options.GetLanguage());
        // Room for the caret is included even while it is hidden, so the box does not change width
        // when it is selected.
        AutoSizeToLabel(text.Length == 0 && backgroundTexture.Alive() ? "" : text + Caret);
    }

    private void ProcessReturn(string menuName)
    {
        if (linkedButton.Length > 0 && menuName.Length > 0)
            PlayerMenus.SimulateClick(menuName, linkedButton, 0);
    }

    /// <summary>What a key types into this box; null for a key that it does not accept.</summary>
    private string? ToText(string keycode)
    {
        // "Alpha7" gives "7". Digits are recognised before the input type is looked at, since both
        // types that reach this method accept them.
        if (keycode.StartsWith("Alpha", StringComparison.Ordinal))
            return keycode["Alpha".Length..];
        // "Keypad4" gives "4", while "KeypadPeriod" ends in a letter and falls through to the
        // decimal test below.
        if (keycode.StartsWith("Keypad", StringComparison.Ordinal) && char.IsDigit(keycode[^1]))
            return keycode["Keypad".Length..];
        // Only one decimal point fits: with "1.5" in the box a further Period gives null.
        if (inputType == TLW_InputType.NumbericOnly)
            return allowDecimals && keycode is "Period" or "KeypadPeriod" && !label.Contains('.') ? "." : null;
        if (keycode == "Space")
            return allowSpaces ? " " : null;
        // Letter keys have one-character names; longer ones such as "LeftShift" are refused.
        return keycode.Length == 1 ? keycode : null;
    }

    private void TypeCharacter(string keycode, char character)
    {
        // The stroke with the key's name is skipped here because the character itself follows
        // under "None"; handling both would type it twice.
        if (keycode != "None" || char.IsControl(character))
            return;
        // A character outside the basic plane comes as two strokes. For U+1F600 the first, D83D,
        // is only remembered; the second, DE00, completes the pair and both are appended together.
        if (char.IsSurrogatePair(_previousCharacter, character))
            Append($"{_previousCharacter}{character}");
        else if (!char.IsSurrogate(character))
            Append(character.ToString());
        _previousCharacter = character;
    }

    private void Append(string text)
    {
        if (characterLimit == 1)
            SetLabel(text);
        else if (label.Length < characterLimit)
            SetLabel(IsRightToLeft ? text + label : label + text);
    }

    private void RemoveLastCharacter()
    {
        if (IsRightToLeft)
        {
            // Append put the newest character in front, so the front one goes. Decoding a whole
            // rune removes both halves of a surrogate pair; an empty label decodes to length 0 and
            // stays empty.
            Rune.DecodeFromUtf16(label, out _, out int length);
            SetLabel(label[length..]);
        }
        else
        {
            Rune.DecodeLastFromUtf16(label, out _, out int length);
            SetLabel(label[..^length]);
        }
    }
}

/// <summary>Which characters a framework-drawn text box accepts.</summary>
public enum TLW_InputType
{
    AlphaNumeric,
    NumbericOnly,
    /// <summary>
    /// Takes the characters as they arrive and bypasses ToText, so allowSpaces, allowDecimals and
    /// the shift flag have no effect.
    /// </summary>
    AllowSpecialCharacters,
}
