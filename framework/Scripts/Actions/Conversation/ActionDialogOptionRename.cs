/*
 * Passes a new label and its line ID to one option of a conversation, which AssignValues must have
 * resolved before Run.
 */
namespace TLW;

/// <summary>Gives a dialogue option a new label.</summary>
public class ActionDialogOptionRename : Action
{
    /// <summary>
    /// Holds the option's ID as it is and goes to RenameOption unchanged, unlike optionNumber in
    /// ActionDialogOption, which is 1 lower.
    /// </summary>
    public int optionID;
    public string newLabel = "";
    public int lineID = -1;
    public int constantID;
    public Conversation? linkedConversation;

    private Conversation? _runtimeLinkedConversation;

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Rename option";
    public override string Description => "Gives a dialogue option a new label.";

    /// <summary>
    /// Without a translationID the line ID is -1, and Run sends that -1 along with the label.
    /// </summary>
    public static ActionDialogOptionRename CreateNew(
        Conversation? conversationToModify,
        int dialogueOptionID,
        string newLabelText,
        int translationID = -1
    ) =>
        new()
        {
            linkedConversation = conversationToModify,
            optionID = dialogueOptionID,
            newLabel = newLabelText,
            lineID = translationID,
        };

    public override void AssignValues() => _runtimeLinkedConversation = AssignFile(constantID, linkedConversation);

    public override float Run()
    {
        // With no conversation resolved the call is skipped and the list still goes on.
        _runtimeLinkedConversation.OrNull()?.RenameOption(optionID, newLabel, lineID);
        return 0;
    }
}
