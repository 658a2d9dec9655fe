namespace TLW;

/// <summary>One entry of the game's list of playable characters.</summary>
public class PlayerPrefab
{
    public Player? playerOb;
    public int ID;
    public bool isDefault;

    public PlayerPrefab() { }
    public PlayerPrefab(int[] idArray) => throw new NotImplementedException();

    public bool IsValid(bool warnIfNot) => playerOb.Alive();
    public Player? GetSceneInstance() => throw new NotImplementedException();
}
