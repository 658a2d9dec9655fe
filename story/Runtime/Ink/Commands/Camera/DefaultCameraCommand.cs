namespace Corvel;

/// <summary><c>$defaultCam([seconds], [async])</c> moves the view to the camera of the scene's default player start.</summary>
public sealed class DefaultCameraCommand : CameraCommand
{
    internal static _Camera GetDefaultCamera() =>
        KickStarter.sceneSettings.defaultPlayerStart.OrNull()?.cameraOnStart.OrNull()
        ?? throw new InkObjectReferenceException(
            $"Scene \"{SettingsResolver.CurrentSceneName}\" has no default player start with a camera"
        );

    protected override _Camera NextCamera() => App.IsPlaying ? GetDefaultCamera() : null!;
}
