namespace TLW;

/// <summary>What is seen of a character who talks: his talking animation, or a face that expressions and lip sync move.</summary>
public enum TalkingAnimation
{
    Standard,
    CustomFace,
}
