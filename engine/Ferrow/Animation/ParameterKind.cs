namespace Ferrow;

/// <summary>The type of an animator parameter. A trigger is a flag that the transition which uses it clears.</summary>
public enum ParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}
