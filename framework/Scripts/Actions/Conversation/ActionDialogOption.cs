/*
 * Sets the state of one option in a conversation. AssignValues resolves the conversation, then Run
 * splits the switch type into an on flag and a lock flag and passes both to SetOptionState.
 */
namespace TLW;

/// <summary>Turns a dialogue option on or off, and can lock it in that state.</summary>
public class ActionDialogOption : Action
{
    public SwitchType switchType;

    /// <summary>The option's ID minus 1.</summary>
    public int optionNumber;
    public int constantID;
    public Conversation? linkedConversation;

    private Conversation? _runtimeLinkedConversation;

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Toggle option";
    public override string Description => "Turns a dialogue option on or off.";

    /// <summary>
    /// Takes the real option ID and stores it less 1, which Run adds back: ID 3 is stored as 2 and
    /// sent as 3. Change both places together.
    /// </summary>
    public static ActionDialogOption CreateNew(
        Conversation? conversationToModify,
        int dialogueOptionID,
        SwitchType optionSwitchType
    ) =>
        new()
        {
            linkedConversation = conversationToModify,
            optionNumber = dialogueOptionID - 1,
            switchType = optionSwitchType,
        };

    public override void AssignValues() => _runtimeLinkedConversation = AssignFile(constantID, linkedConversation);

    public override float Run()
    {
        // On gives on and unlocked, Off gives off and unlocked, OnForever gives on and locked,
        // OffForever gives off and locked.
        bool isOn = switchType is SwitchType.On or SwitchType.OnForever;
        bool isLocked = switchType is SwitchType.OnForever or SwitchType.OffForever;
        _runtimeLinkedConversation.OrNull()?.SetOptionState(optionNumber + 1, isOn, isLocked);
        return 0;
    }
}

public enum SwitchType
{
    On,
    Off,
    OnForever,
    OffForever,
}
