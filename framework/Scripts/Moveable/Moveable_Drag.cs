namespace TLW;

/// <summary>An object that the player drags along a track, across a plane or round an axis. Not built yet.</summary>
public class Moveable_Drag : DragBase
{
    public ActionListAsset? actionListAssetOnMove;
    public ActionListAsset? actionListAssetOnDrop;
    public int moveParameterID = -1;
    public int dropParameterID = -1;
}
