namespace TLW;

/// <summary>
/// What an output does: go on with the next action, end this branch, go to another action of the list, or run another
/// list and end this branch.
/// </summary>
public enum ResultAction
{
    Continue,
    Stop,
    Skip,
    RunCutscene,
}
