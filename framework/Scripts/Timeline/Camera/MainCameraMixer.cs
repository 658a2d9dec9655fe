using ActiveShot = TLW.ActiveClip<TLW.MainCameraPlayableBehaviour>;

namespace TLW;

/// <summary>Turns the active clips of a <see cref="MainCameraTrack"/> into the main camera's timeline override.</summary>
internal sealed class MainCameraMixer(MainCameraTrack track) : TrackMixer
{
    private _Camera? _lastFrameCamera;

    /// <summary>The clip that took over last. Its settings also hold for the return to the game camera after it.</summary>
    private MainCameraShot? _latestShot;

    private bool CallsCustomEvents => track.callCustomEvents || _latestShot is { callCustomEvents: true };
    private bool SetsCameraAfterRunning => track.setsCameraAfterRunning || _latestShot is { setsCameraAfterRunning: true };

    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return;
        var active = TrackInputs.FindActive<MainCameraPlayableBehaviour>(inputs, static it => it.GameCamera is not null);
        _latestShot = (active.Second ?? active.First)?.Behaviour.Shot ?? _latestShot;
        Blend blend = active switch
        {
            ({ } first, { } second) => BlendOf(first, second),
            ({ } only, _) => BlendOf(only),
            _ => default,
        };
        mainCamera.SetTimelineOverride(blend.From, blend.To, blend.Weight, blend.Shake);
        AnnounceTarget(blend.Target ?? mainCamera.attachedCamera);

        bool hasArrived = blend.Weight >= 1 && blend.To is not null && blend.To == blend.Target;
        if (SetsCameraAfterRunning && hasArrived && blend.To != mainCamera.attachedCamera)
            mainCamera.SetGameCamera(blend.To);
    }

    public override void OnStop()
    {
        if (KickStarter.mainCamera is { } mainCamera)
        {
            mainCamera.ReleaseTimelineOverride();
            AnnounceTarget(mainCamera.attachedCamera);
        }
        _lastFrameCamera = null;
        _latestShot = null;
    }

    /// <summary>A single clip blends from the game camera; easing out in its second half, it hands back to that camera.</summary>
    private static Blend BlendOf(ActiveShot shot)
    {
        _Camera? camera = shot.Behaviour.GameCamera;
        float intensity = shot.Behaviour.Shot.shakeIntensity;
        return shot.Weight >= 1 || shot.Time < shot.Duration / 2
            ? new Blend(null, camera, shot.Weight, intensity * shot.Weight, Target: camera)
            : new Blend(null, camera, shot.Weight, intensity * (1 - shot.Weight), Target: null);
    }

    /// <summary>Two clips blend towards the one that has run longer.</summary>
    private static Blend BlendOf(ActiveShot first, ActiveShot second)
    {
        bool isTowardsSecond = second.Time == first.Time ? second.Duration >= first.Duration : second.Time > first.Time;
        MainCameraPlayableBehaviour from = (isTowardsSecond ? first : second).Behaviour;
        MainCameraPlayableBehaviour to = (isTowardsSecond ? second : first).Behaviour;
        float weight = isTowardsSecond ? second.Weight : 1 - second.Weight;
        float shake = Maths.Lerp(from.Shot.shakeIntensity, to.Shot.shakeIntensity, weight);
        return new Blend(from.GameCamera, to.GameCamera, weight, shake, second.Behaviour.GameCamera);
    }

    private void AnnounceTarget(_Camera? target)
    {
        if (!CallsCustomEvents || target == _lastFrameCamera)
            return;
        EventManager.Call_OnSwitchCamera(_lastFrameCamera, target, 0);
        _lastFrameCamera = target;
    }

    /// <param name="Target">The camera that counts as active; none for the attached game camera.</param>
    private readonly record struct Blend(_Camera? From, _Camera? To, float Weight, float Shake, _Camera? Target);
}
