namespace TLW;

/// <summary>The part of a transform that a change affects; CopyMarker takes all three from a marker.</summary>
public enum TransformType
{
    Translate,
    Rotate,
    Scale,
    CopyMarker,
}
