namespace TLW;

/// <summary>A director's playback state, track bindings and timeline.</summary>
public class TimelineData : RememberData
{
    public bool isPlaying;
    public double currentTime;
    public string trackObjectData = "";
    public string timelineAssetID = "";
}
