namespace TLW;

/// <summary>The documents that the player has collected.</summary>
public class RuntimeDocuments : Component
{
    public void OnInitPersistentEngine() => ClearCollection();
    public void ClearCollection() { }
    public void AssignPlayerDocuments(PlayerData playerData) { }
}
