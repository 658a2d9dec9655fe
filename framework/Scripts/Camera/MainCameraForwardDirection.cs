namespace TLW;

/// <summary>Whose directions count as forward and right for characters that are steered by the picture.</summary>
public enum MainCameraForwardDirection
{
    MainCameraComponent,
    CameraComponent,
}
