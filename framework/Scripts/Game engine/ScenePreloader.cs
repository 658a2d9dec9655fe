using System.Collections;

namespace TLW;

/// <summary>Preloads a scene in the background, so that it opens without delay.</summary>
internal sealed class ScenePreloader(SceneChanger sceneChanger)
{
    private Routine? _preloadRoutine;
    private SceneInfo? _preloadedScene;
    private SceneLoad? _preload;

    /// <summary>The progress of the preload, from 0 to 1; 0 without one.</summary>
    public float Progress => _preload?.Progress ?? 0;

    public void Start(SceneInfo? next)
    {
        if (next == null)
            return;
        if (next.Filename == _preloadedScene?.Filename)
        {
            TLWDebug.Log($"Skipping preload of scene '{next}' - already preloaded.");
            return;
        }
        _preloadRoutine?.Stop();
        _preloadRoutine = sceneChanger.StartRoutine(Preload(next));
    }

    /// <summary>Takes the preload of the scene about to be opened. A preload of another scene is discarded.</summary>
    public SceneLoad? Take(SceneInfo next)
    {
        if (_preloadedScene == null)
            return null;
        if (_preloadedScene.Filename == next.Filename)
        {
            SceneLoad? preload = _preload;
            _preloadedScene = null;
            _preload = null;
            return preload;
        }
        TLWDebug.LogWarning(
            $"Opening scene {next}, but have preloaded scene {_preloadedScene}.  Preloaded data will be scrapped."
        );
        Discard();
        return null;
    }

    public void Discard()
    {
        _preload?.Discard();
        _preloadedScene = null;
        _preload = null;
    }

    /// <summary>Discards a preload that has completed; one that is still running is meant for the new scene.</summary>
    public void DiscardIfComplete()
    {
        if (_preloadRoutine is not { IsDone: false })
            Discard();
    }

    private IEnumerator Preload(SceneInfo next)
    {
        while (sceneChanger.IsLoading())
            yield return null;

        Discard();
        SceneLoad load = next.OpenAsync();
        _preloadedScene = next;
        _preload = load;
        while (load is { IsReady: false, IsDone: false })
            yield return null;
        if (load.IsFailed)
            Discard();
        else
            EventManager.Call_OnCompleteScenePreload(next.Filename);
    }
}
