namespace TLW;

/// <summary>The sound of his steps, which goes on as long as he walks or runs on the ground.</summary>
public partial class Char
{
    public AudioClip? walkSound;
    public AudioClip? runSound; // none: as he walks
    public Sound? soundChild;
    public AudioSource? audioSource; // none: that of the sound child

    private void PlayFootsteps()
    {
        if (!audioSource.Alive())
            return;
        bool isRunningSound = isRunning && runSound != null;
        AudioClip? sound = isRunningSound ? runSound : walkSound;
        bool isPlaying = audioSource.IsPlaying && audioSource.Clip == sound;
        if (sound == null || isPlaying || !IsGrounded(false))
            return;

        audioSource.IsLooping = false;
        audioSource.Clip = sound;
        audioSource.Play();
        EventManager.Call_OnPlayFootstepSound(this, null, !isRunningSound, audioSource, sound);
    }

    private void StopFootsteps()
    {
        if (!audioSource.Alive() || !audioSource.IsPlaying)
            return;
        if (audioSource.Clip is { } sound && (sound == runSound || sound == walkSound))
            audioSource.Stop();
    }
}
