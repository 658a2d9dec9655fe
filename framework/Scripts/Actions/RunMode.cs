namespace TLW;

/// <summary>Whether an action fills the parameters of another list, runs that list, or does both.</summary>
public enum RunMode
{
    RunOnly,
    SetParametersAndRun,
    SetParametersOnly,
}
