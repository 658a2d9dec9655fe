namespace TLW;

/// <summary>An object that the player picks up, turns and throws. Not built yet.</summary>
public class Moveable_PickUp : DragBase
{
    public ActionListAsset? actionListAssetOnGrab;
    public ActionListAsset? actionListAssetOnDrop;
    public int moveParameterID = -1;
    public int dropParameterID = -1;
}
