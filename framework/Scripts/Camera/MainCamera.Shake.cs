namespace TLW;

/// <summary>Shaking: every frame the view is moved aside by chance, less and less.</summary>
public partial class MainCamera
{
    /// <summary>Until its time is over, a shake never quite stops.</summary>
    private const float LeastIntensity = 0.001f;

    private CameraShakeEffect _shakeEffect;
    private Curve? _shakeCurve;
    private float _shakeStartTime;
    private float _shakeDuration;
    private float _shakeStartIntensity;
    private float _shakeIntensity;

    // How far the view is off in the present picture
    private Vector3 _shakePosition;
    private Vector3 _shakeRotation;

    /// <summary>With a curve, that shapes the intensity over the duration; without one it fades evenly.</summary>
    public void Shake(
        float intensity,
        float duration,
        CameraShakeEffect effect = CameraShakeEffect.TranslateAndRotate,
        Curve? curve = null
    )
    {
        _shakeCurve = curve;
        _shakeEffect = effect;
        _shakeDuration = duration;
        _shakeStartTime = Time.Now;
        _shakeIntensity = _shakeStartIntensity = intensity;
        EventManager.Call_OnShakeCamera(intensity, duration);
    }

    public bool IsShaking() => _shakeIntensity > 0;

    public void StopShaking()
    {
        _shakeIntensity = 0;
        TakeBackShake();
        EventManager.Call_OnShakeCamera(0, 0);
    }

    private void UpdateShake()
    {
        if (_shakeIntensity < 0)
            StopShaking();
        if (_shakeIntensity == 0)
            return;

        if (_shakeEffect != CameraShakeEffect.Rotate)
            _shakePosition = Chance.InSphere() * (_shakeIntensity * 0.5f);
        if (_shakeEffect != CameraShakeEffect.Translate)
            _shakeRotation = new Vector3(RandomAngle(), RandomAngle(), RandomAngle());
        Transform.Position += _shakePosition;
        Transform.LocalAngles += _shakeRotation;

        _shakeIntensity = FindIntensity();
    }

    private float RandomAngle() => Chance.Float(-_shakeIntensity, _shakeIntensity) * 0.2f;

    private float FindIntensity()
    {
        float passed = Time.Now - _shakeStartTime;
        if (passed >= _shakeDuration)
            return 0;
        float share = passed / _shakeDuration;
        return MathF.Max(_shakeStartIntensity * (_shakeCurve?.At(share) ?? 1 - share), LeastIntensity);
    }

    /// <summary>Puts the view back where it is without the shake. An attached camera does so anyway, but not every scene has one.</summary>
    private void TakeBackShake()
    {
        if (_shakePosition == Vector3.Zero && _shakeRotation == Vector3.Zero)
            return;
        Transform.Position -= _shakePosition;
        Transform.LocalAngles -= _shakeRotation;
        ForgetShake();
    }

    private void ForgetShake() => _shakePosition = _shakeRotation = Vector3.Zero;
}
