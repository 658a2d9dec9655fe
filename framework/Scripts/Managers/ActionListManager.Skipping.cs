using System.Collections;

namespace TLW;

/// <summary>
/// Skipping a cutscene leaves the game as if it had played out. The cutscene's lists form the skip queue: the first skippable
/// list starts it, and others join on request. A skip reruns them instantly from start to end. Lists that they had started are
/// ended first, because the rerun starts them again.
/// </summary>
public partial class ActionListManager
{
    private const int LongestBlackout = 400;

    /// <summary>Used by the actions that open conversations; cleared with the skip queue.</summary>
    public bool ignoreNextConversationSkip;

    private readonly List<GameObject> _spawnedObjects = [];
    private Routine? _skipping;
    private int _playerIDOnStartQueue;
    private bool _noPlayerOnStartQueue;
    private bool _holdsSkipQueue;

    public bool HasSkipQueue() => Exists(static record => record.IsRunning() && record.inSkipQueue);

    public bool AreAnyListsSkipping() => Exists(static record => record.IsRunning() && record.actionList!.IsSkipping);

    public bool IsInSkippableCutscene() =>
        IsGameplayBlocked()
        && (
            HasSkipQueue()
            || ActiveLists.Exists(static record => record.IsRunning() && record.actionList!.IsSkippable())
            || KickStarter.actionListAssetManager.ActiveLists.Exists(static record =>
                record.IsRunning() && record.actionListAsset!.IsSkippable()
            )
        );

    /// <summary>Whether a starting run joins the skip queue; the first skippable one starts a new queue.</summary>
    public bool CanAddToSkipQueue(ActionList actionList, bool requested)
    {
        if (!actionList.IsSkippable())
            return false;
        // Lists that have ended stay in the queue for as long as the cutscene goes on.
        if (HasSkipQueue() || (IsGameplayBlocked() && Exists(static record => record.inSkipQueue)))
            return requested;

        _noPlayerOnStartQueue = KickStarter.player is null;
        _playerIDOnStartQueue = KickStarter.player?.ID ?? _playerIDOnStartQueue;
        // Back up now, so that a skip does not undo changes made since the last cutscene; but never in the middle of a skip.
        if (!actionList.IsSkipping)
            BackUpVariables();
        return true;
    }

    /// <summary>Whether a list that is about to be skipped may forget which branches it took.</summary>
    public bool CanResetSkipVars(ActionList actionList)
    {
        ActiveList? record = actionList is RuntimeActionList { assetSource: { } asset }
            ? KickStarter.Optional.actionListAssetManager?.Find(actionList)
                ?? KickStarter.Optional.actionListAssetManager?.Find(asset)
            : Find(actionList);
        return record?.CanResetSkipVars() ?? true;
    }

    /// <summary>Clears the skip queue once gameplay resumes; a later skip returns to the state at this moment.</summary>
    public void ResetSkipVars(bool ignoreBlockCheck)
    {
        if (!ignoreBlockCheck && (_holdsSkipQueue || IsGameplayBlocked()))
            return;
        ignoreNextConversationSkip = false;
        foreach (ActiveList record in ActiveLists)
            record.inSkipQueue = false;
        if (KickStarter.Optional.actionListAssetManager is { } assetManager)
            foreach (ActiveList record in assetManager.ActiveLists)
                record.inSkipQueue = false;
        _spawnedObjects.Clear();
        BackUpVariables();
    }

    public void ResetSkippableData() => ResetSkipVars(true);

    /// <summary>Records an object that the cutscene spawned, because a skip would spawn it a second time.</summary>
    public void RegisterCutsceneSpawnedObject(GameObject spawned)
    {
        if (IsInSkippableCutscene() && !_spawnedObjects.Contains(spawned))
            _spawnedObjects.Add(spawned);
    }

    /// <summary>Skips the current cutscene.</summary>
    public void EndCutscene()
    {
        StopSkipping();
        _skipping = StartRoutine(SkipCutscene());
    }

    private IEnumerator SkipCutscene()
    {
        if (!IsInSkippableCutscene())
            yield break;

        SetBlackout(LongestBlackout);
        EventManager.Call_OnSkipCutscene();
        StopSounds();
        yield return RestorePlayer();
        foreach (GameObject spawned in _spawnedObjects)
        {
            KickStarter.sceneChanger.ScheduleForDeletion(spawned);
            // It lasts until the end of the frame, but the skip must not find it by its constant ID.
            spawned.OrNull()?.IsActive = false;
        }
        _spawnedObjects.Clear();

        List<ActiveList> toSkip = [];
        List<ActiveList> toEnd = [];
        foreach (ActiveList record in (ActiveList[])[.. ActiveLists, .. KickStarter.actionListAssetManager.ActiveLists])
        {
            if (record.inSkipQueue)
                toSkip.Add(record);
            else if (record.actionList is { IsSkipping: false } list && list.IsSkippable())
                toEnd.Add(record);
        }
        foreach (ActiveList record in toEnd)
            record.Reset(true);
        yield return SkipAll(toSkip);
        SetBlackout(0);
    }

    /// <summary>
    /// Skips the lists one after the other, waiting for actions that run in full even then. The first lists may unblock
    /// gameplay, so the queue is held until the last has been skipped.
    /// </summary>
    private IEnumerator SkipAll(List<ActiveList> queue)
    {
        _holdsSkipQueue = true;
        foreach (ActiveList record in queue)
        {
            try
            {
                record.Skip();
            }
            catch (Exception exception)
            {
                Log.Error(exception, record.actionList);
            }
            while (AreAnyListsSkipping())
                yield return null;
        }
        _holdsSkipQueue = false;
        ResetSkipVars(false);
        PurgeLists(); // the held queue kept the ended records, and with them the autosave that one may ask for
    }

    private void StopSkipping()
    {
        if (_skipping is not { IsDone: false })
            return;
        _skipping.Stop();
        _holdsSkipQueue = false;
        SetBlackout(0);
    }

    /// <summary>Switches back to the player character that was active when the cutscene began.</summary>
    private IEnumerator RestorePlayer()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.playerSwitching != PlayerSwitching.Allow || _noPlayerOnStartQueue || _playerIDOnStartQueue < 0)
            yield break;
        if (KickStarter.player?.ID == _playerIDOnStartQueue || settings.GetPlayerPrefab(_playerIDOnStartQueue) is not { } entry)
            yield break;

        KickStarter.player?.Halt(true);
        // What this player has been given in the cutscene is not given again.
        KickStarter.saveSystem.SaveCurrentPlayerData();
        Player? player = entry.GetSceneInstance();
        if (player is null)
            yield return KickStarter.playerSpawner.SpawnPlayerCo(entry, spawned => player = spawned);
        if (player is not null)
            KickStarter.player = player;
    }

    private static void StopSounds()
    {
        List<Sound> sounds = [];
        Scenes.FindAll(sounds);
        foreach (Sound sound in sounds)
            if (sound is { soundType: not SoundType.Music, audioSource.IsLooping: false })
                sound.Stop();
    }

    private static void SetBlackout(int frames)
    {
        if (KickStarter.settingsManager.blackOutWhenSkipping && KickStarter.mainCamera is { } camera)
            camera.overlayFrames = frames;
    }

    private static void BackUpVariables()
    {
        GlobalVariables.BackupAll();
        KickStarter.Optional.localVariables?.BackupAllValues();
    }
}
