namespace Corvel;

/// <summary>Chooses music, ambience and mixer snapshot for the scene, the pause menu and the title screen.</summary>
public partial class RuntimeSceneLogic
{
    // Seconds by which the end of a looping track overlaps its next start.
    private const float MusicLoopOverlap = 7.4f;
    private const float AmbienceLoopOverlap = 3;

    /// <summary>The snapshot to return to when the pause ends.</summary>
    public static AudioMixerSnapshotName prePauseSnapshot { get; private set; }

    public static void OnTitleScreenShow()
    {
        TryChangeSceneMusic(ChangeMusicReason.InTitleScreen);
        RuntimeInk.RunStitch(KnownTitleScreenStitch._onTitleScreenShow);
    }

    public static void TryChangeSceneMusic(ChangeMusicReason reason)
    {
        // A save must hold the scene's own music, and a document is read with the scene still audible.
        bool playsPauseMusic =
            reason != ChangeMusicReason.BeforeSave
            && KickStarter.stateHandler.IsPaused()
            && !MenuUtils.IsShowing(MenuUtils.GetMenu(MenuName.Document));
        ChangeSnapshot(playsPauseMusic);

        Soundtrack music = KickStarter.stateHandler.GetMusicEngine();
        bool isCut =
            playsPauseMusic
            || RuntimeGameState.IsLastSnapshotCangeDueToPause
            || reason == ChangeMusicReason.InTitleScreen
            || music.GetCurrentTrackID() < 0;
        float fadeTime = isCut ? 0 : Settings.SoundSettings.SceneMusicTransitionTime;

        SceneData scene = SettingsResolver.CurrentSceneData;
        int musicTrack = playsPauseMusic ? SettingsResolver.PauseMusicStorageId : scene.MusicStorageId;
        int ambienceTrack = playsPauseMusic ? SceneData.NoTrack : scene.AmbienceStorageId;
        ChangeTrack(music, musicTrack, fadeTime, MusicLoopOverlap);
        ChangeTrack(KickStarter.stateHandler.GetAmbienceEngine(), ambienceTrack, fadeTime, AmbienceLoopOverlap);
        RuntimeGameState.IsLastSnapshotCangeDueToPause = playsPauseMusic;
    }

    private static void ChangeSnapshot(bool playsPauseMusic)
    {
        if (RuntimeGameState.IsReturningToMainMenu)
        {
            AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.NoSound, 0);
        }
        else if (RuntimeGameState.IsLastSnapshotCangeDueToPause)
        {
            AudioMixerUtils.SetSnapshot(prePauseSnapshot, 0);
        }
        else if (playsPauseMusic)
        {
            prePauseSnapshot = RuntimeGameState.CurrentAudioSnapshot;
            AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.Paused, 0);
        }
    }

    private static void ChangeTrack(Soundtrack soundtrack, int track, float fadeTime, float loopOverlap)
    {
        // A restart empties the queue, but what was playing then is still heard.
        bool isLeftOver = soundtrack.GetCurrentTrackID() < 0 && soundtrack.IsPlaying() && !soundtrack.IsFadingOut();
        if (soundtrack.GetCurrentTrackID() == track && !isLeftOver)
            return;
        if (track == SceneData.NoTrack)
            soundtrack.StopAll(fadeTime);
        else
            soundtrack.Play(track, loop: true, isQueued: false, fadeTime, resumeIfPlayedBefore: true, 0, loopOverlap);
    }
}

public enum ChangeMusicReason
{
    InTitleScreen,
    BeforeSave,
    NewScene,
    Pause,
    Unpause,
}
