/*
 * Stores the authored inventory data and looks entries up by ID, name or category. Lookups search
 * the lists from the start on each call, so edits show at once and the first of several entries
 * with the same ID wins. An unknown ID gives null, an empty label or false rather than an
 * exception. Categories are shared: one bin can be flagged for items, documents and objectives at
 * once.
 */
namespace TLW;

/// <summary>The game's items, recipes, documents and objectives.</summary>
public class InventoryManager : DataAsset
{
    public List<InvItem> items = [];
    public List<InvBin> bins = [];
    public List<InvVar> invVars = [];

    // Fallback lists for uses that no item or hotspot defines
    public ActionListAsset? unhandledCombine;
    public ActionListAsset? unhandledHotspot;
    public ActionListAsset? unhandledGive;
    public bool passUnhandledHotspotAsParameter;

    public List<Recipe> recipes = [];
    public List<Document> documents = [];
    public List<Objective> objectives = [];
    public ObjectiveStateLabel objectiveStateActiveLabel = new() { label = "Active" };
    public ObjectiveStateLabel objectiveStateCompleteLabel = new() { label = "Complete" };
    public ObjectiveStateLabel objectiveStateFailLabel = new() { label = "Fail" };

    public InvItem? GetItem(int id) => items.Find(item => item.id == id);

    /// <summary>
    /// Compares the label exactly, including case, so renaming an item breaks callers that use the
    /// old name.
    /// </summary>
    public InvItem? GetItem(string name) => items.Find(item => item.label == name);

    /// <summary>
    /// An empty result means either that no item has this ID or that its label is null.
    /// </summary>
    public string GetLabel(int id) => GetItem(id)?.label ?? "";

    /// <summary>
    /// Negative IDs stand for no property and are refused before the search.
    /// </summary>
    public InvVar? GetProperty(int ID) => ID < 0 ? null : invVars.Find(property => property.id == ID);

    public Document? GetDocument(int ID) => documents.Find(document => document.ID == ID);

    public Objective? GetObjective(int ID) => objectives.Find(objective => objective.ID == ID);

    public Recipe? GetRecipe(int id) => recipes.Find(recipe => recipe.id == id);

    public InvBin? GetCategory(int categoryID) => bins.Find(bin => bin.id == categoryID);

    /// <summary>
    /// Follows the order of the list, not of the IDs: if bins 4 and 2 both hold items and 4 comes
    /// first, the result is 4. Without such a bin it is -1.
    /// </summary>
    public int GetFirstItemsCategoryID() => bins.Find(bin => bin.forItems)?.id ?? -1;

    public int GetFirstDocumentsCategoryID() => bins.Find(bin => bin.forDocuments)?.id ?? -1;

    public int GetFirstObjectivessCategoryID() => bins.Find(bin => bin.forObjectives)?.id ?? -1;

    /// <summary>
    /// An unknown category gives false, since null does not match the pattern.
    /// </summary>
    public bool IsInItemsCategory(int binID) => GetCategory(binID) is { forItems: true };

    public bool IsInDocumentsCategory(int binID) => GetCategory(binID) is { forDocuments: true };

    public bool IsInObjectivesCategory(int binID) => GetCategory(binID) is { forObjectives: true };

    /// <summary>
    /// Builds a new array in list order, empty if nothing matches; changing the array does not
    /// change the list.
    /// </summary>
    public InvItem[] GetItemsInCategory(int categoryID) => [.. items.Where(item => item.binID == categoryID)];

    public Document[] GetDocumentsInCategory(int categoryID) => [.. documents.Where(document => document.binID == categoryID)];

    /// <summary>Whether each playable character has its own progress in this objective.</summary>
    public bool ObjectiveIsPerPlayer(int objectiveID)
    {
        // Without player switching the answer is false whatever the objective says. This comes
        // before the lookup, so an unknown ID causes no warning here.
        if (KickStarter.settingsManager.playerSwitching == PlayerSwitching.DoNotAllow)
            return false;
        if (GetObjective(objectiveID) is { } objective)
            return objective.perPlayer;
        // Reached only when the lookup found nothing; the caller then gets the same answer as for
        // a shared objective.
        TLWDebug.LogWarning($"An Objective with ID={objectiveID} could not be found.");
        return false;
    }
}
