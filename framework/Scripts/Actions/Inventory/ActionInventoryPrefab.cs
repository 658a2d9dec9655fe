/*
 * Moves an item between the scene and a player's inventory or a Container, in the direction that
 * method gives. AssignValues resolves the references for that direction, and Run then leads to
 * Spawn or PickUp. EditSource gives both directions access to the chosen collection. Both store
 * the moved item in ResultOfRun, from which Skip can restore the scene without moving the item a
 * second time.
 */
namespace TLW;

/// <summary>Spawns an item into the scene as a <see cref="SceneItem"/>, or picks such an object up.</summary>
public class ActionInventoryPrefab : Action
{
    public enum Method
    {
        ItemToScene,
        SceneToItem,
    }

    public enum ItemSpawnMethod
    {
        SpecificItem,
        LastSelectedItem,
    }

    public enum ItemSource
    {
        NoSource,
        PlayerInventory,
        Container,
    }

    public Method method;
    public bool removeOriginal;

    /// <summary>Where a spawned item comes from, or where a picked-up one goes.</summary>
    public ItemSource itemSource;
    public int playerID = -1;
    public int playerIDParameterID = -1;
    public Container? container;
    public int containerConstantID;
    public int containerParameterID = -1;

    // ItemToScene
    public ItemSpawnMethod itemSpawnMethod;
    public int invID;
    public int parameterID = -1;
    public bool applyRememberData = true;
    public int spawnedObjectParameterID = -1;

    // SceneToItem
    public SceneItem? sceneItem;
    public int sceneItemConstantID;
    public int sceneItemParameterID = -1;
    public int newItemParameterID = -1;

    private Container? _runtimeContainer;
    private SceneItem? _runtimeSceneItem;
    /// <summary>
    /// Serves both directions: it takes the spawned object or the ID of the picked-up item. The
    /// type is checked before each write, so a parameter of the wrong type is left as it was.
    /// </summary>
    private ActionParameter? _resultParameter;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Scene Item";
    public override string Description => "Turns an inventory item into a scene object, or back.";

    /// <summary>
    /// While player switching is not allowed, playerID is ignored and -1 is passed instead.
    /// </summary>
    private int OwnerID => KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow ? playerID : -1;

    public static ActionInventoryPrefab CreateNew_ItemToScene(int itemID) => new() { invID = itemID };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (method == Method.SceneToItem)
        {
            _runtimeSceneItem = AssignFile(parameters, sceneItemParameterID, sceneItemConstantID, sceneItem);
            _resultParameter = GetParameterWithID(parameters, newItemParameterID);
        }
        else
        {
            invID = AssignInvItemID(parameters, parameterID, invID);
            _resultParameter = GetParameterWithID(parameters, spawnedObjectParameterID);
            // The last selected item brings its own source along in Run, so no Container or player
            // is resolved for it.
            if (itemSpawnMethod == ItemSpawnMethod.LastSelectedItem)
                return;
        }

