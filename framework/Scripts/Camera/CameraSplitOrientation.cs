namespace TLW;

/// <summary>How two cameras share the screen.</summary>
public enum CameraSplitOrientation
{
    Horizontal,
    Vertical,
    Overlay,
}
