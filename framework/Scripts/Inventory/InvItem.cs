/*
 * Holds an item's shared definition, whose label GetLabel looks up by line ID in the requested
 * language.
 */
namespace TLW;

/// <summary>The definition of an inventory item.</summary>
public class InvItem
{
    public int id;
    public string label = "";
    public int lineID = -1;
    public int binID;

    public string GetLabel(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(label, lineID, languageNumber, TLW_TextType.InventoryItem);
}
