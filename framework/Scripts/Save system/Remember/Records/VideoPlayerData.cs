namespace TLW;

/// <summary>A video player's playback state and clip. Not built yet: <c>RememberVideoPlayer</c>, which needs video.</summary>
public class VideoPlayerData : RememberData
{
    public bool isPlaying;
    public long currentFrame;
    public double currentTime;
    public string clipAssetID = "";
}
