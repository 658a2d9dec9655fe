/*
 * Holds items for a scene object and tracks whether its contents are the ones on show. The item
 * work is delegated to an InvCollection, built from the starting items on waking and replaceable
 * through the property. Open and Close set the player input's single active container and announce
 * the change. Static lookups search the registered containers for the one that has a given
 * collection or stack.
 */
namespace TLW;

/// <summary>A chest, shop or drawer: a scene object that holds items, which container menus show while it is open.</summary>
public class Container : RegisteredComponent, ITranslatable
{
    /// <summary>What it holds at the start of the game.</summary>
    public List<ContainerItem> items = [];
    public bool limitToCategory;
    public List<int> categoryIDs = [];
    public int maxSlots; // 0: unlimited
    public bool swapIfFull; // an item dropped on a filled slot trades places with it
    public string label = "";
    public int labelLineID = -1;

    /// <summary>
    /// Empty until OnWake fills it from the starting items.
    /// </summary>
    private InvCollection _invCollection = new();

    /// <summary>What it holds now. An assigned collection takes on the container's limits, which saved texts do not carry.</summary>
    public InvCollection InvCollection
    {
        get => _invCollection;
        set
        {
            _invCollection = value;
            value.TakeLimitsOf(this);
        }
    }

    public int Count => _invCollection.GetCount();
    /// <summary>
    /// Several stacks in one slot count once here, while Count includes them all.
    /// </summary>
    public int FilledSlots => _invCollection.GetCount(includeMultipleInSameSlot: false);
    /// <summary>
    /// With maxSlots at 0 it is never full.
    /// </summary>
    public bool IsFull => maxSlots > 0 && FilledSlots >= maxSlots;

    public override void OnWake() => CreateDefaultInstances();

    /// <summary>
    /// Replaces the whole collection, so current contents are dropped and code that kept the old
    /// collection no longer sees this container's items.
    /// </summary>
    public void CreateDefaultInstances() => _invCollection = new InvCollection(this);

    public void Interact() => Open();

    public void Open()
    {
        if (!GameObject.IsActiveInScene)
        {
            TLWDebug.LogWarning($"Cannot open the Container {Name} because its scene object is disabled.", this);
            return;
        }
        // Opening it again does nothing, so listeners get no second open event.
        if (KickStarter.playerInput.activeContainer == this)
            return;
        // Set before the event, so listeners already find this container active.
        KickStarter.playerInput.activeContainer = this;
        EventManager.Call_OnContainerOpenClose(this, true);
    }

    public void Close()
    {
        // Only the active container can close; a late call on another one leaves the open
        // container alone.
        if (KickStarter.playerInput.activeContainer != this)
            return;
        KickStarter.playerInput.activeContainer = null;
        EventManager.Call_OnContainerOpenClose(this, false);
    }

    public void Add(int itemID, int amount)
    {
        // An amount can exceed what one stack may hold, so it is split and each stack is added
        // separately.
        foreach (InvInstance stack in InvCollection.SplitIntoStacks(itemID, amount))
            Add(stack);
    }

    public void Add(InvInstance? invInstance) => _invCollection.Add(invInstance);

    /// <summary>Inserts that many units of the stack at a slot; 0 means all.</summary>
    public InvInstance? InsertAt(InvInstance? invInstance, int index, int amountOverride = 0)
    {
        if (!InvInstance.IsValid(invInstance))
            return null;
        // The collection reads the amount from the stack itself, so it must be set before Insert.
        // A negative override becomes 0 and so means all.
        invInstance.transferCount = Math.Max(amountOverride, 0);
        return _invCollection.Insert(invInstance, index);
    }

    public void Remove(int itemID, int amount) => _invCollection.Delete(itemID, amount);

    public void Remove(int itemID) => _invCollection.DeleteAllOfType(itemID);

    public void Remove(InvInstance? invInstance) => _invCollection.Delete(invInstance);

    public void RemoveAll() => _invCollection.DeleteAll();

    public int GetCount(int itemID) => _invCollection.GetCount(itemID);

    public string GetLabel(int languageNumber = 0) =>
        KickStarter.runtimeLanguages.GetTranslation(label, labelLineID, languageNumber, TLW_TextType.Container);

    public string GetTranslatableString(int index) => label;

    public int GetTranslationID(int index) => labelLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Container;

    /// <summary>
    /// Matches the collection object a container currently uses; null when no registered container
    /// has it.
    /// </summary>
    internal static Container? Owning(InvCollection collection) => Find(collection, static (held, wanted) => held == wanted);

    /// <summary>
    /// Looks for the stack itself, not for another stack of the same item.
    /// </summary>
    internal static Container? Holding(InvInstance? stack) => Find(stack, static (held, wanted) => held.Contains(wanted));

    /// <summary>
    /// The wanted value is passed as an argument so that the callers' lambdas can be static and
    /// capture nothing. The first match wins.
    /// </summary>
    private static Container? Find<T>(T wanted, Func<InvCollection, T, bool> isMatch)
    {
        // Without a state handler there is no list of containers to search, so the result is null.
        if (KickStarter.Optional.stateHandler is not { } stateHandler)
            return null;
        foreach (Container container in stateHandler.Containers)
        {
            if (isMatch(container._invCollection, wanted))
                return container;
        }
        return null;
    }
}
