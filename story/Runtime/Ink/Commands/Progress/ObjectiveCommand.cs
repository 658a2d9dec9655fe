/*
 * Binds an objective and a state, applies the change through ObjectiveUtils, and reports it only
 * if something changed. Repeating Started or Completed thus ends with the default pause and no
 * second report.
 */
namespace Corvel;

/// <summary><c>$objective(objective, Started|Completed|Restart)</c> changes an objective's state.</summary>
public sealed class ObjectiveCommand : InkCommand
{
    public enum ObjectiveState
    {
        Started,
        Completed,
        Restart,
    }

    private Objective _objective = null!;
    private ObjectiveState _state;

    protected override void BindInk()
    {
        _objective = NextObjective();
        _state = NextEnum<ObjectiveState>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (!ChangeState())
            return defaultPauseTime;

        RuntimeAutomation.RecordObjective(_objective, _state);
        // The automation record above gets each change, but the game host hears only of
        // completions, and of none in the editor or in an automated playthrough.
        if (_state == ObjectiveState.Completed && !App.IsEditor && !RuntimeGameState.IsRunningAutomation)
            SettingsResolver.GameHost?.ObjectiveCompleted(_objective.Title);
        return defaultPauseTime;
    }

    /// <summary>False when the objective has been in that state before.</summary>
    private bool ChangeState()
    {
        switch (_state)
        {
            case ObjectiveState.Started:
                return ObjectiveUtils.AddValue(_objective.ID, ObjectiveStateValue.Started);
            case ObjectiveState.Completed:
                return ObjectiveUtils.AddValue(_objective.ID, ObjectiveStateValue.Completed);
            case ObjectiveState.Restart:
                // Restart gives no result to test here, so it counts as a change each time and is
                // recorded.
                ObjectiveUtils.Restart(_objective.ID);
                return true;
            default:
                throw new NotImplementedException($"Objective state \"{_state}\" not recognized");
        }
    }
}
