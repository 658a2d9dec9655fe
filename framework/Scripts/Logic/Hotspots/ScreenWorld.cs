namespace TLW;

/// <summary>Whether something is drawn on the screen or in the world.</summary>
public enum ScreenWorld
{
    ScreenSpace,
    WorldSpace,
}
