namespace TLW;

/// <summary>How talking is shown: by a talking animation, or by a face driven by expressions and lip sync.</summary>
public enum TalkingAnimation
{
    Standard,
    CustomFace,
}
