namespace TLW;

/// <summary>The scopes whose variables can be linked to an animator.</summary>
public enum LinkableVariableLocation
{
    Global = 0,
    Component = 2,
}
