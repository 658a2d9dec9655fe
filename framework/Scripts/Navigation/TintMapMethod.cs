namespace TLW;

/// <summary>What an action changes about how an object is tinted.</summary>
public enum TintMapMethod
{
    ChangeTintMap,
    ChangeIntensity,
}
