namespace TLW;

/// <summary>The one camera that draws the game, from the place of the scene's chosen camera.</summary>
public partial class MainCamera : Component
{
    public _Camera? lastNavCamera;
    public _Camera? lastNavCamera2;
    public MainCameraForwardDirection forwardDirection;

    public _Camera? attachedCamera { get; private set; }
    public Camera Camera => throw new NotImplementedException();

    public void OnInitGameEngine(bool hideWhileLoading) { }
    public void _LateUpdate() { }

    public void SetGameCamera(_Camera? newCamera, float transitionTime = 0, MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null, bool retainPreviousSpeed = false, bool snapCamera = true) => attachedCamera = newCamera;

    public void SetFirstPerson() => throw new NotImplementedException();
    public void SnapToAttached() => throw new NotImplementedException();
    public bool IsInTransition() => false;
    public _Camera? GetLastGameplayCamera() => lastNavCamera;

    public void Shake(float intensity, float duration, CameraShakeEffect effect = CameraShakeEffect.TranslateAndRotate, Curve? curve = null) => throw new NotImplementedException();
    public bool IsShaking() => false;
    public void StopShaking() => throw new NotImplementedException();

    public PlayerData SaveData(PlayerData playerData) => playerData;
    public void LoadData(PlayerData playerData, bool snapCamera = true) { }

    public bool IsOrthographic() => GameObject.Get<Camera>()?.IsOrthographic ?? false;

    /// <summary>Into the picture, level with the ground.</summary>
    public static Vector3 ForwardVector() => KickStarter.CameraMainTransform!.Forward with { Y = 0 };
    public static Vector3 RightVector() => KickStarter.CameraMainTransform!.Right;
}
