namespace TLW;

/// <summary>Helpers for games that use mixer groups.</summary>
public static partial class TaleGame
{
    /// <summary>Sets a mixer level from a volume of 0 to 1, also on the mixer of the scene's default sound.</summary>
    public static void SetMixerVolume(MixerGroup? audioMixerGroup, string parameter, float volume)
    {
        if (string.IsNullOrEmpty(parameter) || !audioMixerGroup.Alive() || !UsesMixerGroups)
            return;

        float decibels = volume > 0 ? 20 * MathF.Log10(volume) : -80;
        audioMixerGroup.Mixer.SetLevel(parameter, decibels);

        Mixer? sceneMixer = KickStarter.Optional.sceneSettings?.defaultSound.OrNull()?.audioSource.OrNull()?.Group?.Mixer;
        if (sceneMixer != audioMixerGroup.Mixer)
            sceneMixer?.SetLevel(parameter, decibels);
    }

    /// <summary>Routes a source to the mixer group for its sound type, unless it already has a group.</summary>
    public static void AssignMixerGroup(AudioSource? audioSource, SoundType soundType)
    {
        if (!audioSource.Alive() || audioSource.Group != null || !UsesMixerGroups || soundType == SoundType.Other)
            return;

        SettingsManager settings = KickStarter.settingsManager;
        (MixerGroup? group, string kind) = soundType switch
        {
            SoundType.Music => (settings.musicMixerGroup, "music"),
            SoundType.Speech => (settings.speechMixerGroup, "speech"),
            _ => (settings.sfxMixerGroup, "sfx"),
        };
        if (group.Alive())
            audioSource.Group = group;
        else
            TLWDebug.LogWarning($"Cannot assign {audioSource.GameObject.Name} a {kind} AudioMixerGroup!");
    }

    private static bool UsesMixerGroups =>
        KickStarter.Optional.settingsManager is { volumeControl: VolumeControl.AudioMixerGroups };
}
