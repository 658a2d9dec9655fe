/*
 * Turns a document ID into a Document through inventoryManager and changes the collection kept by
 * runtimeDocuments as documentCollectionMethod says. AssignValues must come before Run when the ID
 * is given by a parameter, because Run reads documentID. The work is done in one call, without
 * waiting.
 */
namespace TLW;

/// <summary>Adds a document to the player's collection, removes it, or clears the collection.</summary>
public class ActionDocumentCollection : Action
{
    public enum DocumentCollectionMethod
    {
        Add,
        Remove,
        Clear,
    }

    public int documentID;
    public int parameterID = -1;
    public DocumentCollectionMethod documentCollectionMethod;

    public override ActionCategory Category => ActionCategory.Document;
    public override string Title => "Add or remove";
    public override string Description => "Adds a document to the player's collection or removes it.";

    public static ActionDocumentCollection CreateNew(int documentID, DocumentCollectionMethod method) =>
        new() { documentID = documentID, documentCollectionMethod = method };

    /// <summary>
    /// Replaces documentID itself, so the lookup in Run works with the resolved ID.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        documentID = AssignDocumentID(parameters, parameterID, documentID);

    public override float Run()
    {
        if (KickStarter.inventoryManager.GetDocument(documentID) is not { } document)
            return 0;

        switch (documentCollectionMethod)
        {
            case DocumentCollectionMethod.Add:
                // The collection takes the Document object and not its ID, which is why Run looks
                // it up first. An ID without a document adds nothing.
                KickStarter.runtimeDocuments.AddToCollection(document);
                break;
            case DocumentCollectionMethod.Remove:
                KickStarter.runtimeDocuments.RemoveFromCollection(document);
                break;
            case DocumentCollectionMethod.Clear:
                KickStarter.runtimeDocuments.ClearCollection();
                break;
        }
        return 0;
    }
}
