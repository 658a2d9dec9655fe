namespace Ferrow;

public enum ParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}
