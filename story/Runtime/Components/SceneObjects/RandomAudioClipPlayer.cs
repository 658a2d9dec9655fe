namespace Corvel;

/// <summary>Plays one of two clips, a little varied in volume and pitch, when an animation event calls <see cref="KeyFrame"/>.</summary>
public sealed class RandomAudioClipPlayer : Component
{
    public AudioSource? audioSource;

    /// <summary>The first two are used.</summary>
    public List<AudioClip> audioClips = [];
    public float baseVolume = 1;
    public float randomVolumeOffset = 0.1f;
    public float basePitch = 1;
    public float randomPitchOffset = 0.1f;

    public void KeyFrame()
    {
        if (audioSource is null || audioClips.Count == 0)
        {
            Log.Warning($"Random audio clip player \"{Name}\" needs an audio source and a clip", this);
            return;
        }
        audioSource.Clip = audioClips[Chance.Int(0, Math.Min(audioClips.Count, 2))];
        audioSource.Volume = baseVolume + Chance.Float(-randomVolumeOffset, randomVolumeOffset);
        audioSource.Pitch = basePitch + Chance.Float(-randomPitchOffset, randomPitchOffset);
        audioSource.Play();
    }
}
