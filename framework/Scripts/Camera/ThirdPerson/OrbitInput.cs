namespace TLW;

/// <summary>Reads the player's turn and zoom input for a third-person camera.</summary>
internal sealed class OrbitInput(GameCameraThirdPerson camera)
{
    private const float DragPixelsPerUnit = 500;

    private readonly LerpUtils.FloatLerp _zoomLerp = new();
    private Vector2 _lastTurn;
    private float? _originalFOV;

    /// <summary>This frame's length in the 0.02-second frames that the camera's settings are given for.</summary>
    public static float FrameScale => Time.Delta / 0.02f;

    /// <summary>The share of the normal distance that the player has zoomed to.</summary>
    public float ZoomAmount { get; private set; } = 1;

    private bool IsAllowed =>
        KickStarter.Optional.stateHandler?.gameState switch
        {
            GameState.Normal => true,
            GameState.DialogOptions => camera.allowConversationControl,
            GameState.Cutscene => camera.allowCutsceneControl,
            _ => false,
        };

    /// <summary>This frame's (spin, pitch) input in degrees, capped and smoothed.</summary>
    public Vector2 ReadTurn()
    {
        if (!IsAllowed || camera.requireLockedCursor && !KickStarter.playerInput.cursorIsLocked)
            return Vector2.Zero;

        Vector2 cap = camera.maxInput * FrameScale;
        Vector2 turn = Vector2.Clamp(ReadDevice(KickStarter.playerInput), -cap, cap);
        _lastTurn = new Vector2(
            Smooth(_lastTurn.X, turn.X, camera.inputSmoothing.X),
            Smooth(_lastTurn.Y, turn.Y, camera.inputSmoothing.Y)
        );
        return _lastTurn * camera.inputInfluence;
    }

    public void UpdateZoom()
    {
        if (camera.zoomMethod == GameCameraThirdPerson.ZoomMethod.AxisControlsDistance && IsAllowed)
        {
            float amount = ZoomAmount - Input.Axis(camera.zoomAxis) * camera.zoomSpeed * Time.Delta;
            ZoomAmount = _Camera.ConstrainAxis(amount, new Vector2(camera.zoomLimit, 1));
        }
        else if (camera.zoomMethod == GameCameraThirdPerson.ZoomMethod.ButtonControlsFOV)
        {
            Camera lens = camera.Camera;
            _originalFOV ??= lens.FieldOfView;
            float share = IsAllowed && Input.IsHeld(camera.zoomAxis) ? camera.zoomLimit : 1;
            lens.FieldOfView = _zoomLerp.Update(lens.FieldOfView, share * _originalFOV.Value, camera.zoomSpeed);
        }
    }

    private Vector2 ReadDevice(PlayerInput input)
    {
        if (!camera.isDragControlled)
            return new Vector2(input.InputGetAxis(camera.spinAxis), input.InputGetAxis(camera.pitchAxis));
        if (input.dragState != DragState._Camera)
            return Vector2.Zero;
        return input.cursorIsLocked ? input.GetFreeAim() : input.CameraDrag / DragPixelsPerUnit;
    }

    /// <summary>
    /// Ends at exactly 0: a remainder that only decays would count as input for seconds, and keep the camera from swinging
    /// behind its target.
    /// </summary>
    private static float Smooth(float last, float value, float smoothing)
    {
        const float Negligible = 1e-4f;
        float smoothed = smoothing > 0 ? Maths.Lerp(last, value, FrameScale * smoothing) : value;
        return value == 0 && MathF.Abs(smoothed) < Negligible ? 0 : smoothed;
    }
}
