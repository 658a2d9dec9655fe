namespace Corvel;

/// <summary>Starts or ends a situation: a close-up on a conversation, which two of the library's action lists stage.</summary>
public abstract class SituationBaseCommand(bool isStart) : ListCommand
{
    private const float DefaultZoomTime = 0.7f;
    private const float DefaultDelayTime = 0.4f;

    private GameCamera2D? _camera;
    private float? _zoomTime;

    /// <summary>Starts a situation on the current camera unless one is active. Its list runs beside the story.</summary>
    public static void EnsureIsActive(bool noWait)
    {
        if (!RuntimeInk.GetIsSituation())
            ActionListUtils.Run(Prepare(isStart: true, KickStarter.mainCamera?.attachedCamera, zoomTime: null, noWait));
    }

    protected override void BindInk()
    {
        if (HasMoreParams)
            _camera = NextComponent<GameCamera2D>();
        _zoomTime = NextFloat(throwOnFail: false);
    }

    // Preparing changes the game's state, so it waits until the whole line has been accepted.
    protected override void AfterBindInk()
    {
        base.AfterBindInk();
        if (App.IsPlaying)
            assetList = Prepare(isStart, _camera, _zoomTime, noWait: false);
    }

    /// <summary>Records the change of situation and returns the list that shows it, with its parameters set.</summary>
    private static ActionListAsset Prepare(bool isStart, _Camera? camera, float? zoomTime, bool noWait)
    {
        ActionListAsset list = SettingsResolver.GetActionList(
            isStart ? KnownActionList._SituationStart : KnownActionList._SituationEnd
        );
        bool isInstant = noWait || RuntimeInk.GetIsGameHidden();
        ActionListUtils.SetParameter(list, "Camera", camera.OrNull() ?? FindCamera());
        ActionListUtils.SetParameter(list, "ZoomTime", isInstant ? 0 : zoomTime ?? DefaultZoomTime);
        ActionListUtils.SetParameter(list, "DelayTime", isInstant ? 0 : DefaultDelayTime);

        if (isStart)
            OnStart();
        else
            OnEnd();
        RuntimeInk.SetIsSituation(isStart);
        return list;
    }

    /// <summary>Without a camera at the scene's start, the view goes back to where it was in gameplay.</summary>
    private static _Camera? FindCamera() =>
        KickStarter.sceneSettings.defaultPlayerStart.OrNull()?.cameraOnStart.OrNull()
        ?? KickStarter.mainCamera?.GetLastGameplayCamera();

    private static void OnStart()
    {
        RuntimeSpeechVolumeDucking.DuckMusicVolume(VolumeDuckingReason.SituationStarted);
        RuntimeGameState.InkQueue.Enqueue(new InkPath(InkUtils.ConstructStitchPath(KnownSystemStitch._onAutomaticSituationEnd)));
    }

    private static void OnEnd()
    {
        RuntimeSpeechVolumeDucking.DuckMusicVolume(VolumeDuckingReason.SituationEnded);
        if (SettingsResolver.Settings.SaveSettings.AutoSaveOnSituationEnd)
            RuntimeGameState.IsAutoSavePending = true;
        RuntimeInk.RunStitch(KnownGlobalStitch._onSituationEnd);
    }
}
