namespace TLW;

/// <summary>The action at which a conversation resumes the list that opened it.</summary>
internal sealed class ResumePoint
{
    private readonly ActionList? _sceneList;
    private readonly ActionListAsset? _asset;
    private readonly Conversation? _conversationOnEnd;
    private readonly int _index;

    private ResumePoint(ActionListAsset asset) => _asset = asset;

    /// <summary>The run of an asset is destroyed when it stops, so the asset is kept and started again.</summary>
    private ResumePoint(ActionList list, int index)
    {
        _sceneList = list;
        _asset = (list as RuntimeActionList)?.assetSource;
        _conversationOnEnd = list.conversation;
        _index = index;
    }

    public static ResumePoint At(ActionList list, int index) => new(list, index);

    /// <summary>Where the first output of that action leads; null when it leads nowhere.</summary>
    public static ResumePoint? After(ActionList list, int index)
    {
        ActionEnd output = list.actions[index].endings.FirstOrDefault() ?? new ActionEnd();
        return output.resultAction switch
        {
            ResultAction.RunCutscene when list is RuntimeActionList => output.linkedAsset.Alive()
                ? new(output.linkedAsset)
                : null,
            ResultAction.RunCutscene when output.linkedCutscene.Alive() => At(output.linkedCutscene, 0),
            ResultAction.Skip when output.TargetIn(list.actions) is >= 0 and int target => At(list, target),
            ResultAction.Continue when index + 1 < list.actions.Count => At(list, index + 1),
            _ => null,
        };
    }

    public void Resume()
    {
        if (_asset is not null)
            TaleGame.RunActionListAsset(_asset, _conversationOnEnd, _index, doSkip: false, addToSkipQueue: true);
        else
            _sceneList.OrNull()?.Interact(_index, addToSkipQueue: true);
    }
}
