namespace TLW;

/// <summary>A sound of the game, as loud as its kind is to be.</summary>
public class Sound : RegisteredComponent
{
    public AudioSource? audioSource;
    public SoundType soundType;
    public bool playWhilePaused;
    public float relativeVolume = 1;

    public override void OnWake() => audioSource ??= GameObject.Get<AudioSource>();

    public override void OnReady()
    {
        base.OnReady();
        SetMaxVolume();
    }

    // Not built yet: sounds that fade, and such as outlive their scene until they fall silent.
    public virtual void _Update() { }

    public void TryDestroy() { }

    /// <summary>A paused sound counts as playing.</summary>
    public bool IsPlaying() =>
        audioSource is { } source && (source.IsPlaying || (KickStarter.stateHandler.IsPaused() && source.Time > 0));

    public void Play(bool loop)
    {
        if (audioSource == null)
            return;
        audioSource.IsLooping = loop;
        audioSource.Stop();
        audioSource.Play();
    }

    public void Stop()
    {
        if (audioSource == null)
            return;
        audioSource.Stop();
        EventManager.Call_OnStopSound(this, audioSource, audioSource.Clip, 0);
    }

    public void SetVolume(float volume)
    {
        if (audioSource != null)
            audioSource.Volume = relativeVolume * volume;
    }

    /// <summary>As loud as the game's settings have this kind of sound.</summary>
    public void SetMaxVolume()
    {
        SettingsManager settings = KickStarter.settingsManager;
        SetVolume(
            soundType switch
            {
                SoundType.SFX => settings.defaultSfxVolume,
                SoundType.Music => settings.defaultMusicVolume,
                SoundType.Speech => settings.defaultSpeechVolume,
                _ => 1,
            }
        );
    }
}
