namespace TLW;

/// <summary>The objectives that the player has been given. Not built yet.</summary>
public class RuntimeObjectives : Component
{
    public void OnInitPersistentEngine() { }

    public void ClearUniqueToPlayer() { }

    public PlayerData SavePlayerObjectives(PlayerData playerData) => playerData;

    public void AssignPlayerObjectives(PlayerData playerData) { }

    public MainData SaveGlobalObjectives(MainData mainData) => mainData;

    public void AssignGlobalObjectives(MainData mainData) { }
}
