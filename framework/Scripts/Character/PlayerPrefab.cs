namespace TLW;

/// <summary>One entry of the game's list of playable characters.</summary>
public class PlayerPrefab
{
    public Player? playerOb;
    public int ID;
    public bool isDefault;

    public PlayerPrefab() { }
    public PlayerPrefab(int[] idArray) => ID = NewID.For(idArray);

    public bool IsValid(bool warnIfNot) => playerOb.Alive();
    public Player? GetSceneInstance() => throw new NotImplementedException();
    public PlayerData GetPlayerData() => new();
    public void SetInitialPosition(PlayerData playerData) { }
}
