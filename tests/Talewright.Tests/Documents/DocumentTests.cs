/*
 * Checks how documents are collected, saved and opened, with three of them defined and only
 * document 1 remembering its last page. One test loads, changes and saves a collection; the other
 * follows an action list through opening and closing.
 */
namespace TLW.Tests;

public class DocumentTests : ActionListTest
{
    public DocumentTests() => KickStarter.inventoryManager.documents = [new(0), new(1) { rememberLastOpenPage = true }, new(2)];

    private static RuntimeDocuments Documents => KickStarter.runtimeDocuments;

    [Fact]
    public void The_collection_keeps_its_order_and_only_the_pages_that_are_remembered()
    {
        // Document 2 goes back from page 5 to 1 because it does not remember its page, while
        // document 1 keeps page 3. The unknown 9 is dropped with a warning, and 0 comes last
        // because it is removed and added again.
        Documents.AssignPlayerDocuments(new PlayerData { activeDocumentID = 1, collectedDocumentData = "2:5:1|9:1:0|x|0|1:3:0" });
        Documents.RemoveFromCollection(0);
        Documents.AddToCollection(0);

        PlayerData saved = Documents.SavePlayerDocuments(new PlayerData());

        Assert.Equal("2:1:1|1:3:0|0:1:0", saved.collectedDocumentData);
        Assert.Equal(1, saved.activeDocumentID);
        Assert.Contains(Logged(LogKind.Warning), line => line.Contains("Invalid Document with ID 9"));
    }

    [Fact]
    public void A_list_waits_while_its_document_is_open()
    {
        EventManager.OnDocumentOpen += document => Notes.Add($"open{document.DocumentID}");
        EventManager.OnDocumentClose += document => Notes.Add($"close{document.DocumentID}");
        ActionDocumentOpen read = ActionDocumentOpen.CreateNew(1);
        read.willWait = true;

        NewList(ActionDocumentOpen.CreateNew(0, addToCollection: true), read, new ActionNote("done")).Interact();
        Frames(10);
        // Document 1 is already open by then, so opening it again must not be announced a second
        // time.
        Documents.OpenDocument(1);
        Assert.Equal("open0 close0 open1", TakeNotes());

        Documents.CloseDocument();
        Frames(2);
        Assert.Equal("close1 done", TakeNotes());
        // Only the first action asked for its document to be collected; reading document 1 does
        // not add it.
        Assert.Equal([0], Documents.GetCollectedDocumentIDs());
    }
}
