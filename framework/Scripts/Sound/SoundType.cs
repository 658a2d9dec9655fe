namespace TLW;

/// <summary>Which volume setting applies to a sound.</summary>
public enum SoundType
{
    SFX,
    Music,
    Other,
    Speech,
}
