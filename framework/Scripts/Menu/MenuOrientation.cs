namespace TLW;

/// <summary>Side by side or one below the other.</summary>
public enum MenuOrientation
{
    Horizontal,
    Vertical,
}
