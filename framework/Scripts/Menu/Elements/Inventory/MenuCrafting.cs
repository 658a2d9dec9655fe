namespace TLW;

public enum CraftingElementType
{
    Ingredients,
    Output,
}

/// <summary>The ingredient slots of a crafting station, or its output slot, which shows the result and crafts it on a click.</summary>
public class MenuCrafting : MenuItemSlots
{
    public CraftingElementType craftingType;

    /// <summary>The title of the ingredients element that an output reads; empty finds the first in the menu.</summary>
    public string linkedIngredients = "";

    /// <summary>Shows the result as soon as the ingredients match, instead of when <see cref="SetOutput"/> is called.</summary>
    public bool autoCreate = true;
    public bool preventDefaultClicks; // a click on the output does not craft
    public ActionListAsset? actionListOnWrongIngredients;

    public MenuCrafting() => numSlots = 4;

    /// <summary>The recipe whose result the output shows.</summary>
    public Recipe? ActiveRecipe { get; private set; }

    public InvCollection IngredientsInvCollection =>
        Inventory.GetIngredientsInvCollection(parentMenu?.title ?? "", IsOutput ? FindIngredientsTitle() : title);

    private bool IsOutput => craftingType == CraftingElementType.Output;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        LinkItemSlots(menu, canvas, addEventListeners, UIPointerState.PointerClick);

    public override void RecalculateSize(MenuSource source)
    {
        if (IsOutput)
            numSlots = 1;
        PopulateList();
        base.RecalculateSize(source);
    }

    public void PopulateList()
    {
        if (!IsOutput)
            InvInstances = IngredientsInvCollection.invInstances;
        else if (autoCreate)
            SetOutput();
        else if (Inventory.CalculateRecipe(IngredientsInvCollection) != ActiveRecipe)
            ClearOutput();
    }

    /// <summary>Shows what the ingredients make. They are only used up when the result is taken.</summary>
    public void SetOutput()
    {
        if (!IsOutput)
            return;

        InvItem? shownBefore = GetItem(0);
        ClearOutput();
        if (Inventory.CalculateRecipe(IngredientsInvCollection) is not { } recipe)
        {
            if (!autoCreate)
                actionListOnWrongIngredients.OrNull()?.Interact();
            return;
        }
        if (KickStarter.inventoryManager.GetItem(recipe.resultID) is not { } item || !IsAllowed(item))
            return;

        // Listed before the list runs: a recalculation that it causes must not take the result for a new one.
        InvInstance result = new(item);
        ActiveRecipe = recipe;
        InvInstances = [result];
        if (recipe.actionListOnCreate.OrNull() is { } list && !KickStarter.actionListAssetManager.IsListRunning(list))
            TaleGame.RunActionListAsset(list);
        if (item != shownBefore)
            EventManager.Call_OnCraftingSucceed(recipe, result);
    }

    public override string GetHotspotLabelOverride(int slot, int language) =>
        IsButtonDisabled(slot) ? "" : GetLabel(slot, language);

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return false;

        bool isHandled = IsOutput ? ClickOutput(menu, mouseState) : HandleDefaultClick(mouseState, slot);
        RuntimeInventory.RefreshMenus();
        menu.Recalculate();
        return isHandled && base.ProcessClick(menu, slot, mouseState);
    }

    /// <summary>Puts the selected item into an ingredient slot, or takes an ingredient out.</summary>
    public bool HandleDefaultClick(MouseState mouseState, int slot)
    {
        InvCollection ingredients = IngredientsInvCollection;
        InvInstance? clicked = ingredients.GetInstanceAtIndex(slot);
        if (mouseState == MouseState.RightClick)
            return ReleaseSelection(clicked);
        if (mouseState != MouseState.SingleClick)
            return false;

        if (Inventory.SelectedItem is not { } selectedItem)
            return clicked != null && TakeIngredient(clicked, ingredients);
        if (clicked is { IsSelected: true } && clicked.CanStack())
        {
            clicked.AddStack();
            return true;
        }
        if (!IsAllowed(selectedItem))
            return false;
        ingredients.Insert(Inventory.SelectedInstance, slot, OccupiedSlotBehaviour.FailTransfer);
        Inventory.SetNull();
        return true;
    }

    /// <summary>Crafts the result that is shown.</summary>
    public bool ClickOutput(Menu menu, MouseState mouseState)
    {
        InvCollection ingredients = IngredientsInvCollection;
        if (mouseState != MouseState.SingleClick || ActiveRecipe is not { } recipe || !recipe.CanBeCrafted(ingredients))
            return false;
        if (Inventory.SelectedItem != null || preventDefaultClicks)
            return true;

        bool isCrafted = Inventory.PerformCrafting(
            recipe,
            ingredients,
            selectAfter: recipe.onCreateRecipe == OnCreateRecipe.SelectItem
        );
        if (isCrafted && recipe.onCreateRecipe == OnCreateRecipe.RunActionList)
            TaleGame.RunActionListAsset(recipe.invActionList);
        return true;
    }

    private bool TakeIngredient(InvInstance ingredient, InvCollection ingredients)
    {
        if (containerSelectMode == ContainerSelectMode.SelectItemOnly)
            ingredient.Select();
        else if (containerSelectMode != ContainerSelectMode.CustomScript)
            MoveToInventory(ingredient, ingredients);
        return true;
    }

    private void ClearOutput()
    {
        ActiveRecipe = null;
        InvInstances = [];
    }

    private bool IsAllowed(InvItem item)
    {
        if (!limitToCategory)
            return true;
        bool isListed = categoryIDs.Count == 0 || categoryIDs.Contains(item.binID);
        return isListed && (item.binID < 0 || KickStarter.inventoryManager.IsInItemsCategory(item.binID));
    }

    private string FindIngredientsTitle()
    {
        if (linkedIngredients.Length > 0)
            return linkedIngredients;
        if (parentMenu?.elements.Find(static element => element is MenuCrafting { IsOutput: false }) is { } ingredients)
            return linkedIngredients = ingredients.title;

        TLWDebug.LogWarning(
            $"Crafting Output element '{title}' cannot find an associated Ingredients element in the same Menu '{parentMenu?.title}'"
        );
        return title;
    }
}
