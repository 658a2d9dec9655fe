/*
 * Keeps at most one scene loaded ahead of its opening. A request starts a routine that waits for
 * any running scene change, replaces the earlier preload and polls the new one until it is ready,
 * without activating it. The scene and its load are set and cleared together, and taking them
 * hands the load to the caller.
 */
using System.Collections;

namespace TLW;

/// <summary>Preloads a scene in the background, so that it opens without delay.</summary>
public partial class SceneChanger
{
    private Routine? _preloadRoutine;
    private SceneInfo? _preloadedScene;
    private SceneLoad? _preload;

    public void PreloadScene(int nextSceneIndex)
    {
        if (nextSceneIndex < 0)
            return;
        if (OpensScenesByKey)
            TLWDebug.LogWarning("Scene preloading is not currently possible if scenes are loaded via Addressables");
        else
            PreloadScene(GetSceneInfo(nextSceneIndex));
    }

    public void PreloadScene(string nextSceneName) => PreloadScene(FindToOpen(nextSceneName));

    private void PreloadScene(SceneInfo? next)
    {
        if (next == null)
            return;
        // Compared by file name because the same scene has its build index when found by number,
        // but -1 when found by name.
        if (next.Filename == _preloadedScene?.Filename)
        {
            TLWDebug.Log($"Skipping preload of scene '{next}' - already preloaded.");
            return;
        }
        // Stops only the polling; the earlier load stays in its field until the new routine
        // discards it.
        _preloadRoutine?.Stop();
        _preloadRoutine = StartRoutine(Preload(next));
    }

    private IEnumerator Preload(SceneInfo next)
    {
        while (_isLoading)
            yield return null;

        DiscardPreload();
        SceneLoad load = next.OpenAsync();
        _preloadedScene = next;
        _preload = load;
        // Either flag ends the wait, so failure is checked afterwards.
        while (load is { IsReady: false, IsDone: false })
        {
            _loadingProgress = load.Progress;
            yield return null;
        }
        if (load.IsFailed)
            DiscardPreload();
        else
            EventManager.Call_OnCompleteScenePreload(next.Filename);
    }

    /// <summary>Takes the preload of the scene about to be opened. A preload of another scene is discarded.</summary>
    private SceneLoad? TakePreload(SceneInfo next)
    {
        if (_preloadedScene == null)
            return null;
        if (_preloadedScene.Filename == next.Filename)
        {
            SceneLoad? preload = _preload;
            // Cleared without discarding, so that a later discard can't touch the load the caller
            // now owns.
            _preloadedScene = null;
            _preload = null;
            return preload;
        }
        TLWDebug.LogWarning(
            $"Opening scene {next}, but have preloaded scene {_preloadedScene}.  Preloaded data will be scrapped."
        );
        DiscardPreload();
        return null;
    }

    private void DiscardPreload()
    {
        _preload?.Discard();
        _preloadedScene = null;
        _preload = null;
    }
}
