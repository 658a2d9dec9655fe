using System.Collections;

namespace TLW;

/// <summary>What the scenes looked like when they were left.</summary>
public class LevelStorage : Component
{
    public void OnInitPersistentEngine() => ClearAllLevelData();
    public void ClearAllLevelData() { }
    public void ClearCurrentLevelData() { }
    public void StoreCurrentLevelData() { }
    public void StoreAllOpenLevelData() { }
    public void StoreSubSceneData(SubScene subScene) { }
    public void ReturnSubSceneData(SubScene subScene) { }

    public IEnumerator ReturnCurrentLevelData()
    {
        yield break;
    }

    public PlayerData SavePlayerData(Player player, PlayerData playerData) => playerData;

    public IEnumerator LoadPlayerData(Player player, PlayerData playerData)
    {
        yield break;
    }
}
