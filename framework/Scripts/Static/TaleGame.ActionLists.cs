namespace TLW;

// Running action-list assets.
public static partial class TaleGame
{
    /// <summary>Runs the asset, with a value for one of its parameters when its ID is 0 or more.</summary>
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, int parameterID = -1, int parameterValue = 0) => throw new NotImplementedException();
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, GameObject parameterValue) => throw new NotImplementedException();
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, int index, bool addToSkipQueue) => throw new NotImplementedException();
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, Conversation? endConversation) => throw new NotImplementedException();
    public static RuntimeActionList? SkipActionListAsset(ActionListAsset? asset) => throw new NotImplementedException();
}
