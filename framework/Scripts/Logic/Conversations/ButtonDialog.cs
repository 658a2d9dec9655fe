namespace TLW;

/// <summary>What happens after a dialogue option's list has run.</summary>
public enum ConversationAction
{
    ReturnToConversation,
    Stop,
    RunOtherConversation,
}

/// <summary>One option of a <see cref="Conversation"/>.</summary>
public class ButtonDialog
{
    public int ID;
    public string label = "";
    public int lineID = -1;

    /// <summary>The icon of old content; <see cref="Upgrade"/> moves it into <see cref="cursorIcon"/>.</summary>
    public Texture? icon;
    public CursorIconBase cursorIcon = new();

    // Whether it is offered
    public bool isOn = true;
    public bool isLocked; // isOn cannot be changed
    public bool autoTurnOff; // when chosen
    public bool linkToInventory; // only while the player carries linkedInventoryID
    public int linkedInventoryID;
    public bool hasBeenChosen;

    // What runs; the conversation's interactionSource picks one of the three.
    public DialogueOption? dialogueOption;
    public ActionListAsset? assetFile;
    public GameObject? customScriptObject;
    public string customScriptFunction = "";

    public ConversationAction conversationAction;
    public Conversation? newConversation;

    public ButtonDialog() { }

    /// <param name="idArray">The IDs in use, in ascending order.</param>
    public ButtonDialog(int[] idArray) => ID = NewID.InOnePass(idArray, lowest: 1);

    /// <summary>An option without a list, which ends the conversation.</summary>
    public ButtonDialog(int ID, string label, bool isOn)
        : this(ID, label, isOn, endsConversation: true) { }

    public ButtonDialog(int ID, string label, bool startEnabled, DialogueOption? dialogueOption, bool endsConversation)
        : this(ID, label, startEnabled, endsConversation) => this.dialogueOption = dialogueOption;

    public ButtonDialog(int ID, string label, bool startEnabled, ActionListAsset? assetFile, bool endsConversation)
        : this(ID, label, startEnabled, endsConversation) => this.assetFile = assetFile;

    private ButtonDialog(int ID, string label, bool isOn, bool endsConversation)
    {
        this.ID = ID;
        this.label = label;
        this.isOn = isOn;
        conversationAction = endsConversation ? ConversationAction.Stop : ConversationAction.ReturnToConversation;
    }

    public bool CanShow() => isOn && (!linkToInventory || KickStarter.runtimeInventory.IsCarryingItem(linkedInventoryID));

    /// <summary>Returns whether the old icon became the option's icon.</summary>
    public bool Upgrade()
    {
        Texture? oldIcon = icon.OrNull();
        icon = null;
        if (oldIcon is null || cursorIcon.texture.Alive())
            return false;
        cursorIcon.ReplaceTexture(oldIcon);
        return true;
    }
}
