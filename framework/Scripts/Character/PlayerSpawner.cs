/*
 * Declares the coroutine entry points through which playable characters are prepared, spawned and
 * matched to their records; PreparePlayer is an iterator that finishes on its first step and
 * changes no state.
 */
using System.Collections;

namespace TLW;

/// <summary>Brings the playable characters into the scenes they are in.</summary>
public class PlayerSpawner : Component
{
    public IEnumerator PreparePlayer()
    {
        yield break;
    }

    public IEnumerator SpawnPlayerCo(PlayerPrefab playerPrefab, Action<Player> onSpawned) => throw new NotImplementedException();

    public IEnumerator UpdatePlayerPresenceInSceneCo(PlayerData playerData, System.Action? callback = null) => throw new NotImplementedException();
    public IEnumerator SpawnPlayerIfFollowingActive(PlayerData playerData) => throw new NotImplementedException();
}
