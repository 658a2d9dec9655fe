namespace Corvel;

/// <summary>Announces game states, as the state command does.</summary>
public class ActionCustomStateChanged : Action
{
    /// <summary>Names separated by commas. Spaces count as part of a name.</summary>
    public string stateText = "";
    public bool isActive;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "State changed (Pellwick)";
    public override string Description => "Used to fire events that a state has changed.";

    public override float Run()
    {
        foreach (string state in stateText.Split(','))
            StateCommand.RaiseGameState(state, isActive);
        return 0;
    }
}
