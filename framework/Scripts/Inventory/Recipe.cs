namespace TLW;

/// <summary>What inventory items can be made into.</summary>
public class Recipe
{
    public int id;
    public string label = "";
}
