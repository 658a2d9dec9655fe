namespace TLW;

/// <summary>The object that <see cref="ActionTimeline"/> binds a track to.</summary>
public class BindingData
{
    public GameObject? gameObject;
    public bool isPlayer;
    public int playerID = -1;
    public int constantID;

    /// <summary>The object's parameter; with <see cref="isPlayer"/>, that of the player's ID.</summary>
    public int parameterID = -1;

    public BindingData() { }

    public BindingData(BindingData other)
    {
        gameObject = other.gameObject;
        isPlayer = other.isPlayer;
        parameterID = other.parameterID;
        playerID = other.playerID;
    }
}
