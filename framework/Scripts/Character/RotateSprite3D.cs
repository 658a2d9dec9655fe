namespace TLW;

/// <summary>How a flat character turns towards the camera in a scene with depth: against its view, towards its place, or exactly as it.</summary>
public enum RotateSprite3D
{
    CameraFacingDirection,
    RelativePositionToCamera,
    FullCameraRotation,
}
