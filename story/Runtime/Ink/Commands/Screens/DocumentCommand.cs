namespace Corvel;

/// <summary><c>$document(title, None|Pausing|PausingAndBlocking)</c> opens a document.</summary>
public sealed class DocumentCommand : InkCommand
{
    private Document _document = null!;
    private DocumentBlockingType _blockingType;

    /// <summary>The title of the current input method's own version of a document, if it has one.</summary>
    public static string ResolveDocumentTitle(string title) =>
        RuntimeGameState.InputHandlerInfo.Settings.DocumentReplacements.GetValueOrDefault(title, title);

    protected override void BindInk()
    {
        _document = NextDocument();
        _blockingType = NextEnum<DocumentBlockingType>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // In an automated playthrough nobody would close it.
        if (!RuntimeGameState.IsRunningAutomation)
            RuntimeMenu.NavigateToDocument(_document, _blockingType);
        return defaultPauseTime;
    }
}
