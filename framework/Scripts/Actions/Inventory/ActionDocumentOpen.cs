/*
 * Opens the document that AssignValues has looked up and, with willWait set, keeps Run waiting for
 * as long as it is the active one. Run and Skip both add it to the collection first if asked to.
 * Skip then aims at the state a finished run would leave: open without willWait, closed with it.
 */
namespace TLW;

/// <summary>Opens a document, and optionally waits until the player has closed it.</summary>
public class ActionDocumentOpen : Action
{
    public int documentID;
    public int parameterID = -1;
    public bool addToCollection;

    private Document? _runtimeDocument;

    public override ActionCategory Category => ActionCategory.Document;
    public override string Title => "Open";
    public override string Description => "Opens a document, so that document menus show it.";

    private static RuntimeDocuments Documents => KickStarter.runtimeDocuments;
    /// <summary>
    /// Without the null test, an unknown document would equal an empty ActiveDocument and count as
    /// open, and a waiting Run would not end.
    /// </summary>
    private bool IsOpen => _runtimeDocument != null && Documents.ActiveDocument == _runtimeDocument;

    public static ActionDocumentOpen CreateNew(int documentID, bool addToCollection = false) =>
        new() { documentID = documentID, addToCollection = addToCollection };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _runtimeDocument = KickStarter.inventoryManager.GetDocument(AssignDocumentID(parameters, parameterID, documentID));

    public override float Run()
    {
        // Repeated calls during the wait pass this block by, so the document is collected and
        // opened just once per run.
        if (!isRunning)
        {
            Collect();
            Documents.OpenDocument(_runtimeDocument);
        }
        return WaitWhile(willWait && IsOpen);
    }

    public override void Skip()
    {
        Collect();
        if (!willWait)
            Documents.OpenDocument(_runtimeDocument);
        else if (IsOpen)
            Documents.CloseDocument();
    }

    private void Collect()
    {
        if (addToCollection)
            Documents.AddToCollection(_runtimeDocument);
    }
}
