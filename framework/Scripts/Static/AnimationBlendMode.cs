namespace TLW;

/// <summary>Whether a clip covers the layers below it or adds to them.</summary>
public enum AnimationBlendMode
{
    Blend,
    Additive,
}
