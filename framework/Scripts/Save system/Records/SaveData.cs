namespace TLW;

/// <summary>A saved game without its scenes: the global state and one record for each playable character.</summary>
public class SaveData
{
    public MainData mainData = new();
    public List<PlayerData> playerData = [];

    /// <summary>A copy that the save thread can encode while the game changes the original.</summary>
    internal SaveData Copy() => new() { mainData = mainData.Copy(), playerData = playerData.ConvertAll(player => player.Copy()) };
}
