namespace TLW;

/// <summary>
/// Starts a conversation. With <see cref="overrideOptions"/> the action has an output for each option:
/// the conversation stops the list, and the player's choice runs this action again to follow that option's output.
/// </summary>
public class ActionConversation : Action
{
    public int parameterID = -1;
    public int constantID;
    public Conversation? conversation;
    public bool overrideOptions;

    /// <summary>The option ID behind each output.</summary>
    public List<int> overrideOptionSocketIDs = [];
    public int numSockets = 1;

    /// <summary>Shows the conversation in a given dialogue list instead of the usual menu.</summary>
    public bool setElement;
    public string menuName = "";
    public int menuParameterID = -1;
    public string containerElementName = "";
    public int elementParameterID = -1;

    private Conversation? _runtimeConversation;
    private Menu? _runtimeMenu;
    private MenuDialogList? _runtimeDialogList;

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Start conversation";
    public override string Description => "Shows the options of a conversation.";
    public override int NumSockets => numSockets;

    public static ActionConversation CreateNew(Conversation? conversationToRun) => new() { conversation = conversationToRun };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _runtimeConversation = AssignFile(parameters, parameterID, constantID, conversation).OrNull();
        _runtimeDialogList = null;
        if (!overrideOptions && setElement)
            FindDialogList(parameters);
        else if (overrideOptions && parameterID < 0 && _runtimeConversation != null)
            MatchOutputsToOptions(_runtimeConversation);
    }

    public override float Run()
    {
        if (_runtimeConversation == null)
        {
            LogWarning("Cannot start conversation - no Conversation assigned");
            return 0;
        }

        isRunning = false;
        if (overrideOptions)
        {
            bool isChoiceMade = _runtimeConversation.lastOption >= 0;
            KickStarter.actionListManager.ignoreNextConversationSkip = isChoiceMade;
            if (isChoiceMade)
                return 0;
        }
        else if (_runtimeDialogList != null)
        {
            _runtimeDialogList.OverrideConversation = _runtimeConversation;
            _runtimeMenu?.TurnOn();
        }
        _runtimeConversation.Interact(ParentList, this);
        return 0;
    }

    /// <summary>A conversation that is open already, or has been answered, is not offered again.</summary>
    public override void Skip()
    {
        if (HasPlayed || KickStarter.actionListManager.ignoreNextConversationSkip)
            KickStarter.actionListManager.ignoreNextConversationSkip = false;
        else
            Run();
    }

    public override int GetNextOutputIndex()
    {
        if (_runtimeConversation == null)
            return -1;
        int chosen = _runtimeConversation.lastOption;
        _runtimeConversation.lastOption = -1;
        return overrideOptions && chosen < endings.Count ? chosen : -1;
    }

    private void FindDialogList(List<ActionParameter>? parameters)
    {
        string menu = ConvertTokens(AssignString(parameters, menuParameterID, menuName), parameters);
        string element = ConvertTokens(AssignString(parameters, elementParameterID, containerElementName), parameters);
        _runtimeMenu = PlayerMenus.GetMenuWithName(menu);
        _runtimeDialogList = _runtimeMenu?.GetElementWithName(element) as MenuDialogList;
        if (_runtimeDialogList == null)
            LogWarning($"Cannot find DialogList element {element} inside Menu {menu}");
    }

    /// <summary>Puts the outputs in the options' order; each keeps its ending. Outputs without IDs are in that order already.</summary>
    private void MatchOutputsToOptions(Conversation source)
    {
        List<int> optionIDs = source.options.ConvertAll(static option => option.ID);
        List<int> socketIDs = overrideOptionSocketIDs.Count > 0 ? overrideOptionSocketIDs : optionIDs;
        endings = optionIDs.ConvertAll(id => endings.ElementAtOrDefault(socketIDs.IndexOf(id)) ?? GenerateStopActionEnd());
        overrideOptionSocketIDs = optionIDs;
        numSockets = optionIDs.Count;
    }
}
