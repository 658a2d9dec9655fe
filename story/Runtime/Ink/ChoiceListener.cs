namespace Corvel;

/// <summary>
/// Waits for the player to pick one of the story's choices. Meanwhile the list that runs the story action must not block
/// gameplay: the game would stay in a cutscene and never show the options.
/// </summary>
internal sealed class ChoiceListener
{
    private ActionList? _orgList;
    private ActionListType _orgListType;

    public bool IsAwaitingConversation => _orgList is not null;

    /// <summary>The index of the clicked choice; -1 until there is one.</summary>
    public int SelectedConversationOption { get; private set; } = -1;

    /// <summary>The player has left the conversation, its time is up, or its scene was left.</summary>
    public bool HasEndedWithoutAnswer =>
        SelectedConversationOption < 0
        && SettingsResolver.AssetReferences.conversation?.IsActive(includeResponses: false) != true;

    public void Start(ActionCustomRunInk inkAction)
    {
        _orgList = KickStarter
            .actionListAssetManager.ActiveLists.Concat(KickStarter.actionListManager.ActiveLists)
            .LastOrDefault(record => record.IsRunning() && record.actionList!.actions.Contains(inkAction))
            ?.actionList
            ?? throw new InkParseException("Unable to locate original list");
        _orgListType = _orgList.actionListType;
        _orgList.actionListType = ActionListType.RunInBackground;
        EventManager.OnClickConversation += OnClickConversation;
        EventManager.OnChangeLanguage += OnChangeLanguage;
    }

    public void Stop()
    {
        if (_orgList is null)
            return;
        EventManager.OnClickConversation -= OnClickConversation;
        EventManager.OnChangeLanguage -= OnChangeLanguage;
        _orgList.actionListType = _orgListType;
        _orgList = null;
        SelectedConversationOption = -1;
    }

    private void OnClickConversation(Conversation conversation, int optionID)
    {
        if (_orgList is null)
            return; // An earlier listener has stopped the list.
        SelectedConversationOption = optionID;
        // The story goes on in the next frame. Without this, that frame would be gameplay: hotspot icons would flash up.
        _orgList.actionListType = _orgListType;
    }

    private static void OnChangeLanguage(int language)
    {
        if (SettingsResolver.AssetReferences.conversation is { } conversation)
            InkChoice.Translate(conversation);
    }
}
