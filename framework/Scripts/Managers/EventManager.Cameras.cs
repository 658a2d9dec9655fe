namespace TLW;

/// <summary>Camera events: switching, shaking and split screen.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnSwitchCamera(_Camera? fromCamera, _Camera toCamera, float transitionTime);
    public delegate void Delegate_OnShakeCamera(float intensity, float duration);
    public delegate void Delegate_OnCameraSplitScreenStart(
        _Camera camera,
        CameraSplitOrientation splitOrientation,
        float splitAmountMain,
        float splitAmountOther,
        bool isTopLeftSplit
    );
    public delegate void Delegate_OnCameraSplitScreenStop(_Camera camera);

    public static event Delegate_OnSwitchCamera? OnSwitchCamera;
    public static event Delegate_OnShakeCamera? OnShakeCamera;
    public static event Delegate_Generic? OnUpdatePlayableScreenArea;
    public static event Delegate_OnCameraSplitScreenStart? OnCameraSplitScreenStart;
    public static event Delegate_OnCameraSplitScreenStop? OnCameraSplitScreenStop;

    public static void Call_OnSwitchCamera(_Camera? fromCamera, _Camera? toCamera, float transitionTime)
    {
        if (toCamera.Alive())
            OnSwitchCamera?.Invoke(fromCamera, toCamera, transitionTime);
    }

    public static void Call_OnShakeCamera(float intensity, float duration) => OnShakeCamera?.Invoke(intensity, duration);

    public static void Call_OnUpdatePlayableScreenArea() => OnUpdatePlayableScreenArea?.Invoke();

    public static void Call_OnCameraSplitScreenStart(
        _Camera? camera,
        CameraSplitOrientation splitOrientation,
        float splitAmountMain,
        float splitAmountOther,
        bool isTopLeftSplit
    )
    {
        if (camera.Alive())
            OnCameraSplitScreenStart?.Invoke(camera, splitOrientation, splitAmountMain, splitAmountOther, isTopLeftSplit);
    }

    public static void Call_OnCameraSplitScreenStop(_Camera? splitCamera)
    {
        if (splitCamera.Alive())
            OnCameraSplitScreenStop?.Invoke(splitCamera);
    }
}
