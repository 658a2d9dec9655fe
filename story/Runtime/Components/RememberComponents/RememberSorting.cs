namespace TLW;

/// <summary>Saves the sorting order of the sprite on its object, which the story's sorting command may change.</summary>
public sealed class RememberSorting : Remember
{
    /// <summary>The order that releasing the sprite returns it to.</summary>
    public int previousSortingOrder;

    private SpriteRenderer Renderer => Corvel.Find.Component<SpriteRenderer>(GameObject);

    public override string SaveData() =>
        Serializer.SaveScriptData<SortingData>(
            new SortingData
            {
                objectID = constantID,
                sortingOrder = Renderer.Order,
                previousSortingOrder = previousSortingOrder,
            }
        );

    public override void LoadData(string stringData)
    {
        if (Serializer.LoadScriptData<SortingData>(stringData) is not { } data)
            return;
        Renderer.Order = data.sortingOrder;
        previousSortingOrder = data.previousSortingOrder;
    }
}

public sealed class SortingData : RememberData
{
    public int sortingOrder;
    public int previousSortingOrder;
}
