using System.Globalization;
using System.Numerics;

namespace Ferrow;

/// <summary>
/// A text box. Its child "Text" shows the value, clipped and scrolled to the caret; its child "Placeholder" shows while it
/// is empty. A click begins editing; Escape, a click elsewhere or, in a single line, Return ends it.
/// While editing, keys type instead of moving the selection.
/// </summary>
public class UiInputField : UiValue<string>
{
    private readonly TextCaret _caret = new();
    private char _highSurrogate;

    public UiInputField() => SetQuietly("");

    /// <summary>The most UTF-16 characters that fit; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>The text wraps, Return starts a new line, and the up and down arrows move the caret.</summary>
    public bool IsMultiLine
    {
        get;
        set
        {
            field = value;
            if (GameObject is not null)
                ShowValue();
        }
    }

    /// <summary>True while typed text goes here.</summary>
    public bool IsEditing => _caret.IsShown;

    private UiText? Label => Transform.Find("Text")?.GameObject.Get<UiText>();

    /// <summary>Selects the field and puts the caret at the end of its text, as a click does.</summary>
    public void BeginEditing()
    {
        if (!IsOn || State == ControlState.Disabled)
            return;
        EventSystem.Current?.Selected = GameObject;
        _caret.IsShown = true;
        _caret.Index = Value.Length;
        ShowValue();
    }

    /// <summary>Ends editing; the field stays selected.</summary>
    public void EndEditing()
    {
        _caret.IsShown = false;
        ShowValue();
    }

    internal override string Fit(string value)
    {
        if (Limit <= 0 || !(value?.Length > Limit))
            return value ?? "";
        return value[..(char.IsHighSurrogate(value[Limit - 1]) ? Limit - 1 : Limit)];
    }

    /// <summary>Handles this frame's keystrokes.</summary>
    internal void Type(ReadOnlySpan<KeyStroke> strokes)
    {
        foreach (KeyStroke stroke in strokes)
        {
            if (IsEditing)
                Type(stroke, Math.Min(_caret.Index, Value.Length));
        }
    }

    internal override bool Accepts(UiEvent kind) => base.Accepts(kind) && !(IsEditing && kind is UiEvent.Move or UiEvent.Submit);

    internal override void EngineClick() => BeginEditing();

    internal override void EngineDeselect() => EndEditing();

    internal override void ShowValue()
    {
        Transform.Find("Placeholder")?.GameObject.IsActive = Value.Length == 0;
        if (Label is not { } label)
            return;

        // Typed angle brackets are text, never tags.
        label.Style = label.Style with { HasTags = false, Wraps = IsMultiLine };
        label.Text = Value;
        label.Caret = _caret;
    }

    private void Type(KeyStroke stroke, int caret)
    {
        switch (stroke.Key)
        {
            case nameof(Key.Return) or nameof(Key.KeypadEnter) when IsMultiLine:
                Insert(caret, "\n");
                break;
            case nameof(Key.Return) or nameof(Key.KeypadEnter) or nameof(Key.Escape):
                EndEditing();
                break;
            case nameof(Key.LeftArrow):
                _caret.Index = PreviousBoundary(caret);
                break;
            case nameof(Key.RightArrow):
                _caret.Index = NextBoundary(caret);
                break;
            case nameof(Key.UpArrow) or nameof(Key.DownArrow) when IsMultiLine:
                MoveByLine(caret, stroke.Key == nameof(Key.UpArrow) ? 1 : -1);
                break;
            case nameof(Key.Home):
                _caret.Index = Value.AsSpan(0, caret).LastIndexOf('\n') + 1;
                break;
            case nameof(Key.End):
                _caret.Index = Value.IndexOf('\n', caret) is >= 0 and int lineEnd ? lineEnd : Value.Length;
                break;
            case nameof(Key.Backspace):
                Remove(PreviousBoundary(caret), caret);
                break;
            case nameof(Key.Delete):
                Remove(caret, NextBoundary(caret));
                break;
            case nameof(Key.None) when !char.IsControl(stroke.Character):
                TypeCharacter(caret, stroke.Character);
                break;
        }
    }

    /// <summary>A surrogate pair arrives as two strokes and is inserted whole or not at all.</summary>
    private void TypeCharacter(int caret, char character)
    {
        if (char.IsSurrogatePair(_highSurrogate, character))
            Insert(caret, $"{_highSurrogate}{character}");
        else if (!char.IsSurrogate(character))
            Insert(caret, character.ToString());
        _highSurrogate = character;
    }

    private void Insert(int caret, string text)
    {
        if (Limit > 0 && Value.Length + text.Length > Limit)
            return;
        _caret.Index = caret + text.Length;
        Value = Value.Insert(caret, text);
    }

    private void Remove(int start, int end)
    {
        _caret.Index = start;
        Value = Value.Remove(start, end - start);
    }

    private void MoveByLine(int caret, int linesUp)
    {
        if (Label?.Block is not { } block)
            return;
        Rect place = block.LocateCaret(caret);
        _caret.Index = block.FindCaret(new Vector2(place.X, place.Y + place.Height * (0.5f + linesUp)));
    }

    /// <summary>The caret moves by grapheme clusters, so that it never splits an emoji or an accented letter.</summary>
    private int NextBoundary(int index) => index + StringInfo.GetNextTextElementLength(Value.AsSpan(index));

    private int PreviousBoundary(int index)
    {
        int boundary = 0;
        while (boundary < index && NextBoundary(boundary) is var next && next < index)
            boundary = next;
        return boundary;
    }
}
