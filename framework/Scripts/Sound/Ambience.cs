/*
 * Supplies the ambience settings and save fields to Soundtrack, which does the playing. Because
 * IsMusic is false, Soundtrack.OnWake gives it the type SFX, and StartTrack falls back on the
 * sound effects' mixer group. EndsOthers stays false, so a new ambience track leaves other sounds
 * running.
 */
namespace TLW;

/// <summary>The soundtrack that plays the settings' ambience tracks, at the volume of sound effects.</summary>
public class Ambience : Soundtrack
{
    protected override List<MusicStorage> Storages => Settings.ambienceStorages;
    protected override bool IsMusic => false;
    protected override bool PlaysWhilePaused => Settings.playAmbienceWhilePaused;
    protected override float LoadFadeTime => Settings.loadAmbienceFadeTime;
    protected override bool CrossfadeWhenLoading => Settings.crossfadeAmbienceWhenLoading;
    protected override bool RestartTrackWhenLoading => Settings.restartAmbienceTrackWhenLoading;

    /// <summary>
    /// Save() uses up the position taken by PrepareSaveBeforeThreading, so call this once for each
    /// preparation; a further call reads the source itself.
    /// </summary>
    public override MainData SaveMainData(MainData mainData)
    {
        SavedState state = Save();
        mainData.ambienceQueueData = state.Queue;
        mainData.lastAmbienceQueueData = state.LastQueue;
        mainData.ambienceTimeSamples = state.TimeSamples;
        mainData.lastAmbienceTimeSamples = state.LastTimeSamples;
        mainData.oldAmbienceTimeSamples = state.Positions;
        return mainData;
    }

    public override void LoadMainData(MainData mainData) =>
        Load(
            new SavedState(
                mainData.ambienceQueueData,
                mainData.lastAmbienceQueueData,
                mainData.ambienceTimeSamples,
                mainData.lastAmbienceTimeSamples,
                mainData.oldAmbienceTimeSamples
            )
        );
}
