/*
 * Binds a camera, a duration and the async flag, then queues one smooth camera action, which the
 * story waits for unless the line is async.
 */
namespace Corvel;

/// <summary><c>$cam(camera, [seconds], [async])</c> moves the view to a camera.</summary>
public class CameraCommand : InkCommand
{
    private const float DefaultDuration = 0.7f;

    private _Camera _camera = null!;
    private float _duration;

    protected override void BindInk()
    {
        _camera = NextCamera();
        _duration = NextFloat(throwOnFail: false) ?? DefaultDuration;
        isAsync = NextAsync();
    }

    /// <summary>
    /// Overridden by DefaultCameraCommand, which reads no camera parameter, so its line begins with
    /// the seconds.
    /// </summary>
    protected virtual _Camera NextCamera() => NextRequiredComponent<GameCamera2D>();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // While the game is hidden the move takes 0 seconds.
        float duration = RuntimeInk.GetIsGameHidden() ? 0 : _duration;
        return Queue(inkAction, ActionCamera.CreateNew(_camera, duration, waitUntilFinish: !isAsync, MoveMethod.Smooth));
    }
}
