namespace TLW;

/// <summary>A value for an animator parameter, as the animation actions store it. Callers pass a plain int, float or bool.</summary>
public readonly record struct AnimatorValue(MotivoParameterType Type, float Value)
{
    public static implicit operator AnimatorValue(int value) => new(MotivoParameterType.Int, value);

    public static implicit operator AnimatorValue(float value) => new(MotivoParameterType.Float, value);

    public static implicit operator AnimatorValue(bool value) => new(MotivoParameterType.Bool, value ? 1 : 0);
}
