/*
 * Runs the action list when a matching document joins or leaves the collection, and hands on its
 * ID. RuntimeDocuments raises no such event when it loads or clears a collection.
 */
namespace TLW;

/// <summary>The player gains or loses a document.</summary>
public class EventDocumentAddRemove : EventBase
{
    public AddRemove addRemove;
    /// <summary>
    /// A negative value accepts every document. 0 is an ordinary ID and matches only document 0.
    /// </summary>
    public int documentID = -1;

    public override string EventName => addRemove == AddRemove.Add ? "OnDocumentAdd" : "OnDocumentRemove";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Document, "Document")];

    public override void Register()
    {
        EventManager.OnDocumentAdd += OnDocumentAdd;
        EventManager.OnDocumentRemove += OnDocumentRemove;
    }

    public override void Unregister()
    {
        EventManager.OnDocumentAdd -= OnDocumentAdd;
        EventManager.OnDocumentRemove -= OnDocumentRemove;
    }

    private void OnDocumentAdd(DocumentInstance document)
    {
        if (addRemove == AddRemove.Add && Matches(documentID, document.DocumentID))
            Run(document.DocumentID);
    }

    private void OnDocumentRemove(DocumentInstance document)
    {
        if (addRemove == AddRemove.Remove && Matches(documentID, document.DocumentID))
            Run(document.DocumentID);
    }
}
