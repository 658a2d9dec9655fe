namespace TLW;

public enum MovieClipType
{
    FullScreen,
    OnMaterial,
    VideoPlayer,
}

public enum MovieMaterialMethod
{
    PlayMovie,
    PauseMovie,
    StopMovie,
}

/// <summary>
/// Plays, pauses or stops a video. Not built yet: the engine has no video player, so the player and clip fields, the factories,
/// playback and skipping are missing, and the action only warns.
/// </summary>
public class ActionMovie : Action
{
    public MovieClipType movieClipType = MovieClipType.VideoPlayer;
    public MovieMaterialMethod movieMaterialMethod;
    public string skipKey = "";
    public bool canSkip;
    public int videoPlayerParameterID = -1;
    public int videoPlayerConstantID;
    public bool prepareOnly;
    public bool pauseWithGame;
    public bool holdLastFrame;
    public int newClipParameterID = -1;
    public string filePath = "";

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Play movie clip";
    public override string Description => "Plays, pauses or stops a video.";

    public override float Run()
    {
        LogWarning("Cannot play video - no Video Player found!");
        return 0;
    }
}