        if (itemSource == ItemSource.Container)
            _runtimeContainer = AssignFile(parameters, containerParameterID, containerConstantID, container);
        else if (itemSource == ItemSource.PlayerInventory)
            playerID = AssignInteger(parameters, playerIDParameterID, playerID);
    }

    public override float Run()
    {
        if (method == Method.SceneToItem)
            PickUp();
        else if (itemSpawnMethod == ItemSpawnMethod.LastSelectedItem)
        {
            // The source is fetched before the spawn and handed along for the deletion afterwards.
            // With no last item both arguments are null and Spawn does nothing.
            InvInstance? last = KickStarter.runtimeInventory.LastSelectedInstance;
            Spawn(last, last?.GetSource());
        }
        else if (itemSource == ItemSource.NoSource)
            Spawn(new InvInstance(invID), null);
        else
            EditSource(SpawnFrom);
        return 0;
    }

    /// <summary>The item has moved already when the action has played, but the skip has removed what it spawned.</summary>
    public override void Skip()
    {
        // A Container that the cutscene spawned has lost the first move. Taking an item out of it
        // is therefore run again in full, while putting one in is left to MoveAgain. If the action
        // played but moved nothing, ResultOfRun holds no item and nothing is repeated.
        bool isContainerNew = itemSource == ItemSource.Container && IsSpawnedByCutscene(_runtimeContainer);
        if (!HasPlayed || (isContainerNew && method == Method.ItemToScene))
            Run();
        else if (ResultOfRun is InvInstance moved)
            MoveAgain(moved, isContainerNew);
    }

    /// <summary>
    /// PickUp reads its result right after this call, so edit has to finish before this returns.
    /// When no Container is alive, edit is not called, and PickUp treats that like a refusal.
    /// </summary>
    private void EditSource(Action<InvCollection> edit)
    {
        if (itemSource == ItemSource.PlayerInventory)
            PlayerInventories.EditItemsOf(OwnerID, edit);
        else if (_runtimeContainer.Alive())
            edit(_runtimeContainer.InvCollection);
        else
            LogWarning("No Container found!");
    }

    private void SpawnFrom(InvCollection source)
    {
        // Takes the first stack with this ID. The Container named in the warning cannot be null
        // here, because EditSource checked it before calling.
        if (source.GetFirstInstance(invID) is { } stack)
            Spawn(stack, source);
        else if (itemSource == ItemSource.Container)
            LogWarning($"Item {invID} is not held by the Container {_runtimeContainer!.Name}");
        else
            LogWarning(
                source.IsPlayerInventory()
                    ? $"Item {invID} is not held by the Player"
                    : $"Item {invID} is not held by Player {playerID}"
            );
    }

    private void Spawn(InvInstance? stack, InvCollection? source)
    {
        // One unit of a larger stack is split off by the spawn itself; the last one is only copied.
        bool isLastUnit = stack?.count == 1;
        // The count has to be read before this call. With 2 units and removeOriginal on, the spawn
        // splits one off and leaves 1; reading the count afterwards would take that for the last
        // unit and delete it from the source.
        if (stack?.SpawnInScene(removeOriginal, applyRememberData) is not { } spawned)
            return;

        ResultOfRun = spawned.LinkedInvInstance;
        if (_resultParameter is { parameterType: ParameterType.GameObject })
            _resultParameter.SetValue(spawned.GameObject);
        RegisterSpawnedObject(spawned.GameObject);
        // The source is null for an item created on the spot and for a repeat after a skip, and
        // then there is nothing to delete.
        if (removeOriginal && isLastUnit)
            source?.Delete(stack);
    }

    private void PickUp()
    {
        if (!_runtimeSceneItem.Alive())
        {
            LogWarning("No Scene Item found!");
            return;
        }
        if (_runtimeSceneItem.LinkedInvInstance is not { } linked || !InvInstance.IsValid(linked))
        {
            LogWarning($"Scene Item {_runtimeSceneItem.Name} has no valid InvInstance");
            return;
        }

        // The object's current data must be on the linked instance before the copies below are
        // made from it.
        _runtimeSceneItem.SaveRememberDataToLinkedInstance();
        // Kept apart for ResultOfRun, because with removeOriginal the linked instance itself goes
        // into the target collection.
        InvInstance pickedUp = new(linked);
        InvInstance? added = null;
        if (itemSource != ItemSource.NoSource)
        {
            // Without removeOriginal a copy is added, so the object left in the scene does not
            // share its instance with the inventory.
            EditSource(target => added = target.Add(removeOriginal ? linked : new InvInstance(linked)));

            // An item that is refused stays in the scene.
            if (added == null)
                return;
            ReportItem(added);
        }
        ResultOfRun = pickedUp;
        RemoveOriginal();
    }

    private void MoveAgain(InvInstance moved, bool isContainerNew)
    {
        if (method == Method.ItemToScene)
        {
            // No source is passed, since the first run has already taken the unit out of it.
            Spawn(moved, null);
            return;
        }
        // Other targets still hold the item from the first run; adding it there again would double
        // it.
        if (isContainerNew)
            _runtimeContainer!.Add(new InvInstance(moved));
        if (itemSource != ItemSource.NoSource)
            ReportItem(moved); // a later pick-up has changed the parameter since
        RemoveOriginal();
    }

    private void ReportItem(InvInstance pickedUp)
    {
        if (_resultParameter is { parameterType: ParameterType.InventoryItem })
            _resultParameter.SetValue(pickedUp.itemID);
    }

    private void RemoveOriginal()
    {
        if (removeOriginal && _runtimeSceneItem.Alive())
            KickStarter.sceneChanger.ScheduleForDeletion(_runtimeSceneItem.GameObject);
    }
}
