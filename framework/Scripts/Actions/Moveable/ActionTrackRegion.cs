/*
 * Switches one region of a drag track on or off in a single step. AssignValues must come first, as
 * it resolves the track and the region ID that Run uses to find the snap data.
 */
namespace TLW;

/// <summary>Enables or disables a region of a drag track.</summary>
public class ActionTrackRegion : Action
{
    public DragTrack? track;
    public int trackConstantID;
    public int trackRegionID;
    public int trackRegionParameterID = -1;
    public bool enable;

    private DragTrack? _track;
    private int _regionID;

    public override ActionCategory Category => ActionCategory.Moveable;
    public override string Title => "Toggle track region";
    public override string Description => "Enables or disables a region of a track.";

    public static ActionTrackRegion CreateNew(DragTrack track, int trackRegionID, bool enable) =>
        new()
        {
            track = track,
            trackRegionID = trackRegionID,
            enable = enable,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _track = AssignFile(trackConstantID, track);
        _regionID = AssignInteger(parameters, trackRegionParameterID, trackRegionID);
    }

    public override float Run()
    {
        // Without a live track, or with an ID that has no snap data, the chain stops at null and
        // nothing is written.
        _track.OrNull()?.GetSnapData(_regionID)?.IsEnabled = enable;
        return 0;
    }
}
