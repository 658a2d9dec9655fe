namespace TLW;

/// <summary>How a number is set.</summary>
public enum SetVarMethod
{
    SetValue,
    IncreaseByValue,
    SetAsRandom,
    Formula,
}
