namespace TLW;

/// <summary>Where a parameter's new value comes from.</summary>
public enum SetParamMethod
{
    EnteredHere,
    CopiedFromGlobalVariable,
    Random,
    CopiedFromParameter,
    CopiedFromAnimator,
    CopiedFromComponentVariable,
}
