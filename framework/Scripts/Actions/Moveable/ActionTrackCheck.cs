/*
 * Tests a draggable's place on its track, either as a position from 0 to 1 compared with a number
 * or as membership of a region of the track. AssignValues resolves the draggable, the optional
 * required track and the values to compare with, and CheckCondition then reads the draggable's
 * current state against them.
 */
namespace TLW;

public enum TrackCheckMethod
{
    PositionValue,
    WithinTrackRegion,
}

/// <summary>Checks how far along its track a draggable is, or whether it lies in a region.</summary>
public class ActionTrackCheck : ActionCheck
{
    public Moveable_Drag? dragObject;
    public int dragConstantID;
    public int dragParameterID = -1;

    /// <summary>When set, the check fails unless the draggable is on this track.</summary>
    public DragTrack? dragTrack;
    public int dragTrackConstantID;
    public int dragTrackParameterID = -1;

    public TrackCheckMethod method;
    public float checkPosition;
    public int checkPositionParameterID = -1;
    /// <summary>
    /// Used for EqualTo and NotEqualTo only. It must be above 0 for EqualTo to hold at all, since
    /// both of its bounds are exclusive.
    /// </summary>
    public float errorMargin = 0.05f;
    public IntCondition condition;
    public int snapID;
    public int snapParameterID = -1;

    private Moveable_Drag? _dragObject;
    private DragTrack? _track;
    private float _position;
    private int _regionID;

    public override ActionCategory Category => ActionCategory.Moveable;
    public override string Title => "Check track position";
    public override string Description => "Checks how far a draggable is along its track.";

    public static ActionTrackCheck CreateNew(
        Moveable_Drag dragObject,
        float trackPosition,
        IntCondition condition,
        float errorMargin = 0.05f
    ) =>
        new()
        {
            dragObject = dragObject,
            checkPosition = trackPosition,
            condition = condition,
            errorMargin = errorMargin,
        };

    public static ActionTrackCheck CreateNew(Moveable_Drag dragObject, int trackRegionID) =>
        new()
        {
            method = TrackCheckMethod.WithinTrackRegion,
            dragObject = dragObject,
            snapID = trackRegionID,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _dragObject = AssignFile(parameters, dragParameterID, dragConstantID, dragObject);
        _track = AssignFile(parameters, dragTrackParameterID, dragTrackConstantID, dragTrack);
        // Positions run from 0 to 1, so an entered 1.4 is compared as 1.
        _position = Math.Clamp(AssignFloat(parameters, checkPositionParameterID, checkPosition), 0, 1);
        _regionID = AssignInteger(parameters, snapParameterID, snapID);
    }

    public override bool CheckCondition()
    {
        // The track is compared only if one was resolved and is alive; otherwise a draggable on
        // any track goes on to the test.
        if (!_dragObject.Alive() || (_track.Alive() && _dragObject.track != _track))
            return false;
        // A draggable that is on no track is in no region. The region test uses trackValue, while
        // the comparison below uses GetPositionAlong().
        if (method == TrackCheckMethod.WithinTrackRegion)
            return _dragObject.track.Alive() && _dragObject.track.IsWithinTrackRegion(_dragObject.trackValue, _regionID);

        float position = _dragObject.GetPositionAlong();
        // Equality allows for the margin because an exact match of floats is unlikely. With
        // position 0.5 and margin 0.05, EqualTo holds between 0.45 and 0.55, and NotEqualTo below
        // 0.45 or above 0.55. The remaining conditions compare directly, without the margin.
        return condition switch
        {
            IntCondition.EqualTo => position > _position - errorMargin && position < _position + errorMargin,
            IntCondition.NotEqualTo => position < _position - errorMargin || position > _position + errorMargin,
            _ => condition.Holds(position, _position),
        };
    }
}
