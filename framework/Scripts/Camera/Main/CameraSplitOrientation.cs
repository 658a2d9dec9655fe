namespace TLW;

/// <summary>The orientation of a split screen.</summary>
public enum CameraSplitOrientation
{
    Horizontal,
    Vertical,
    Overlay,
}
