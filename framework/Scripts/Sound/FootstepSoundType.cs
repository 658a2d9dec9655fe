namespace TLW;

/// <summary>The kind of footstep: walking or running.</summary>
public enum FootstepSoundType
{
    Walk,
    Run,
}
