/*
 * Builds two small action lists and plays them on the ActionList of its own GameObject. The public
 * methods create the actions, and Run installs and starts them. Both examples share that one list,
 * so each replaces what the other left there and is refused while actions are still running.
 */
namespace TLW;

/// <summary>Shows how to build an action list in code, from the actions' factories.</summary>
public class ScriptedActionListExample : Component
{
    public Marker? markerToMoveTo;
    public int inventoryItemIDToAdd;
    public string playerSpeechText = "";
    public int playerSpeechTranslationID = -1;
    public int globalBoolVariableID;

    /// <summary>A sequence: each action continues with the next.</summary>
    public void RunSequenceExample()
    {
        // The factories below need both objects, so nothing is built if either is missing.
        if (KickStarter.player is not { } player || !markerToMoveTo.Alive())
        {
            TLWDebug.LogWarning("This example needs a Player and a Marker to move to.", this);
            return;
        }
        Run([
            ActionComment.CreateNew("Running Example 1 - move the player, say something, and add an inventory item"),
            ActionCharPathFind.CreateNew(player, markerToMoveTo),
            ActionSpeech.CreateNew(player, playerSpeechText, playerSpeechTranslationID),
            ActionInventorySet.CreateNew_Add(inventoryItemIDToAdd),
            ActionComment.CreateNew("Example complete!"),
        ]);
    }

    /// <summary>A branch: the check's two outputs lead to different actions.</summary>
    public void RunBranchExample()
    {
        ActionVarCheck check = ActionVarCheck.CreateNew_Global(globalBoolVariableID, true);
        ActionComment whenTrue = ActionComment.CreateNew("The bool variable is currently True!");
        ActionComment whenFalse = ActionComment.CreateNew("The bool variable is currently False!");
        // The first output is taken when the variable is true, the second when it is false.
        check.SetOutputs(new ActionEnd(whenTrue), new ActionEnd(whenFalse));
        // Without this, whenTrue would continue with the next action in the list, whenFalse, and
        // both messages would appear.
        whenTrue.SetOutput(Action.GenerateStopActionEnd());
        Run([check, whenTrue, whenFalse]);
    }

    private void Run(List<Action> actions)
    {
        // An existing list is reused. A missing one is added even if the run is then refused.
        ActionList list = GameObject.Get<ActionList>() ?? GameObject.Add<ActionList>();
        if (list.AreActionsRunning() || !App.IsPlaying)
        {
            TLWDebug.LogWarning("Cannot run Actions at this time", this);
            return;
        }
        // Replaced only after the test above, so that a running list does not lose its actions
        // midway.
        list.actions = actions;
        list.Interact();
    }
}
