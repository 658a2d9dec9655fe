namespace TLW;

/// <summary>Which volume a sound obeys.</summary>
public enum SoundType
{
    SFX,
    Music,
    Other,
    Speech,
}
