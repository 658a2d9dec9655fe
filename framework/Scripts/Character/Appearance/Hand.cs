namespace TLW;

/// <summary>A hand that holds an object.</summary>
public enum Hand
{
    Left,
    Right,
}
