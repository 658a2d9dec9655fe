using System.Collections;

namespace TLW;

/// <summary>
/// Loads the next scene. A listener may delay the load, and manual activation may hold the scene once it is ready.
/// </summary>
public partial class SceneChanger
{
    /// <summary>Far below everything that a loading scene shows.</summary>
    private static readonly Vector3 _outOfSight = new(0, -10000, 0);

    private bool _isLoading;
    private float _loadingProgress;
    private bool _isAwaitingExternalCallback;
    private bool _completeSceneActivation;

    /// <summary>The loading scene's name while it is being opened, so that it is not mistaken for the destination.</summary>
    private string? _openingLoadingScene;

    public bool IsLoading() => _isLoading;

    public float GetLoadingProgress()
    {
        if (Settings.useAsyncLoading)
            return _loadingProgress;
        TLWDebug.LogWarning(
            "Cannot get the loading progress because asynchronous loading is not enabled in the Settings Manager."
        );
        return 0;
    }

    /// <summary>Continues a scene change that a listener has delayed.</summary>
    public void ExternalCallback() => _isAwaitingExternalCallback = false;

    /// <summary>Opens a loaded scene that is waiting for manual activation.</summary>
    public void ActivateLoadedScene() => _completeSceneActivation = true;

    private void LoadLevel(SceneInfo next, SceneInfo? loadingScene, SceneLoad? preload, bool forceReload, bool doOverlay)
    {
        RememberThisScene();
        _isLoading = true;
        _loadingProgress = 0;
        _completeSceneActivation = false;

        if (loadingScene != null)
        {
            if (preload != null)
                TLWDebug.LogWarning(
                    $"Cannot use preloaded scene {next} because the loading scene overrides it - discarding preloaded data."
                );
            preload?.Discard();
            StartRoutine(LoadBehindLoadingScene(next, loadingScene, doOverlay));
        }
        else if (forceReload || !Settings.useAsyncLoading)
        {
            preload?.Discard();
            StartRoutine(LoadAtOnce(next, forceReload, doOverlay));
        }
        else
        {
            StartRoutine(preload is { IsFailed: false } ? OpenPreload(next, preload) : LoadInBackground(next, doOverlay));
        }
    }

    private IEnumerator LoadAtOnce(SceneInfo next, bool forceReload, bool doOverlay)
    {
        yield return Wait.FrameEnd;
        yield return AwaitDelays(next);
        if (doOverlay)
            KickStarter.mainCamera?.TakeOverlayScreenshot();
        if (!next.Open(forceReload))
            RecoverFromFailedLoad();
    }

    private IEnumerator OpenPreload(SceneInfo next, SceneLoad preload)
    {
        yield return AwaitDelays(next);
        preload.Activate();
        while (!preload.IsDone)
        {
            _loadingProgress = preload.Progress;
            yield return null;
        }
        if (preload.IsFailed)
            RecoverFromFailedLoad();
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
                RecoverFromFailedLoad();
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
                RecoverFromFailedLoad();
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
            _loadingProgress = load.Progress;
            yield return null;
        }
        if (!load.IsFailed)
        {
            _loadingProgress = 1;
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
            RecoverFromFailedLoad();
    }

    private IEnumerator AwaitDelays(SceneInfo next)
    {
        if (KickStarter.Optional.eventManager is null)
            yield break;
        _isAwaitingExternalCallback = true;
        EventManager.Call_OnDelayChangeScene(next, ExternalCallback);
        while (_isAwaitingExternalCallback)
            yield return null;
    }

    private IEnumerator AwaitActivation(SceneInfo next)
    {
        if (!Settings.manualSceneActivation)
            yield break;
        // A loading scene may have no event hub; its own scripts then activate the scene, perhaps before it is ready.
        if (KickStarter.Optional.eventManager is not null)
        {
            _completeSceneActivation = false;
            EventManager.Call_OnAwaitSceneActivation(next.Filename);
        }
        while (!_completeSceneActivation)
            yield return null;
    }

    private bool IsOpeningLoadingScene(Scene scene)
    {
        if (scene.Name != _openingLoadingScene)
            return false;
        _openingLoadingScene = null;
        return true;
    }

    private void FinishLoading()
    {
        _isLoading = false;
        _loadingProgress = 0;
    }

    /// <summary>
    /// Recovers when the next scene can't be opened: the old scene becomes playable again, or is reopened if the loading scene
    /// has already replaced it.
    /// </summary>
    private void RecoverFromFailedLoad()
    {
        FinishLoading();
        ClearRelativePosition();
        KickStarter.saveSystem.CancelSceneChange();
        KickStarter.actionListAssetManager.ReleaseRuns();

        SceneInfo sceneLeft = GetSceneInfo(PreviousSceneName);
        ForgetThisScene();
        if (Settings.IsInLoadingScene())
        {
            sceneLeft.Open(forceReload: true);
            return;
        }
        Scenes.FindAll(SubScenes);
        KickStarter.mainCamera?.FadeIn(0);
        SetTransitionTexture(null);
    }
}
