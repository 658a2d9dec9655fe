using System.Collections;

namespace TLW;

/// <summary>
/// Skipping a cutscene leaves the game as if it had played out. The cutscene's lists form the skip queue: the first skippable
/// list starts it, and others join on request. A skip reruns them instantly, each from its start to its end or to where it was
/// stopped. Lists that they had started are ended first, because the rerun starts them again.
/// </summary>
internal sealed class CutsceneSkipper(ActionListManager manager)
{
    private const int LongestBlackout = 400;

    private readonly List<GameObject> _spawnedObjects = [];
    private Routine? _skipping;
    private int _playerIDOnStartQueue;
    private bool _noPlayerOnStartQueue;
    private bool _holdsSkipQueue;
    private bool _hasUnrepeatedLists;
    private bool _mustRepeatAll;

    /// <summary>
    /// Whether a skip leaves finished actions alone. Repeating them would undo what other lists of the cutscene have done meanwhile
    /// that the skip does not run again: those that cannot be skipped, and those that ended before the player's last answer. But
    /// what the skip takes back has to be repeated in full.
    /// </summary>
    public bool KeepsFinishedActions => _hasUnrepeatedLists && !_mustRepeatAll;

    /// <summary>Whether a starting run joins the skip queue; the first skippable one starts a new queue.</summary>
    public bool CanAddToQueue(ActionList actionList, bool requested)
    {
        if (!actionList.IsSkippable())
        {
            // Only a list that a cutscene has started does not ask to join the queue.
            _hasUnrepeatedLists |= !requested && !_holdsSkipQueue;
            return false;
        }
        // Lists that have ended stay in the queue for as long as the cutscene goes on.
        if (manager.HasSkipQueue() || (manager.IsGameplayBlocked() && manager.Exists(static record => record.inSkipQueue)))
            return requested;

        RecordPlayer();
        // Begin anew now, so that a skip does not undo what was done since the last cutscene; but never in the middle of a skip.
        if (!actionList.IsSkipping)
        {
            _hasUnrepeatedLists = false;
            _mustRepeatAll = false;
            _spawnedObjects.Clear();
            BackUpVariables();
        }
        return true;
    }

    /// <summary>
    /// Clears the skip queue once gameplay resumes; a later skip returns to the state at this moment. Lists that still block
    /// gameplay, as beside the answer to a timed conversation, belong to the next cutscene.
    /// </summary>
    public void ResetQueue(bool ignoreBlockCheck)
    {
        if (!ignoreBlockCheck && (_holdsSkipQueue || manager.IsGameplayBlocked()))
            return;
        manager.ignoreNextConversationSkip = false;
        foreach (ActiveList record in manager.ActiveLists)
            record.inSkipQueue = StaysInQueue(record);
        if (KickStarter.Optional.actionListAssetManager is { } assetManager)
            foreach (ActiveList record in assetManager.ActiveLists)
                record.inSkipQueue = StaysInQueue(record);
        // A skip that is under way goes on as it began.
        if (!_holdsSkipQueue)
        {
            _hasUnrepeatedLists = manager.HasSkipQueue();
            _mustRepeatAll = false;
        }
        RecordPlayer();
        _spawnedObjects.Clear();
        BackUpVariables();
    }

    /// <summary>Goes on with a cutscene that began under another scene's manager.</summary>
    public void TakeOver(CutsceneSkipper earlier)
    {
        _spawnedObjects.AddRange(earlier._spawnedObjects);
        _playerIDOnStartQueue = earlier._playerIDOnStartQueue;
        _noPlayerOnStartQueue = earlier._noPlayerOnStartQueue;
        _hasUnrepeatedLists = earlier._hasUnrepeatedLists;
        _mustRepeatAll = earlier._mustRepeatAll;
    }

    /// <summary>Records an object that the cutscene spawned, because a skip would spawn it a second time.</summary>
    public void RegisterSpawnedObject(GameObject spawned)
    {
        if (manager.IsInSkippableCutscene() && !_spawnedObjects.Contains(spawned))
            _spawnedObjects.Add(spawned);
    }

    public bool HasSpawned(GameObject spawned) =>
        _spawnedObjects.Exists(root => root.Alive() && spawned.Transform.IsUnder(root.Transform));

    /// <summary>The skip brings an effect to its end that the cutscene has not waited for, and repeats what came after it.</summary>
    public void RecordUnawaitedEffect() => _mustRepeatAll = true;

    /// <summary>Skips the current cutscene.</summary>
    public void Skip()
    {
        StopSkipping();
        _skipping = manager.StartRoutine(SkipCutscene());
    }

    /// <summary>Called when the manager is disabled, which ends a skip that is under way.</summary>
    public void ReleaseQueue() => _holdsSkipQueue = false;

    /// <summary>The objects spawned so far are kept from now on. A list that may have spawned some would spawn them again.</summary>
    private bool StaysInQueue(ActiveList record) =>
        _spawnedObjects.Count == 0 && record.BlocksGameplay && record.actionList!.IsSkippable();

    private void RecordPlayer()
    {
        _noPlayerOnStartQueue = KickStarter.player is null;
        _playerIDOnStartQueue = KickStarter.player?.ID ?? _playerIDOnStartQueue;
    }

    private IEnumerator SkipCutscene()
    {
        if (!manager.IsInSkippableCutscene())
            yield break;

        SetBlackout(LongestBlackout);
        EventManager.Call_OnSkipCutscene();
        StopSounds();
        yield return RestorePlayer();
        RemoveSpawnedObjects();

        List<ActiveList> toSkip = [];
        List<ActiveList> toEnd = [];
        ActiveList[] records = [.. manager.ActiveLists, .. KickStarter.actionListAssetManager.ActiveLists];
        // Paused lists come last: the cutscene may yet resume them, and would start one again that had been skipped before.
        foreach (ActiveList record in records.OrderBy(static it => it.IsPausedOrPausing).ThenBy(static it => it.StartFrame))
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
            // The cutscene has paused it and not resumed it.
            if (record.IsPaused)
                continue;
            try
            {
                record.Skip();
            }
            catch (Exception exception)
            {
                Log.Error(exception, record.actionList);
            }
            while (manager.AreAnyListsSkipping())
                yield return null;
        }
        _holdsSkipQueue = false;
        ResetQueue(false);
        manager.PurgeLists(); // the held queue kept the ended records, and with them the autosave that one may ask for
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

        _mustRepeatAll = true;
        KickStarter.player?.Halt(true);
        // What this player has been given in the cutscene is not given again.
        KickStarter.saveSystem.SaveCurrentPlayerData();
        Player? player = entry.GetSceneInstance();
        if (player is null)
            yield return KickStarter.playerSpawner.SpawnPlayerCo(entry, spawned => player = spawned);
        if (player is not null)
            KickStarter.player = player;
    }

    private void RemoveSpawnedObjects()
    {
        _mustRepeatAll |= _spawnedObjects.Count > 0;
        foreach (GameObject spawned in _spawnedObjects)
        {
            KickStarter.sceneChanger.ScheduleForDeletion(spawned);
            // It lasts until the end of the frame, but the skip must not find it by its constant ID.
            spawned.OrNull()?.IsActive = false;
        }
        _spawnedObjects.Clear();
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
