namespace TLW;

/// <summary>What an animator's parameter holds.</summary>
public enum MotivoParameterType
{
    Float,
    Int,
    Bool,
    Trigger,
}
