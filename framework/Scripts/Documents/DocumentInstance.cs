using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>A document that is open or collected, with what the player has done with it.</summary>
public class DocumentInstance
{
    public int lastOpenPage = 1;
    public bool hasBeenViewed;

    private readonly Dictionary<int, Texture> _textureOverrides = [];

    public DocumentInstance(Document? document)
        : this(document, "Invalid Document") { }

    public DocumentInstance(int documentID)
        : this(KickStarter.inventoryManager.GetDocument(documentID), $"Invalid Document with ID {documentID}") { }

    private DocumentInstance(Document? document, string warningIfMissing)
    {
        Document = document;
        if (document == null)
            TLWDebug.LogWarning(warningIfMissing);
        else if (!KickStarter.inventoryManager.IsInDocumentsCategory(document.binID))
            document.binID = KickStarter.inventoryManager.GetFirstDocumentsCategoryID();
    }

    public Document? Document { get; }
    public int DocumentID => Document?.ID ?? -1;
    public int CategoryID => Document?.binID ?? -1;

    public static bool IsValid([NotNullWhen(true)] DocumentInstance? instance) => instance?.Document != null;

    /// <summary>The picture of a page, counted from 0.</summary>
    public Texture? GetPageTexture(int pageNumber) =>
        _textureOverrides.GetValueOrDefault(pageNumber) ?? Document?.pages.ElementAtOrDefault(pageNumber)?.texture;

    /// <summary>Overrides the picture of a page; null restores the definition's.</summary>
    public void SetPageTexture(int pageNumber, Texture? texture)
    {
        if (texture == null)
            _textureOverrides.Remove(pageNumber);
        else
            _textureOverrides[pageNumber] = texture;
    }
}
