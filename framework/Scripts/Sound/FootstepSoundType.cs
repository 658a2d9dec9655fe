namespace TLW;

/// <summary>Which of a character's steps.</summary>
public enum FootstepSoundType
{
    Walk,
    Run,
}
