namespace TLW;

/// <summary>
/// How a sprite character is billboarded in a 3D scene: against the camera's view direction, towards its position, or with its
/// full rotation.
/// </summary>
public enum RotateSprite3D
{
    CameraFacingDirection,
    RelativePositionToCamera,
    FullCameraRotation,
}
