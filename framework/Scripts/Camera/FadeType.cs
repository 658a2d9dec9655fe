namespace TLW;

/// <summary>Whether something appears or vanishes. For the screen: whether the scene does.</summary>
public enum FadeType
{
    fadeIn,
    fadeOut,
}
