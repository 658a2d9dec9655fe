/*
 * Looks up, switches and counts a conversation's options and prepares their text and icons for
 * display. Options are reached in three ways that must not be mixed up: by slot among those
 * offered now, by ID, or by index in the whole list. Slots are worked out afresh on each call
 * through FindOffered, so they shift when an option is switched or a linked item is gained or
 * lost, while IDs stay put. Interact uses the count of offered options to end, auto-play or offer
 * the conversation.
 */
namespace TLW;

/// <summary>Reading and switching the options. A slot is a position among the options that are offered.</summary>
public partial class Conversation
{
    public List<ButtonDialog> options = [];

    /// <summary>The number of offered options.</summary>
    public int GetCount() => CountOptions(static option => option.CanShow());

    /// <summary>The number of options that are on, whether or not their linked items are carried.</summary>
    public int GetNumEnabledOptions() => CountOptions(static option => option.isOn);

    /// <summary>
    /// Sorted because the ButtonDialog constructor that picks a new ID expects ascending order.
    /// </summary>
    public int[] GetIDArray() => [.. options.Select(option => option.ID).Order()];

    public bool SlotIsAvailable(int slot) => FindOffered(slot) is not null;

    /// <summary>
    /// -1 for an empty slot, unlike GetOption, which falls back to the first option.
    /// </summary>
    public int GetOptionID(int slot) => FindOffered(slot)?.ID ?? -1;

    /// <summary>The option in the slot; for an empty slot the first option, if there is any.</summary>
    public ButtonDialog? GetOption(int slot) => FindOffered(slot) ?? options.FirstOrDefault();

    public string GetOptionName(int slot) => GetDisplayText(GetOption(slot));

    public CursorIconBase? GetOptionIcon(int slot) => GetOption(slot)?.cursorIcon;

    public bool OptionHasBeenChosen(int slot) => GetOption(slot) is { hasBeenChosen: true };

    public ButtonDialog? GetOptionWithID(int ID) => options.Find(option => option.ID == ID);

    public string GetOptionNameWithID(int ID) => GetDisplayText(GetOptionWithID(ID));

    public CursorIconBase? GetOptionIconWithID(int ID) => GetOptionWithID(ID)?.cursorIcon;

    public bool OptionWithIDHasBeenChosen(int ID) => GetOptionWithID(ID) is { hasBeenChosen: true };

    /// <summary>
    /// False for an unknown ID, an option that is off, or one whose linked item is not carried.
    /// </summary>
    public bool OptionWithIDIsActive(int ID) => GetOptionWithID(ID)?.CanShow() ?? false;

    /// <summary>
    /// True for an empty list. With onlyEnabled, options that are off are passed over, but one that
    /// is on still counts while its linked item is missing.
    /// </summary>
    public bool AllOptionsBeenChosen(bool onlyEnabled) =>
        options.TrueForAll(option => option.hasBeenChosen || (onlyEnabled && !option.isOn));

    public void UnmarkAsChosen(int ID) => GetOptionWithID(ID)?.hasBeenChosen = false;

    public void UnmarkAllAsChosen()
    {
        foreach (ButtonDialog option in options)
            option.hasBeenChosen = false;
    }

    /// <summary>
    /// An unknown ID is ignored without a message.
    /// </summary>
    public void TurnOptionOn(int ID)
    {
        ButtonDialog? option = GetOptionWithID(ID);
        if (option is { isLocked: true })
            TLWDebug.Log($"{Name}'s option '{option.label}' cannot be turned on as it is locked.", this);
        else
            option?.isOn = true;
    }

    public void TurnOptionOff(int ID)
    {
        ButtonDialog? option = GetOptionWithID(ID);
        if (option is { isLocked: true })
            TLWDebug.LogWarning($"{Name}'s option '{option.label}' cannot be turned off as it is locked.", this);
        else
            option?.isOn = false;
    }

    /// <summary>A locked option stays as it is.</summary>
    public void SetOptionState(int ID, bool isOn, bool isLocked)
    {
        // The lock is tested before the change, so one call can set the state and lock it. After
        // that, further calls for this ID change nothing.
        if (GetOptionWithID(ID) is { isLocked: false } option)
        {
            option.isOn = isOn;
            option.isLocked = isLocked;
        }
        // Runs even if the option was locked or not found.
        KickStarter.Optional.playerMenus?.RefreshDialogueOptions();
    }

    /// <summary>
    /// With includingLocked, locked options are turned on and also lose their lock; without it they
    /// keep both state and lock.
    /// </summary>
    public void TurnAllOptionsOn(bool includingLocked)
    {
        foreach (ButtonDialog option in options)
        {
            if (option.isLocked && !includingLocked)
                continue;
            option.isOn = true;
            option.isLocked = false;
        }
    }

    public void RenameOption(int ID, string newLabel, int newLineID)
    {
        if (GetOptionWithID(ID) is not { } option)
            return;
        option.label = newLabel;
        option.lineID = newLineID;
    }

    /// <summary>
    /// The index counts the whole list, not the offered slots, and one out of range throws.
    /// </summary>
    public virtual string GetTranslatableString(int index) => options[index].label;

    public virtual int GetTranslationID(int index) => options[index].lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.DialogueOption;

    private static string GetDisplayText(ButtonDialog? option)
    {
        if (option is null)
            return "";
        int language = Options.GetLanguage();
        string text = KickStarter.runtimeLanguages.GetTranslation(
            option.label,
            option.lineID,
            language,
            TLW_TextType.DialogueOption
        );
        // Tokens are converted after translation, so those in the translated text work too. Last,
        // a typed backslash followed by n becomes a real line break.
        return TaleGame.ConvertTokens(text).Replace("\\n", "\n");
    }

    private ButtonDialog? FindOffered(int slot)
    {
        foreach (ButtonDialog option in options)
        {
            // The slot counts down only on offered options, because && skips the decrement for the
            // others. With A on, B off and C on, slot 1 drops to 0 at A, passes B and returns C. A
            // negative slot never matches.
            if (option.CanShow() && slot-- == 0)
                return option;
        }
        return null;
    }

    private int CountOptions(Predicate<ButtonDialog> counts)
    {
        int count = 0;
        foreach (ButtonDialog option in options)
        {
            if (counts(option))
                count++;
        }
        return count;
    }

    private void TakeIconsFromLinkedItems()
    {
        foreach (ButtonDialog option in options)
        {
            // An icon that is already set is kept, including one that Upgrade moved over. Without
            // an inventory manager or a matching item, the texture passed on is null.
            if (option.linkToInventory && !option.cursorIcon.texture.Alive())
                option.cursorIcon.ReplaceTexture(KickStarter.Optional.inventoryManager?.GetItem(option.linkedInventoryID)?.tex);
        }
    }
}
