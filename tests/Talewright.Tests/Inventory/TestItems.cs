namespace TLW.Tests;

/// <summary>A game with five items, and a short notation for slots: "coin3 _ key" is three coins, a gap and the key.</summary>
public static class TestItems
{
    public const int DoorKey = 0;
    public const int Coin = 1;
    public const int Rope = 2;
    public const int Gem = 3;
    public const int Hook = 4;
    public const int Tools = 0;
    public const int Treasure = 1;

    public static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    public static InvCollection Carried => Inventory.PlayerInvCollection;
    public static string Selected => Describe(Inventory.SelectedInstance);

    public static TestRun Open(bool canReorder = false, Action<SettingsManager>? set = null) => TestRun.Open("Yard", settings =>
        {
            Define();
            settings.canReorderItems = canReorder;
            set?.Invoke(settings);
        });

    /// <summary>Coins and gems stack up to five; the tools do not stack.</summary>
    public static void Define()
    {
        InventoryManager manager = KickStarter.inventoryManager;
        manager.bins = [new InvBin { id = Tools }, new InvBin { id = Treasure }];
        foreach (string label in (string[])["key", "coin", "rope", "gem", "hook"])
        {
            bool isTreasure = label is "coin" or "gem";
            manager.items.Add(
                new InvItem
                {
                    id = manager.items.Count,
                    label = label,
                    canCarryMultiple = isTreasure,
                    maxCount = 5,
                    binID = isTreasure ? Treasure : Tools,
                    tex = new Texture(40, 40),
                }
            );
        }
    }

    public static InvItem Item(int id) => KickStarter.inventoryManager.GetItem(id)!;

    public static InvInstance? Stack(string slot) =>
        slot == "_" ? null : new InvInstance(slot.TrimEnd([.. "0123456789"]), char.IsDigit(slot[^1]) ? slot[^1] - '0' : 1);

    public static InvCollection Fill(InvCollection collection, string slots)
    {
        collection.invInstances.Clear();
        collection.invInstances.AddRange(slots.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Stack));
        return collection;
    }

    public static void Carry(string slots) => Inventory.AssignPlayerInventory(Fill(new InvCollection(), slots));

    public static Container Chest(string slots = "", int maxSlots = 0, int? category = null)
    {
        Container chest = new GameObject("Chest").Add<Container>();
        chest.maxSlots = maxSlots;
        chest.limitToCategory = category != null;
        chest.categoryIDs = [category ?? 0];
        chest.InvCollection = Fill(new InvCollection(), slots);
        return chest;
    }

    /// <summary>A rope and two coins make a hook.</summary>
    public static Recipe DefineHookRecipe()
    {
        Recipe recipe = new()
        {
            resultID = Hook,
            ingredients = [new() { itemID = Coin, amount = 2 }, new() { itemID = Rope, slotNumber = 3 }],
        };
        KickStarter.inventoryManager.recipes.Add(recipe);
        return recipe;
    }

    /// <summary>A list that adds its name to the log when it runs.</summary>
    public static ActionListAsset Noting(List<string> log, string name) =>
        new() { Name = name, actions = [new ActionNote { OnRun = () => log.Add(name) }] };

    public static string Slots(this InvCollection collection) => string.Join(' ', collection.invInstances.Select(Describe));

    public static string Slots(this Container container) => container.InvCollection.Slots();

    public static string Describe(InvInstance? stack) =>
        InvInstance.IsValid(stack) ? $"{stack.invItem!.label}{(stack.count > 1 ? stack.count : "")}" : "_";
}
