/*
 * Keeps the current player's documents, keyed by ID, apart from the one that is open, so an
 * uncollected document can be open too. OnInitPersistentEngine must run first in a new game: it
 * empties both and puts in the documents carried from the start. AddToCollection and
 * RemoveFromCollection then change the collection, refresh the menus and raise an event, in that
 * order. SavePlayerDocuments and AssignPlayerDocuments turn the state into text and back through
 * WriteEntry and ReadEntry, which have to agree on the format.
 */
namespace TLW;

/// <summary>The documents that the current player has collected, in the order of collection, and the one that is open.</summary>
public class RuntimeDocuments : Component
{
    /// <summary>
    /// The key equals the DocumentID of its instance, and the order of entries is the order in
    /// which they are saved and listed.
    /// </summary>
    private readonly OrderedDictionary<int, DocumentInstance> _collected = [];

    public DocumentInstance? ActiveDocumentInstance { get; private set; }
    public Document? ActiveDocument => ActiveDocumentInstance?.Document;

    public override void OnEnable() => EventManager.OnInitialiseScene += OnInitialiseScene;

    public override void OnDisable() => EventManager.OnInitialiseScene -= OnInitialiseScene;

    /// <summary>
    /// Replaces the whole state without raising open, close, add or remove events.
    /// </summary>
    public void OnInitPersistentEngine()
    {
        ActiveDocumentInstance = null;
        _collected.Clear();
        GetDocumentsOnStart();

        // With player switching, the first player's collection is read from its record when it spawns.
        SaveSystem saves = KickStarter.saveSystem;
        // The record has to receive the starting documents now, or reading it at the spawn would
        // replace them with whatever it held before.
        if (PlayerInventories.IsPerPlayer && saves.GetPlayerData(saves.CurrentPlayerID) is { } record)
            SavePlayerDocuments(record);
    }

    /// <summary>Opens the document, collected or not, and closes the one that was open.</summary>
    public void OpenDocument(Document? document)
    {
        if (document == null || document == ActiveDocument)
            return;
        // Closing comes first, so listeners hear of the old document's end before the new one's
        // start.
        CloseDocument();
        // An uncollected document gets an instance of its own, whose page and read mark are not
        // saved because only collected ones are written.
        ActiveDocumentInstance = GetCollectedDocumentInstance(document) ?? new DocumentInstance(document);
        EventManager.Call_OnHandleDocument(ActiveDocumentInstance, true);
    }

    public void OpenDocument(int documentID)
    {
        // A negative ID means no document, as in a save made with nothing open, and leaves the
        // current state alone.
        if (documentID >= 0)
            OpenDocument(KickStarter.inventoryManager.GetDocument(documentID));
    }

    public void CloseDocument()
    {
        if (ActiveDocumentInstance is not { } closing)
            return;
        // Listeners are told while the document is still the active one, so they can still read it
        // from here.
        EventManager.Call_OnHandleDocument(closing, false);

        // A listener may have opened the next document.
        if (ActiveDocumentInstance == closing)
            ActiveDocumentInstance = null;
    }

    public bool DocumentIsInCollection(int documentID) => _collected.ContainsKey(documentID);

    public void AddToCollection(Document? document)
    {
        // A second copy is refused, which keeps the page and read mark of the instance already
        // collected.
        if (document == null || DocumentIsInCollection(document.ID))
            return;
        DocumentInstance added = new(document);
        _collected[document.ID] = added;
        RuntimeInventory.RefreshMenus();
        EventManager.Call_OnAddRemoveDocument(added, true);
    }

    public void AddToCollection(int documentID) => AddToCollection(KickStarter.inventoryManager.GetDocument(documentID));

    public void RemoveFromCollection(Document? document) => RemoveFromCollection(document?.ID ?? -1);

    public void RemoveFromCollection(int documentID)
    {
        // An ID that is not collected causes no refresh and no event. A removed document that is
        // open stays open.
        if (!_collected.Remove(documentID, out DocumentInstance? removed))
            return;
        RuntimeInventory.RefreshMenus();
        EventManager.Call_OnAddRemoveDocument(removed, false);
    }

    /// <summary>
    /// Unlike RemoveFromCollection, this raises no event for the documents that go.
    /// </summary>
    public void ClearCollection()
    {
        _collected.Clear();
        RuntimeInventory.RefreshMenus();
    }

    public bool HasBeenRead(Document? document) => HasBeenRead(document?.ID ?? -1);

