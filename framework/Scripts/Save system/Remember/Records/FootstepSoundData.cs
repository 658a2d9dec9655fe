namespace TLW;

/// <summary>The asset references of a character's footstep clips.</summary>
public class FootstepSoundData : RememberData
{
    public string? walkSounds;
    public string? runSounds;
}
