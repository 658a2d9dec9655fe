namespace TLW;

/// <summary>Effects on text that the framework draws.</summary>
public enum TextEffects
{
    None,
    Outline,
    Shadow,
    OutlineAndShadow,
}
