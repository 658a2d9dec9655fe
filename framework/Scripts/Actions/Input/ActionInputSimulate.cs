namespace TLW;

/// <summary>Simulates a button press or an axis value.</summary>
public class ActionInputSimulate : Action
{
    public string inputAxis = "";
    public int inputAxisParameterID = -1;
    public SimulateInputType simulateInput;
    public float simulateValue = 1;

    public override ActionCategory Category => ActionCategory.Input;
    public override string Title => "Simulate";
    public override string Description => "Simulates a button press or an axis value.";

    /// <summary>A second press could undo the first, as with a menu's toggle key.</summary>
    public override bool RepeatsWhenSkipped => false;

    public override void AssignValues(List<ActionParameter>? parameters) =>
        inputAxis = AssignString(parameters, inputAxisParameterID, inputAxis);

    public override float Run()
    {
        KickStarter.playerInput.SimulateInput(simulateInput, inputAxis, simulateValue);
        return 0;
    }
}
