namespace Corvel;

/// <summary>Lowers the music while characters speak or a situation runs, by blending the mixer to its speech snapshot.</summary>
public sealed class RuntimeSpeechVolumeDucking : Component
{
    /// <summary>
    /// A pause stops this delay, but not a call without one: it would change the pause's own mix, and the speech mix would be back
    /// after the pause for good.
    /// </summary>
    private const float ShortestDelay = 0.01f;

    private static SoundSettings Sound => SettingsResolver.Settings.SoundSettings;

    public static void DuckMusicVolume(VolumeDuckingReason reason)
    {
        // Ducking must not bring back music that the story has silenced.
        if (RuntimeGameState.CurrentAudioSnapshot is AudioMixerSnapshotName.NoSound or AudioMixerSnapshotName.NoMusic)
            return;

        (AudioMixerSnapshotName snapshot, float seconds) = reason switch
        {
            VolumeDuckingReason.SpeechStarted => (AudioMixerSnapshotName.Speech, Sound.VolumeDuckingSpeechPreTime),
            VolumeDuckingReason.SpeechEnded => (AudioMixerSnapshotName.Standard, Sound.VolumeDuckingSpeechPostTime),
            VolumeDuckingReason.SituationStarted => (AudioMixerSnapshotName.Speech, Sound.VolumeDuckingSituationPreTime),
            VolumeDuckingReason.SituationEnded => (AudioMixerSnapshotName.Standard, Sound.VolumeDuckingSituationPostTime),
            _ => throw new ArgumentOutOfRangeException(nameof(reason)),
        };
        AudioMixerUtils.SetSnapshot(snapshot, seconds);
    }

    public override void OnWake()
    {
        EventManager.OnStartSpeech += OnStartSpeech;
        EventManager.OnStopSpeech += OnStopSpeech;
    }

    public override void OnDestroy()
    {
        EventManager.OnStartSpeech -= OnStartSpeech;
        EventManager.OnStopSpeech -= OnStopSpeech;
    }

    public void TryReturnToStandard()
    {
        CountSpeechEnded();
        if (RuntimeGameState.ActiveSpeechCount == 0 && !RuntimeInk.GetIsSituation())
            DuckMusicVolume(VolumeDuckingReason.SpeechEnded);
    }

    // A game reset zeroes the count while a speech or its delayed call may still be pending.
    private static void CountSpeechEnded() =>
        RuntimeGameState.ActiveSpeechCount = Math.Max(RuntimeGameState.ActiveSpeechCount - 1, 0);

    private void OnStartSpeech(Char? speakingCharacter, string speechText, int lineID)
    {
        if (speakingCharacter is null)
            return;
        RuntimeGameState.ActiveSpeechCount++;
        DuckMusicVolume(VolumeDuckingReason.SpeechStarted);
    }

    private void OnStopSpeech(Char? speakingCharacter)
    {
        if (speakingCharacter is null)
            return;
        if (RuntimeInk.GetIsSituation())
            CountSpeechEnded();
        else
            CallLater(Math.Max(Sound.VolumeDuckingSpeechPostDelay, ShortestDelay), TryReturnToStandard);
    }
}

public enum VolumeDuckingReason
{
    SpeechStarted,
    SpeechEnded,
    SituationStarted,
    SituationEnded,
}
