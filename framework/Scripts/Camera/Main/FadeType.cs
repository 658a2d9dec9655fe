namespace TLW;

/// <summary>Fade in or fade out. For the screen, a fade in reveals the scene.</summary>
public enum FadeType
{
    fadeIn,
    fadeOut,
}
