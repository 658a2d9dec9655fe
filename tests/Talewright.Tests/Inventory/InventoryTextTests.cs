/*
 * Checks the text in which inventories are saved: its exact layout, the round trip of one item
 * with its own properties and interactions, and the reading of damaged entries. One test goes
 * through SaveSystem instead and brings back items, selection, a container, documents and
 * objectives together.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

public class InventoryTextTests
{
    [Fact]
    public void The_text_has_one_entry_a_slot()
    {
        using var run = Open(canReorder: true);
        Item(DoorKey).vars = [new(0, VariableType.Integer) { val = 7 }, new(1, VariableType.String) { textVal = "red" }];
        Carry("coin3 _ key");

        // Entries are divided by | and start with item ID and count; -1:0 stands for the gap. The
        // key's properties are joined by #, each as ID and value, and a string adds its line ID:
        // 1_red_-1.
        Assert.Equal("1:3:_:#:#:|-1:0:_:_:_:_|0:1:0_7#1_red_-1:#:#:", Carried.GetSaveData());
    }

    [Fact]
    public void Properties_and_switched_interactions_survive_the_text()
    {
        // Contains the separators of the format, so it survives only if they are escaped.
        const string Inscription = "a_b#c:d|e_";
        using var run = Open(set: settings =>
        {
            settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
            settings.inventoryInteractions = InventoryInteractions.Multiple;
        });
        Item(DoorKey).vars = [new(0, VariableType.String), new(1, VariableType.Float), new(2, VariableType.Vector3)];
        Item(DoorKey).interactions = [new(new CursorIcon { id = 5 }) { disabledOnStart = true }, new(new CursorIcon { id = 6 })];
        Item(DoorKey).combineInteractions = [new(Rope), new(Hook)];
        // Made after the item is set up, because the instance takes its properties and
        // interactions from the item.
        InvInstance key = new(DoorKey);
        key.GetProperty(0)!.SetStringValue(Inscription, 12);
        key.GetProperty(1)!.floatVal = -1.5f;
        key.GetProperty(2)!.vector3Val = new Vector3(1, 2.5f, 3);
        key.SetInteractionState(5, true, findByIconID: true);
        key.SetCombineInteractionState(Hook, false, findByCombineID: true);

        InvInstance loaded = InvInstance.LoadData(key.GetSaveData())!;

        Assert.True(loaded.IsMatch(key));
        // Shows that IsMatch looks at these states; otherwise the assertion before it would prove
        // nothing.
        Assert.False(loaded.IsMatch(new InvInstance(DoorKey)));
        Assert.Equal((Inscription, 12), (loaded.invVars[0].textVal, loaded.invVars[0].textValLineID));
        Assert.Equal([5, 6], loaded.enabledInteractions.Select(interaction => interaction.icon.id));
        Assert.Equal([Rope], loaded.enabledCombineInteractions.Select(combination => combination.combineID));
        // A text without states gives the item's defaults: icon 5 starts disabled, so 6 comes
        // first.
        Assert.Equal(6, InvInstance.LoadData("0:1")!.GetFirstStandardIcon());
    }

    [Fact]
    public void A_saved_game_brings_back_items_ingredients_containers_documents_and_objectives()
    {
        using var run = Open();
        KickStarter.inventoryManager.documents = [new(0)];
        KickStarter.inventoryManager.objectives = [new()];
        Container chest = Chest("gem2", maxSlots: 1);
        chest.GameObject.Add<RememberContainer>().constantID = 31;
        Carry("key");
        Fill(Inventory.GetIngredientsInvCollection("Crafting", "Bench"), "_ coin3");
        Inventory.SelectItemByID(DoorKey);
        KickStarter.runtimeDocuments.AddToCollection(0);
        KickStarter.runtimeObjectives.SetObjectiveState(0, 0);
        // Saving and loading finish some frames after they are asked for. Both events raise this
        // one count, so 1 means saved and 2 means loaded.
        int finished = 0;
        EventManager.OnFinishSaving += _ => finished++;
        EventManager.OnFinishLoading += _ => finished++;
        SaveSystem.SaveGame(1);
        run.Await(() => finished == 1);

        // Everything saved is changed first, so that the assertions can hold only if loading
        // restores it.
        Carry("rope");
        chest.RemoveAll();
        KickStarter.runtimeDocuments.ClearCollection();
        KickStarter.runtimeObjectives.SetObjectiveState(0, 1);
        SaveSystem.LoadGame(1);
        run.Await(() => finished == 2);

        // The three coins lay on the crafting bench when the game was saved; they come back among
        // the carried items, behind the key.
        Assert.Equal(("key coin3", "key", "gem2"), (Carried.Slots(), Selected, chest.Slots()));
        // The chest's limit of one slot still holds after loading, and the gems fill it.
        Assert.False(chest.InvCollection.CanAccept(new InvInstance(Rope)));
        Assert.True(KickStarter.runtimeDocuments.DocumentIsInCollection(0));
        Assert.Equal(0, KickStarter.runtimeObjectives.GetObjectiveState(0)?.ID);
    }

    [Fact]
    public void Malformed_entries_are_reported_and_the_rest_is_read()
    {
        using var run = Open();

        // Only the last two entries give items: 3:2 is read in spite of the junk in its later
        // fields, and 0:1 is intact.
        InvCollection loaded = InvCollection.LoadData("x:1|2|99:1|-4:1|1:y|3:2:junk_#_:z:z|0:1");

        Assert.Equal("gem2 key", loaded.Slots());
        // Five entries are skipped, but just two of them are reported as malformed.
        Assert.Equal(2, run.Logged(LogKind.Warning).Count(line => line.Contains("malformed inventory entry")));
    }
}
