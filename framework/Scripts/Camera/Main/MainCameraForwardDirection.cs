namespace TLW;

/// <summary>Which camera defines forward and right for camera-relative movement.</summary>
public enum MainCameraForwardDirection
{
    MainCameraComponent,
    CameraComponent,
}
