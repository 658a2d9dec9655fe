namespace TLW;

/// <summary>The clip player layers that a character's custom animations are played on.</summary>
public enum AnimLayer
{
    Base,
    UpperBody,
    LeftArm,
    RightArm,
    Neck,
    Head,
    Face,
    Mouth,
}
