namespace TLW;

/// <summary>A category of items, documents or objectives.</summary>
public class InvBin
{
    public string label = "";
    public int id;
    public bool notForItems;
    public bool forObjectives;
    public bool forDocuments;

    public InvBin() { }

    /// <summary>A new category for a list whose categories have the given IDs.</summary>
    public InvBin(int[] idArray)
    {
        id = NewID.For(idArray);
        label = $"Category {id + 1}";
    }

    public bool forItems
    {
        get => !notForItems;
        set => notForItems = !value;
    }
}
