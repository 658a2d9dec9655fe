/*
 * Supplies the music settings and save fields to Soundtrack, which does the playing. Because
 * IsMusic is true, Soundtrack.OnWake gives it the type Music, so the music volume and the music
 * ducking apply.
 */
namespace TLW;

/// <summary>The soundtrack that plays the settings' music tracks.</summary>
public class Music : Soundtrack
{
    protected override List<MusicStorage> Storages => Settings.musicStorages;
    protected override bool IsMusic => true;
    protected override bool PlaysWhilePaused => Settings.playMusicWhilePaused;
    protected override float LoadFadeTime => Settings.loadMusicFadeTime;
    protected override bool CrossfadeWhenLoading => Settings.crossfadeMusicWhenLoading;
    protected override bool RestartTrackWhenLoading => Settings.restartMusicTrackWhenLoading;
    /// <summary>
    /// When set, replacing the queue fades out the other playing sounds of the type Music within
    /// 0.1 seconds; merely queuing a track does not.
    /// </summary>
    protected override bool EndsOthers => Settings.autoEndOtherMusicWhenPlayed;

    public override MainData SaveMainData(MainData mainData)
    {
        SavedState state = Save();
        mainData.musicQueueData = state.Queue;
        mainData.lastMusicQueueData = state.LastQueue;
        mainData.musicTimeSamples = state.TimeSamples;
        mainData.lastMusicTimeSamples = state.LastTimeSamples;
        mainData.oldMusicTimeSamples = state.Positions;
        return mainData;
    }

    /// <summary>
    /// The arguments go by position, and neighbours share a type, so a swapped pair would still
    /// compile.
    /// </summary>
    public override void LoadMainData(MainData mainData) =>
        Load(
            new SavedState(
                mainData.musicQueueData,
                mainData.lastMusicQueueData,
                mainData.musicTimeSamples,
                mainData.lastMusicTimeSamples,
                mainData.oldMusicTimeSamples
            )
        );
}
