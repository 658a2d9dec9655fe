namespace TLW;

/// <summary>What an item's interactions and combinations share: an ID that saved games refer to, and a list to run.</summary>
public abstract class InvInteractionBase
{
    public ActionListAsset? actionList;
    public bool disabledOnStart;

    /// <summary>0 until an ID is given; <see cref="InvItem.Upgrade"/> numbers the interactions that have none.</summary>
    public int idPlusOne;

    public int ID
    {
        get => idPlusOne - 1;
        set => idPlusOne = value + 1;
    }
}
