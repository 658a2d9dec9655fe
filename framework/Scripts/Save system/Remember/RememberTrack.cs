/*
 * Writes each region's ID with its enabled flag and looks the regions up by that ID on load, so
 * their order may change between saving and loading.
 */
namespace TLW;

/// <summary>Saves which of a drag track's regions are enabled.</summary>
public class RememberTrack : Remember
{
    private DragTrack? Track => GameObject.Get<DragTrack>();

    public override string SaveData()
    {
        if (Track is not { } track)
            return "";
        // Region 3 enabled and region 7 disabled give "3:1|7:0|".
        IEnumerable<string> states = track.allTrackSnapData.Select(region =>
            $"{SaveText.Of(region.ID)}:{(region.IsEnabled ? '1' : '0')}|"
        );
        return Write(new TrackData { enabledStates = string.Concat(states) });
    }

    public override void LoadData(string stringData)
    {
        if (Track is not { } track || Read<TrackData>(stringData) is not { } data)
            return;
        foreach (string piece in data.enabledStates.Split('|'))
        {
            // The closing bar leaves an empty last piece, which this pattern skips along with
            // malformed ones. An ID without a region is ignored.
            if (
                piece.Split(':') is [var idText, var stateText]
                && SaveText.TryInt(idText, out int id)
                && SaveText.TryInt(stateText, out int state)
            )
                track.GetSnapData(id)?.IsEnabled = state == 1;
        }
    }
}
