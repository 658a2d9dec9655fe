namespace TLW;

/// <summary>The documents that the player has collected. Not built yet.</summary>
public class RuntimeDocuments : Component
{
    public void OnInitPersistentEngine() => ClearCollection();

    public void ClearCollection() { }

    public PlayerData SavePlayerDocuments(PlayerData playerData) => playerData;

    public void AssignPlayerDocuments(PlayerData playerData) { }
}
