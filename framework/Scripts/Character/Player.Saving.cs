using System.Collections;

namespace TLW;

public partial class Player
{
    public PlayerData SaveData(PlayerData playerData) => playerData;

    public IEnumerator LoadData(PlayerData playerData)
    {
        yield break;
    }
}
