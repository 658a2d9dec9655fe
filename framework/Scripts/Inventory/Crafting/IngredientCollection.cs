namespace TLW;

/// <summary>A crafting area: the items that lie in the ingredient slots of one crafting element.</summary>
public class IngredientCollection(string menuName, string elementName)
{
    public string MenuName { get; } = menuName;
    public string ElementName { get; } = elementName;
    public InvCollection InvCollection { get; } = new();

    public bool Matches(string menuName, string elementName) => MenuName == menuName && ElementName == elementName;
}
