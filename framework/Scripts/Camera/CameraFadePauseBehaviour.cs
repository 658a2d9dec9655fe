namespace TLW;

/// <summary>What becomes of a fade while the game is paused.</summary>
public enum CameraFadePauseBehaviour
{
    Cancel,
    Hold,
    Hide,
    Continue,
}
