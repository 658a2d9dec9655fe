namespace TLW;

/// <summary>A Boolean as authors choose it in content; it may also come from a parameter.</summary>
public enum BoolValue
{
    False,
    True,
}
