using System.Collections;

namespace TLW;

/// <summary>
/// Loads the next scene: at once, in the background, or behind a loading scene. A listener may delay the load, and manual
/// activation may hold the scene once it is ready.
/// </summary>
internal sealed class SceneLoader(SceneChanger sceneChanger)
{
    /// <summary>Far below everything that a loading scene shows.</summary>
    private static readonly Vector3 _outOfSight = new(0, -10000, 0);

    private bool _isDelayed;
    private bool _mayActivate;

    /// <summary>The loading scene's name while it is being opened, so that it is not mistaken for the destination.</summary>
    private string? _openingLoadingScene;

    public bool IsLoading { get; private set; }

    /// <summary>The progress of a load in the background, from 0 to 1.</summary>
    public float Progress { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public void EndDelay() => _isDelayed = false;

    public void AllowActivation() => _mayActivate = true;

    public void Load(SceneInfo next, SceneInfo? loadingScene, SceneLoad? preload, bool forceReload, bool doOverlay)
    {
        IsLoading = true;
        Progress = 0;
        _mayActivate = false;

        if (loadingScene != null)
        {
            if (preload != null)
                TLWDebug.LogWarning(
                    $"Cannot use preloaded scene {next} because the loading scene overrides it - discarding preloaded data."
                );
            preload?.Discard();
            sceneChanger.StartRoutine(LoadBehindLoadingScene(next, loadingScene, doOverlay));
        }
        else if (forceReload || !Settings.useAsyncLoading)
        {
            preload?.Discard();
            sceneChanger.StartRoutine(LoadAtOnce(next, forceReload, doOverlay));
        }
        else
        {
            sceneChanger.StartRoutine(
                preload is { IsFailed: false } ? OpenPreload(next, preload) : LoadInBackground(next, doOverlay)
            );
        }
    }

    /// <summary>True, once, for the loading scene that this load has opened.</summary>
    public bool IsOpeningLoadingScene(Scene scene)
    {
        if (scene.Name != _openingLoadingScene)
            return false;
        _openingLoadingScene = null;
        return true;
    }

    public void Finish()
    {
        IsLoading = false;
        Progress = 0;
    }

    private IEnumerator LoadAtOnce(SceneInfo next, bool forceReload, bool doOverlay)
    {
        yield return Wait.FrameEnd;
        yield return AwaitDelays(next);
        if (doOverlay)
            KickStarter.mainCamera?.TakeOverlayScreenshot();
        if (!next.Open(forceReload))
            Fail();
    }

    private IEnumerator OpenPreload(SceneInfo next, SceneLoad preload)
    {
        yield return AwaitDelays(next);
        preload.Activate();
        while (!preload.IsDone)
        {
            Progress = preload.Progress;
            yield return null;
        }
        if (preload.IsFailed)
            Fail();
    }

    private IEnumerator LoadInBackground(SceneInfo next, bool doOverlay)
    {
        yield return AwaitDelays(next);
        yield return OpenWhenReady(next, doOverlay, Wait.FrameEnd);
    }

    private IEnumerator LoadBehindLoadingScene(SceneInfo next, SceneInfo loadingScene, bool doOverlay)
    {
        if (!loadingScene.IsCurrentActive())
        {
            if (!loadingScene.Open())
            {
                Fail();
                yield break;
            }
            _openingLoadingScene = loadingScene.Filename;
        }
        yield return null;

        if (KickStarter.player is { } player)
            player.Teleport(player.Transform.Position + _outOfSight);
        if (Scenes.Find<LoadingMenuDisabler>() == null)
            new GameObject(nameof(LoadingMenuDisabler)).Add<LoadingMenuDisabler>();
        yield return AwaitDelays(next);

        if (!Settings.useAsyncLoading)
        {
            if (!next.Open())
                Fail();
            yield break;
        }
        // The delay, before and after loading, keeps the loading scene visible on fast machines.
        Wait? delay = Settings.loadingDelay > 0 ? new Wait(Settings.loadingDelay, realTime: true) : null;
        if (delay != null)
            yield return delay;
        yield return OpenWhenReady(next, doOverlay, delay);
    }

    /// <summary>Loads a scene in the background and opens it once nothing delays it any more.</summary>
    private IEnumerator OpenWhenReady(SceneInfo next, bool doOverlay, Wait? lastWait)
    {
        SceneLoad load = next.OpenAsync();
        while (load is { IsReady: false, IsDone: false })
        {
            Progress = load.Progress;
            yield return null;
        }
        if (!load.IsFailed)
        {
            Progress = 1;
            if (doOverlay)
            {
                yield return Wait.FrameEnd;
                KickStarter.mainCamera?.TakeOverlayScreenshot();
            }
            yield return AwaitActivation(next);
            if (lastWait != null)
                yield return lastWait;
            load.Activate();
            yield return load;
        }
        if (load.IsFailed)
            Fail();
    }

    private IEnumerator AwaitDelays(SceneInfo next)
    {
        if (KickStarter.Optional.eventManager is null)
            yield break;
        _isDelayed = true;
        EventManager.Call_OnDelayChangeScene(next, EndDelay);
        while (_isDelayed)
            yield return null;
    }

    private IEnumerator AwaitActivation(SceneInfo next)
    {
        if (!Settings.manualSceneActivation)
            yield break;
        // A loading scene may have no event hub; its own scripts then activate the scene, perhaps before it is ready.
        if (KickStarter.Optional.eventManager is not null)
        {
            _mayActivate = false;
            EventManager.Call_OnAwaitSceneActivation(next.Filename);
        }
        while (!_mayActivate)
            yield return null;
    }

    private void Fail()
    {
        Finish();
        sceneChanger.RecoverFromFailedLoad();
    }
}
