namespace TLW;

/// <summary>How much of a stack a click selects.</summary>
public enum ItemStackingMode
{
    /// <summary>The whole stack.</summary>
    All,

    /// <summary>One unit.</summary>
    Single,

    /// <summary>One more unit with each click.</summary>
    Stack,
}

/// <summary>The definition of an inventory item. What a player or container holds is an <see cref="InvInstance"/> of it.</summary>
public class InvItem : ITranslatable
{
    private const int DefaultMaxCount = 999;

    public string label = "";
    public int id;
    public string altLabel = ""; // shown instead of the label
    public int lineID = -1;

    public bool carryOnStart;
    public bool carryOnStartNotDefault; // only the players in carryOnStartIDs start with it
    public List<int> carryOnStartIDs = [];

    public List<InvVar> vars = [];
    public bool canCarryMultiple;
    public int count = 1; // carried on start
    public int maxCount = DefaultMaxCount; // of one slot
    public ItemStackingMode itemStackingMode;
    public bool canBeLowerCase; // inside a hotspot label

    public Texture? tex;
    public Texture? activeTex;
    public Texture? selectedTex;
    public GameObject? linkedPrefab;
    public CursorIcon cursorIcon = new();

    public int useIconID;
    public int binID = -1;
    public bool overrideUseSyntax;
    public HotspotPrefix hotspotPrefix1 = new("Use");
    public HotspotPrefix hotspotPrefix2 = new("on");

    public ActionListAsset? useActionList;
    public ActionListAsset? lookActionList;
    public List<InvInteraction> interactions = [];
    public List<InvCombineInteraction> combineInteractions = [];
    public ActionListAsset? unhandledActionList;
    public ActionListAsset? unhandledGiveActionList;
    public ActionListAsset? unhandledCombineActionList;

    // Legacy fields, migrated by Upgrade
    public int carryOnStartID = -1;
    public List<ActionListAsset?> combineActionList = [];
    public List<int> combineID = [];
    public bool useSeparateSlots;
    public bool selectSingle;

    public InvItem() { }

    /// <summary>A new item for a list whose items have the given IDs.</summary>
    public InvItem(int[] idArray)
    {
        id = NewID.For(idArray);
        label = $"Inventory item {id + 1}";
    }

    /// <summary>Whether one slot can hold more than one unit.</summary>
    internal bool IsStackable => canCarryMultiple && maxCount > 1;

    private string ShownLabel => altLabel.Length > 0 ? altLabel : label;

    public string GetLabel(int languageNumber) =>
        TaleGame.ConvertTokens(
            KickStarter.runtimeLanguages.GetTranslation(ShownLabel, lineID, languageNumber, TLW_TextType.InventoryItem),
            languageNumber
        );

    public InvVar? GetProperty(int id) => vars.Find(property => property.id == id);

    public bool DoesHaveInventoryInteraction(InvItem? other)
    {
        foreach (InvCombineInteraction combination in combineInteractions)
        {
            if (combination.combineID == other?.id)
                return true;
        }
        return false;
    }

    /// <summary>Runs the interaction of that icon or, for a negative ID, the item's single use interaction.</summary>
    public void RunUseInteraction(int iconID = -1)
    {
        if (iconID < 0)
            new InvInstance(this).Use(selectIfUnhandled: true);
        else
            new InvInstance(this).Use(iconID);
    }

    public void RunExamineInteraction() => new InvInstance(this).Examine();

    public void CombineWithSelf()
    {
        InvInstance instance = new(this);
        instance.Combine(instance, allowSelfCombining: true);
    }

    public void CombineWithItem(int otherItemID) => new InvInstance(this).Combine(new InvInstance(otherItemID));

    public void CombineWithItem(InvItem? otherItem) => new InvInstance(this).Combine(new InvInstance(otherItem));

    public void Select() => new InvInstance(this).Select();

    public void ShowInteractionMenus() => KickStarter.Optional.playerMenus?.EnableInteractionMenus(new InvInstance(this));

    public void ShowInteractionMenu(Menu menu, bool includeInventoryItems = true)
    {
        menu.MatchInteractions(new InvInstance(this), includeInventoryItems);
        menu.TurnOn();
    }

    /// <summary>Migrates the legacy fields and numbers the interactions that have no ID yet.</summary>
    public void Upgrade()
    {
        if (maxCount <= 0)
            maxCount = DefaultMaxCount;
        if (carryOnStartID >= 0 && carryOnStartIDs.Count == 0)
        {
            carryOnStartIDs.Add(carryOnStartID);
            carryOnStartID = -1;
        }
        if (canCarryMultiple && useSeparateSlots)
        {
            useSeparateSlots = false;
            maxCount = 1;
        }
        if (selectSingle)
        {
            selectSingle = false;
            itemStackingMode = ItemStackingMode.Single;
        }
        if (combineID.Count > 0)
        {
            combineInteractions =
            [
                .. combineID.Select((otherID, i) => new InvCombineInteraction(otherID, combineActionList.ElementAtOrDefault(i))),
            ];
            combineID.Clear();
            combineActionList.Clear();
        }
        AssignMissingIDs(interactions);
        AssignMissingIDs(combineInteractions);
    }

    // Text 0 is the label; the properties' texts follow.
    public string GetTranslatableString(int index) => index == 0 ? ShownLabel : vars[index - 1].textVal;

    public int GetTranslationID(int index) => index == 0 ? lineID : vars[index - 1].textValLineID;

    public TLW_TextType GetTranslationType(int index) =>
        index == 0 ? TLW_TextType.InventoryItem : TLW_TextType.InventoryItemProperty;

    public override string ToString() => $"Item ID {id}; {ShownLabel}";

    private static void AssignMissingIDs<T>(List<T> list)
        where T : InvInteractionBase
    {
        foreach (T interaction in list)
        {
            if (interaction.idPlusOne == 0)
                interaction.ID = NewID.For(list.Select(static other => other.ID));
        }
    }
}
