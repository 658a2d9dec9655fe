/*
 * Tests player input through playerInput once a short wait of two calls is over. AssignValues puts
 * the input name in place, Run returns a pause on its first call and 0 on its second, and
 * CheckCondition reads the input that checkType selects. Run and Skip share isRunning, which has
 * to be false again when the action ends, so that the next run waits too.
 */
namespace TLW;

/// <summary>Checks a button, an axis or a recent click, one frame after it starts.</summary>
public class ActionInputCheck : ActionCheck
{
    public string inputName = "";
    public int parameterID = -1;
    public InputCheckType checkType;
    public IntCondition axisCondition;
    public float axisValue;

    public override ActionCategory Category => ActionCategory.Input;
    public override string Title => "Check";
    public override string Description => "Checks whether the player is giving an input.";

    /// <summary>
    /// Leaves checkType at its default, which is Button only as long as Button is the first member
    /// of InputCheckType.
    /// </summary>
    public static ActionInputCheck CreateNew_Button(string buttonName) => new() { inputName = buttonName };

    /// <summary>
    /// With the defaults an axis reading of 0.5 passes and one of -0.5 fails. The opposite
    /// direction needs LessThan and a negative value.
    /// </summary>
    public static ActionInputCheck CreateNew_Axis(
        string axisName,
        float axisValue = 0.2f,
        IntCondition condition = IntCondition.MoreThan
    ) =>
        new()
        {
            checkType = InputCheckType.Axis,
            inputName = axisName,
            axisValue = axisValue,
            axisCondition = condition,
        };

    public static ActionInputCheck CreateNew_TapOrClick(bool requireDoubleClick = false) =>
        new() { checkType = requireDoubleClick ? InputCheckType.DoubleTapOrClick : InputCheckType.SingleTapOrClick };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        inputName = AssignString(parameters, parameterID, inputName);

    /// <summary>Waits a frame, so that a list that loops on this check cannot hang the game.</summary>
    public override float Run()
    {
        isRunning = !isRunning;
        return isRunning ? defaultPauseTime / 6 : 0;
    }

    /// <summary>
    /// A skip can fall between the two calls of Run. Left true, the flag would make the next Run
    /// end at once, without its wait.
    /// </summary>
    public override void Skip() => isRunning = false;

    /// <summary>
    /// The last arm serves both click types, passes true just for the double one and does not use
    /// inputName.
    /// </summary>
    public override bool CheckCondition() =>
        checkType switch
        {
            InputCheckType.Button => KickStarter.playerInput.InputGetButton(inputName),
            InputCheckType.Axis => axisCondition.Holds(KickStarter.playerInput.InputGetAxis(inputName), axisValue),
            _ => KickStarter.playerInput.ClickedRecently(checkType == InputCheckType.DoubleTapOrClick),
        };
}

public enum InputCheckType
{
    Button,
    Axis,
    SingleTapOrClick,
    DoubleTapOrClick,
}
