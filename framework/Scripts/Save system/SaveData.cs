namespace TLW;

/// <summary>A whole saved game but for its scenes: the game as such, and each playable character.</summary>
public class SaveData
{
    public MainData mainData = new();
    public List<PlayerData> playerData = [];
}
