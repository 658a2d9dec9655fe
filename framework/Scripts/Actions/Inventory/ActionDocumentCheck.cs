/*
 * Asks runtimeDocuments whether the collection contains the document ID, which AssignValues may
 * first replace with a parameter's value.
 */
namespace TLW;

/// <summary>Checks whether the player has collected a document.</summary>
public class ActionDocumentCheck : ActionCheck
{
    public int documentID;
    public int parameterID = -1;

    public override ActionCategory Category => ActionCategory.Document;
    public override string Title => "Check";
    public override string Description => "Checks whether the player has collected a document.";

    public static ActionDocumentCheck CreateNew(int documentID) => new() { documentID = documentID };

    /// <summary>
    /// Overwrites the public field that CheckCondition reads, so a parameter takes effect only once
    /// this has been called.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        documentID = AssignDocumentID(parameters, parameterID, documentID);

    public override bool CheckCondition() => KickStarter.runtimeDocuments.DocumentIsInCollection(documentID);
}
