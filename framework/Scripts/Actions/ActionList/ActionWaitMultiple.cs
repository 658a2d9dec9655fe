namespace TLW;

/// <summary>Joins branches: continues once all actions that lead here have run.</summary>
public class ActionWaitMultiple : Action
{
    // Far more than any number of incoming branches, so that a join fires only once per run.
    private const int CountAfterFiring = 100;

    private int _triggersToWait;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Wait for preceding";
    public override string Description => "Continues once all actions that lead here have run.";

    public override void Reset(ActionList? actionList)
    {
        base.Reset(actionList);
        _triggersToWait = 0;
        if (actionList is null)
            return;

        List<Action> actions = actionList.actions;
        int index = actions.IndexOf(this);
        if (index == 0)
        {
            LogWarning("This Action should not be first in an ActionList, as it will prevent others from running!");
            return;
        }
        for (int i = 0; i < actions.Count; i++)
            if (actions[i] is not null && actions[i] != this && LeadsTo(index, actions, i))
                _triggersToWait++;
    }

    public override float Run()
    {
        _triggersToWait--;
        return 0;
    }

    public override int GetNextOutputIndex()
    {
        if (_triggersToWait > 0)
            return -1;
        _triggersToWait = CountAfterFiring;
        return 0;
    }

    private static bool LeadsTo(int index, List<Action> actions, int from)
    {
        actions[from].Upgrade(); // an action that has not run yet may still lack its outputs
        foreach (ActionEnd end in actions[from].endings)
        {
            if (end.resultAction == ResultAction.Continue && from + 1 == index)
                return true;
            if (end.resultAction == ResultAction.Skip && end.TargetIn(actions) == index)
                return true;
        }
        return false;
    }
}
