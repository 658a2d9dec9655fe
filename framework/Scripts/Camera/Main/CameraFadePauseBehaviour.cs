namespace TLW;

/// <summary>What happens to a fade while the game is paused.</summary>
public enum CameraFadePauseBehaviour
{
    Cancel,
    Hold,
    Hide,
    Continue,
}
