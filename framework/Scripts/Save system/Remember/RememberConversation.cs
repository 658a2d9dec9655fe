/*
 * Turns a conversation's options into parallel texts, one for each saved property, and applies
 * them again on load. The lists hold no option IDs, so a value finds its option by position alone.
 * Reordering the options therefore gives old saves' values to the wrong ones.
 */
namespace TLW;

/// <summary>Saves which of a conversation's options are on, locked and chosen, and their labels.</summary>
public class RememberConversation : Remember
{
    private Conversation? Conversation => GameObject.Get<Conversation>();

    public override string SaveData()
    {
        if (Conversation is not { options: var options } conversation)
            return "";

        return Write(
            new ConversationData
            {
                _optionStates = ArrayToString(options.Select(option => option.isOn)),
                _optionLocks = ArrayToString(options.Select(option => option.isLocked)),
                _optionChosens = ArrayToString(options.Select(option => option.hasBeenChosen)),
                _optionLabels = ArrayToString(options.Select(option => option.label)),
                _optionLineIDs = ArrayToString(options.Select(option => option.lineID)),
                lastOption = conversation.lastOption,
            }
        );
    }

    public override void LoadData(string stringData)
    {
        if (Conversation is not { } conversation || Read<ConversationData>(stringData) is not { } data)
            return;

        // Each list is applied on its own, so one that yields null leaves just its own property
        // untouched.
        Apply(StringToBoolArray(data._optionStates), (option, value) => option.isOn = value);
        Apply(StringToBoolArray(data._optionLocks), (option, value) => option.isLocked = value);
        Apply(StringToBoolArray(data._optionChosens), (option, value) => option.hasBeenChosen = value);
        Apply(StringToStringArray(data._optionLabels), (option, value) => option.label = value);
        Apply(StringToIntArray(data._optionLineIDs), (option, value) => option.lineID = value);
        conversation.lastOption = data.lastOption;

        // Options that were added after the save keep their designed state.
        void Apply<T>(T[]? values, Action<ButtonDialog, T> assign)
        {
            // Zip stops at the shorter side: with three saved values and four options, the fourth
            // option is not assigned. Surplus values are dropped.
            foreach ((ButtonDialog option, T value) in conversation.options.Zip(values ?? []))
                assign(option, value);
        }
    }
}
