using System.Collections;

namespace TLW;

/// <summary>Saves a video player's time and whether it is playing, and optionally its clip.</summary>
public class RememberVideoPlayer : Remember
{
    public bool saveClipAsset;

    private VideoPlayer? Player => GameObject.Get<VideoPlayer>();

    public override string SaveData()
    {
        VideoPlayerData data = new();
        if (Player is { } player)
        {
            data.isPlaying = player.IsPlaying;
            data.currentFrame = player.Frame;
            data.currentTime = player.Time;
            data.clipAssetID = saveClipAsset ? AssetLoader.GetAssetInstanceID(player.Clip) : "";
        }
        return Write(data);
    }

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (Player is not { } player || Read<VideoPlayerData>(stringData) is not { } data)
            yield break;

        if (saveClipAsset)
            yield return AssetLoader.Restore(player.Clip, data.clipAssetID, clip => player.Clip = clip);

        // The player keeps its time while it prepares, so the restore need not wait for it.
        player.Stop();
        player.Time = data.currentTime;
        if (data.isPlaying)
            player.Play();
        else if (data.currentTime > 0)
            player.Prepare();
    }
}
