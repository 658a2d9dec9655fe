namespace TLW;

/// <summary>A flag as designers choose it, and as it may be taken from a parameter.</summary>
public enum BoolValue
{
    False,
    True,
}
