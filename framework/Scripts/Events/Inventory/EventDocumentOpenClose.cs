/*
 * Runs the action list when a matching document is opened or closed, and hands on its ID. The
 * document need not be collected, since RuntimeDocuments also opens uncollected ones.
 */
namespace TLW;

/// <summary>A document is opened or closed.</summary>
public class EventDocumentOpenClose : EventBase
{
    public OpenClose openClose;
    public int documentID = -1;

    public override string EventName => openClose == OpenClose.Open ? "OnDocumentOpen" : "OnDocumentClose";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Document, "Document")];

    public override void Register()
    {
        EventManager.OnDocumentOpen += OnDocumentOpen;
        EventManager.OnDocumentClose += OnDocumentClose;
    }

    public override void Unregister()
    {
        EventManager.OnDocumentOpen -= OnDocumentOpen;
        EventManager.OnDocumentClose -= OnDocumentClose;
    }

    private void OnDocumentOpen(DocumentInstance document)
    {
        if (openClose == OpenClose.Open && Matches(documentID, document.DocumentID))
            Run(document.DocumentID);
    }

    private void OnDocumentClose(DocumentInstance document)
    {
        // When one document replaces another, RuntimeDocuments announces the close first, so a
        // list for closing starts before one for opening.
        if (openClose == OpenClose.Close && Matches(documentID, document.DocumentID))
            Run(document.DocumentID);
    }
}
