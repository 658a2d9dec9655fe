namespace Corvel;

/// <summary><c>$textKey(object, key)</c> puts a translated system text into a text widget.</summary>
public sealed class TextKeyCommand : InkCommand
{
    private UiText _textControl = null!;
    private KnownSystemText _translationKey;

    protected override void BindInk()
    {
        _textControl = NextRequiredComponent<UiText>();
        _translationKey = NextEnum<KnownSystemText>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        _textControl.Text = TranslationUtils.GetSystemTextInGame(_translationKey);
        return 0;
    }
}
