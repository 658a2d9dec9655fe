/*
 * Passes itself to the reset, which is how the list that runs this action is told apart from those
 * to be stopped.
 */
namespace Corvel;

/// <summary>Stops every running action list but its own.</summary>
public class ActionCustomKillAllOtherActionLists : Action
{
    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Kill all other action lists (Pellwick)";
    public override string Description => "";

    public override float Run()
    {
        ActionListUtils.ResetAllExceptCurrent(this);
        return 0;
    }
}
