namespace TLW;

/// <summary>Action lists: run, paused, resumed and ended, and the player skipping a cutscene.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnBeginActionList(
        ActionList actionList,
        ActionListAsset? actionListAsset,
        int startingIndex,
        bool isSkipping
    );
    public delegate void Delegate_OnEndActionList(ActionList actionList, ActionListAsset? actionListAsset, bool isSkipping);
    public delegate void Delegate_OnPauseActionList(ActionList actionList);

    public static event Delegate_OnBeginActionList? OnBeginActionList;
    public static event Delegate_OnEndActionList? OnEndActionList;
    public static event Delegate_OnPauseActionList? OnPauseActionList;
    public static event Delegate_OnPauseActionList? OnResumeActionList;
    public static event Delegate_Generic? OnSkipCutscene;

    public static void Call_OnBeginActionList(
        ActionList actionList,
        ActionListAsset? actionListAsset,
        int startingIndex,
        bool isSkipping
    ) => RaiseSafely(OnBeginActionList, listener => listener(actionList, actionListAsset, startingIndex, isSkipping));

    public static void Call_OnEndActionList(ActionList actionList, ActionListAsset? actionListAsset, bool isSkipping) =>
        RaiseSafely(OnEndActionList, listener => listener(actionList, actionListAsset, isSkipping));

    public static void Call_OnPauseActionList(ActionList actionList) =>
        RaiseSafely(OnPauseActionList, listener => listener(actionList));

    public static void Call_OnResumeActionList(ActionList actionList) =>
        RaiseSafely(OnResumeActionList, listener => listener(actionList));

    public static void Call_OnSkipCutscene() => RaiseSafely(OnSkipCutscene, static listener => listener());
}
