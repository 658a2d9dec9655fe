namespace Ferrow;

/// <summary>
/// A line that the player can type. Its child "Text" shows it, and its child "Placeholder" while there is nothing. A click
/// begins the typing; Return, Escape and a click elsewhere end it. Meanwhile keys are letters, not moves.
/// </summary>
public class UiInputField : UiValue<string>
{
    private const double BlinkSeconds = 0.5;
    private const char Caret = '|';

    private int _caret;
    private double _typedAt;
    private bool _isCaretShown;

    public UiInputField() => SetQuietly("");

    /// <summary>The most characters that fit; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>True while what is typed goes here.</summary>
    internal bool IsEditing { get; private set; }

    internal override string Fit(string value) => Limit > 0 && value?.Length > Limit ? value[..Limit] : value ?? "";

    /// <summary>Takes this frame's keys.</summary>
    internal void Type(ReadOnlySpan<KeyStroke> strokes)
    {
        foreach (KeyStroke stroke in strokes)
        {
            _typedAt = GameRun.Current.Clock.RealNow;
            _caret = Math.Min(_caret, Value.Length);
            switch (stroke.Key)
            {
                case nameof(Key.Return) or nameof(Key.KeypadEnter) or nameof(Key.Escape):
                    End();
                    return;
                case nameof(Key.LeftArrow):
                    _caret = Math.Max(_caret - 1, 0);
                    break;
                case nameof(Key.RightArrow):
                    _caret = Math.Min(_caret + 1, Value.Length);
                    break;
                case nameof(Key.Home):
                    _caret = 0;
                    break;
                case nameof(Key.End):
                    _caret = Value.Length;
                    break;
                case nameof(Key.Backspace) when _caret > 0:
                    Value = Value.Remove(--_caret, 1);
                    break;
                case nameof(Key.Delete) when _caret < Value.Length:
                    Value = Value.Remove(_caret, 1);
                    break;
                case nameof(Key.None) when !char.IsControl(stroke.Character) && (Limit <= 0 || Value.Length < Limit):
                    Value = Value.Insert(_caret++, stroke.Character.ToString());
                    break;
            }
        }
        bool isCaretShown = (GameRun.Current.Clock.RealNow - _typedAt) % (2 * BlinkSeconds) < BlinkSeconds;
        if (strokes.IsEmpty && isCaretShown == _isCaretShown)
            return;
        _isCaretShown = isCaretShown;
        ShowValue();
    }

    internal override bool Accepts(UiEvent kind) => base.Accepts(kind) && !(IsEditing && kind is UiEvent.Move or UiEvent.Submit);

    internal override void EngineClick()
    {
        (IsEditing, _caret, _typedAt, _isCaretShown) = (true, Value.Length, GameRun.Current.Clock.RealNow, true);
        ShowValue();
    }

    internal override void EngineDeselect() => End();

    internal override void ShowValue()
    {
        if (Transform.Find("Placeholder") is { } placeholder)
            placeholder.GameObject.IsActive = Value.Length == 0 && !IsEditing;
        if (Transform.Find("Text")?.GameObject.Get<UiText>() is not { } text)
            return;
        // What the player types are letters, never tags.
        text.Style = text.Style with { HasTags = false };
        text.Text = IsEditing && _isCaretShown ? Value.Insert(Math.Min(_caret, Value.Length), Caret.ToString()) : Value;
    }

    private void End()
    {
        IsEditing = false;
        ShowValue();
    }
}
