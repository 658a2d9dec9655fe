/*
 * Reads and sets levels, snapshots and groups on the mixer that the settings manager's music group
 * belongs to. The mixer is looked up anew on each use and a missing one throws, so nothing here
 * needs setting up first. The one piece of shared state is RuntimeGameState.CurrentAudioSnapshot,
 * which SetSnapshot compares and updates.
 */
namespace Corvel;

/// <summary>Addresses the game's one mixer by enumerations whose names are the names on the mixer.</summary>
public static class AudioMixerUtils
{
    private const float SilentDecibels = -80;

    private static Mixer Mixer =>
        KickStarter.settingsManager.musicMixerGroup?.Mixer
        ?? throw new InvalidOperationException("The settings manager has no \"musicMixerGroup\"");

    /// <summary>
    /// A parameter for which the mixer gives no level reads as 0 decibels, so IsSilent answers
    /// false for it.
    /// </summary>
    public static float GetParamValue(AudioMixerParam parameter) => Mixer.GetLevel(parameter.ToString()) ?? 0;

    public static void SetParameterValue(AudioMixerParam parameter, float newValue) =>
        Mixer.SetLevel(parameter.ToString(), newValue);

    /// <summary>
    /// The limit itself counts as silent: -80 gives true, -79 gives false.
    /// </summary>
    public static bool IsSilent(AudioMixerParam parameter) => GetParamValue(parameter) <= SilentDecibels;

    public static MixerSnapshot GetSnapshot(AudioMixerSnapshotName snapshotName) =>
        Mixer.FindSnapshot(snapshotName.ToString())
        ?? throw new InvalidOperationException(
            $"Audio mixer snapshot \"{snapshotName}\" not found on audio mixer \"{Mixer.Name}\""
        );

    /// <summary>Blends to a snapshot. Asking for the current one does nothing, unless <paramref name="isOverride"/> is set.</summary>
    public static void SetSnapshot(AudioMixerSnapshotName snapshotName, float transitionTime, bool isOverride = false)
    {
        // The comparison uses the recorded name, not the mixer's real state. After a change made
        // elsewhere, only isOverride forces the blend.
        if (!isOverride && snapshotName == RuntimeGameState.CurrentAudioSnapshot)
            return;
        RuntimeGameState.CurrentAudioSnapshot = snapshotName;
        GetSnapshot(snapshotName).MoveTo(transitionTime);
    }

    public static MixerGroup GetMixerGroup(AudioMixerGroupName name) =>
        Mixer.Find(name.ToString()) ?? throw new InvalidOperationException($"Audio mixer group \"{name}\" not found");
}

/// <summary>The mixer's named levels, in decibels.</summary>
public enum AudioMixerParam
{
    OptionsMusicVolume,
    OptionsSFXVolume,
    OptionsSpeechVolume,
}

public enum AudioMixerSnapshotName
{
    Standard,
    Speech,
    Paused,
    NoSound,
    NoSfx,
    NoMusic,
}

public enum AudioMixerGroupName
{
    Music,
    MusicSpatial,
    SfxSpatial,
    SfxAmbience,
    SfxScene,
}