    /// <summary>
    /// An uncollected document counts as unread, even while it is open.
    /// </summary>
    public bool HasBeenRead(int documentID) => GetCollectedDocumentInstance(documentID) is { hasBeenViewed: true };

    public DocumentInstance? GetCollectedDocumentInstance(Document? document) => GetCollectedDocumentInstance(document?.ID ?? -1);

    public DocumentInstance? GetCollectedDocumentInstance(int documentID) => _collected.GetValueOrDefault(documentID);

    /// <summary>
    /// Pages count from 1 here, which is also the answer for null and for documents that do not
    /// remember their page.
    /// </summary>
    public int GetLastOpenPage(DocumentInstance? instance) =>
        instance is { Document.rememberLastOpenPage: true } ? instance.lastOpenPage : 1;

    public void SetLastOpenPage(DocumentInstance? instance, int page)
    {
        if (instance is { Document.rememberLastOpenPage: true })
            instance.lastOpenPage = page;
    }

    /// <summary>The collected documents; of the given categories only, when there is a list.</summary>
    public int[] GetCollectedDocumentIDs(IReadOnlyList<int>? categoryIDs = null) =>
        [
            .. _collected
                .Values.Where(document => categoryIDs?.Contains(document.CategoryID) ?? true)
                .Select(static document => document.DocumentID),
        ];

    /// <summary>Writes the collection as "ID:last page:read", joined by "|".</summary>
    public PlayerData SavePlayerDocuments(PlayerData playerData)
    {
        // -1 records that nothing is open; OpenDocument ignores it on loading.
        playerData.activeDocumentID = ActiveDocumentInstance?.DocumentID ?? -1;
        playerData.collectedDocumentData = string.Join('|', _collected.Values.Select(WriteEntry));
        // Last pages travel inside the entries of collectedDocumentData, and AssignPlayerDocuments
        // does not read this field.
        playerData.lastOpenDocumentPagesData = "";
        return playerData;
    }

    public void AssignPlayerDocuments(PlayerData playerData)
    {
        _collected.Clear();
        foreach (string entry in (playerData.collectedDocumentData ?? "").Split('|'))
        {
            // Unreadable entries are skipped without giving up the rest. If an ID occurs twice,
            // the later entry replaces the earlier one.
            if (ReadEntry(entry.Split(':')) is { } document)
                _collected[document.DocumentID] = document;
        }

        // An open document would otherwise stay the instance from before the load, whose page is no longer saved.
        if (ActiveDocumentInstance?.DocumentID == playerData.activeDocumentID)
            ActiveDocumentInstance = GetCollectedDocumentInstance(playerData.activeDocumentID) ?? ActiveDocumentInstance;
        RuntimeInventory.RefreshMenus();
        // If the ID leads to the document that is already open, OpenDocument returns early and no
        // event is raised.
        OpenDocument(playerData.activeDocumentID);
    }

    /// <summary>
    /// Document 3, last open at page 2 and read, becomes "3:2:1".
    /// </summary>
    private static string WriteEntry(DocumentInstance document) =>
        $"{SaveText.Of(document.DocumentID)}:{SaveText.Of(document.lastOpenPage)}:{(document.hasBeenViewed ? '1' : '0')}";

    /// <summary>
    /// Reverses WriteEntry and tolerates missing pieces: "3" alone gives document 3, unread, with
    /// its initial page.
    /// </summary>
    private DocumentInstance? ReadEntry(string[] pieces)
    {
        // Split returns at least one piece, so the first index exists even for an empty entry.
        if (!SaveText.TryInt(pieces[0], out int documentID) || documentID < 0)
            return null;
        DocumentInstance document = new(documentID);
        if (pieces.Length > 1 && SaveText.TryInt(pieces[1], out int page))
            SetLastOpenPage(document, page);
        document.hasBeenViewed = pieces.Length > 2 && SaveText.Int(pieces[2]) == 1;
        return DocumentInstance.IsValid(document) ? document : null;
    }

    private void GetDocumentsOnStart()
    {
        if (KickStarter.Optional.inventoryManager is not { } manager)
        {
            TLWDebug.LogError(RuntimeInventory.NoManagerError);
            return;
        }
        // Assigning by key lets a later document with the same ID replace an earlier one, where
        // Add would throw.
        foreach (Document document in manager.documents.Where(static document => document.carryOnStart))
            _collected[document.ID] = new DocumentInstance(document);
    }

    /// <summary>
    /// The open document is dropped without a close event when a scene is initialised.
    /// </summary>
    private void OnInitialiseScene() => ActiveDocumentInstance = null;
}
