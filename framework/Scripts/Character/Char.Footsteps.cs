namespace TLW;

/// <summary>The footstep sound, which plays while the character walks or runs on the ground.</summary>
public partial class Char
{
    public AudioClip? walkSound;
    public AudioClip? runSound; // null: the walk sound
    public Sound? soundChild;
    public AudioSource? audioSource; // null: the sound child's source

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
