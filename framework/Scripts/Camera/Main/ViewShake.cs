namespace TLW;

/// <summary>The main camera's screen shake: a random offset in every frame, which decays over the duration.</summary>
internal sealed class ViewShake(MainCamera camera)
{
    /// <summary>Keeps a curve that touches zero from ending the shake early.</summary>
    private const float LeastIntensity = 0.001f;

    private Curve? _curve;
    private float _startTime;
    private float _startIntensity;

    // The offset applied in the current frame
    private Vector3 _position;
    private Vector3 _rotation;

    public CameraShakeEffect Effect { get; private set; }
    public float Duration { get; private set; }
    public float Intensity { get; private set; }

    public void Start(float intensity, float duration, CameraShakeEffect effect, Curve? curve)
    {
        _curve = curve;
        _startTime = Time.Now;
        _startIntensity = intensity;
        Effect = effect;
        Duration = duration;
        Intensity = intensity;
    }

    /// <summary>For a timeline, which sets the intensity again in every frame.</summary>
    public void Override(float intensity)
    {
        _curve = null;
        Effect = CameraShakeEffect.TranslateAndRotate;
        Intensity = intensity;
    }

    /// <summary>Leaves the current frame's offset in place.</summary>
    public void Stop() => Intensity = 0;

    public void Update()
    {
        if (Intensity == 0)
            return;

        if (Effect != CameraShakeEffect.Rotate)
            _position = Chance.InSphere() * (Intensity * 0.5f);
        if (Effect != CameraShakeEffect.Translate)
            _rotation = new Vector3(RandomAngle(), RandomAngle(), RandomAngle());
        camera.Transform.Position += _position;
        camera.Transform.LocalAngles += _rotation;

        Intensity = NextIntensity();
    }

    /// <summary>Moves the view back. An attached camera does so anyway, but not every scene has one.</summary>
    public void RemoveOffset()
    {
        if (_position == Vector3.Zero && _rotation == Vector3.Zero)
            return;
        camera.Transform.Position -= _position;
        camera.Transform.LocalAngles -= _rotation;
        ForgetOffset();
    }

    /// <summary>For when the view has been repositioned, so that there is no offset left to remove.</summary>
    public void ForgetOffset() => _position = _rotation = Vector3.Zero;

    private float RandomAngle() => Chance.Float(-Intensity, Intensity) * 0.2f;

    private float NextIntensity()
    {
        float passed = Time.Now - _startTime;
        if (passed >= Duration)
            return 0;
        float share = passed / Duration;
        return MathF.Max(_startIntensity * (_curve?.At(share) ?? 1 - share), LeastIntensity);
    }
}
