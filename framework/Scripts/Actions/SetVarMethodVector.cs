namespace TLW;

/// <summary>How a vector is set.</summary>
public enum SetVarMethodVector
{
    SetValue,
    IncreaseByValue,
}
