namespace TLW;

/// <summary>Fills the parameters of one of the assets that a draggable object or pick-up runs when it is moved or dropped.</summary>
public class SetDragParameters : SetParametersBase
{
    public DragAsset dragAsset = DragAsset.OnDrop;
    public PickUpAsset pickUpAsset = PickUpAsset.OnDrop;

    private Moveable_Drag? _drag;
    private Moveable_PickUp? _pickUp;

    public override void OnEnable()
    {
        _drag = GameObject.Get<Moveable_Drag>();
        _pickUp = GameObject.Get<Moveable_PickUp>();
        if (_drag is null && _pickUp is null)
            TLWDebug.LogWarning(
                "The 'Set Drag parameters' component must be attached to either a Draggable or PickUp object to work.",
                this
            );
        else
            EventManager.OnBeginActionList += OnBeginActionList;
    }

    public override void OnDisable() => EventManager.OnBeginActionList -= OnBeginActionList;

    private void OnBeginActionList(ActionList actionList, ActionListAsset? asset, int startingIndex, bool isSkipping)
    {
        if (asset is not { NumParameters: > 0 })
            return;
        // The moveable passes itself as a parameter, which tells its runs from those of other objects that share the asset.
        int ownParameterID = FindOwnParameterID(asset);
        if (ownParameterID >= 0 && actionList.GetParameter(ownParameterID)?.gameObject == GameObject)
            AssignParameterValues(actionList);
    }

    /// <summary>
    /// The parameter in which the moveable passes itself to this asset; -1 if these values are not for that asset.
    /// </summary>
    private int FindOwnParameterID(ActionListAsset asset)
    {
        if (_drag is not null)
        {
            bool hasBoth = _drag.actionListAssetOnMove.Alive() && _drag.actionListAssetOnDrop.Alive();
            if (asset == _drag.actionListAssetOnMove)
                return hasBoth && dragAsset == DragAsset.OnDrop ? -1 : _drag.moveParameterID;
            if (asset == _drag.actionListAssetOnDrop)
                return hasBoth && dragAsset == DragAsset.OnMove ? -1 : _drag.dropParameterID;
        }
        if (_pickUp is not null)
        {
            bool hasBoth = _pickUp.actionListAssetOnGrab.Alive() && _pickUp.actionListAssetOnDrop.Alive();
            if (asset == _pickUp.actionListAssetOnGrab)
                return hasBoth && pickUpAsset == PickUpAsset.OnDrop ? -1 : _pickUp.moveParameterID;
            if (asset == _pickUp.actionListAssetOnDrop)
                return hasBoth && pickUpAsset == PickUpAsset.OnGrab ? -1 : _pickUp.dropParameterID;
        }
        return -1;
    }
}
