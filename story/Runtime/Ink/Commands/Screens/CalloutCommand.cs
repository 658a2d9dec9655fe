namespace Corvel;

/// <summary><c>$callout(key, [isError])</c> shows a translated system text in the callout banner.</summary>
public sealed class CalloutCommand : InkCommand
{
    private KnownSystemText _translation;
    private bool _isError;

    protected override void BindInk()
    {
        _translation = NextEnum<KnownSystemText>();
        _isError = HasMoreParams && NextBool();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        CalloutUILogic.QueueMessage(TranslationUtils.GetSystemTextInGame(_translation), _isError);
        return defaultPauseTime;
    }
}
