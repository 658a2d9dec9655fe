namespace TLW;

/// <summary>Where a variable lives: in the whole game, in one scene, or on one scene object.</summary>
public enum VariableLocation
{
    Global,
    Local,
    Component,
}
