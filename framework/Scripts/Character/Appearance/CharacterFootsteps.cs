/*
 * Plays the walk or run sound on the character's audio source, one pass at a time. The animator
 * calls Play in each frame of walking and Stop in the others, and Prepare must have found a source
 * first, or both do nothing.
 */
namespace TLW;

/// <summary>A character's own footstep sound, which repeats while it walks or runs on the ground.</summary>
internal static class CharacterFootsteps
{
    public static void Prepare(Char character)
    {
        character.audioSource ??= character.soundChild.OrNull()?.GameObject.Get<AudioSource>();
        TaleGame.AssignMixerGroup(character.audioSource, SoundType.SFX);
    }

    public static void Play(Char character)
    {
        if (character.audioSource.OrNull() is not { } source)
            return;
        // A running character without a run sound uses the walk sound, and the event then reports
        // walking.
        bool isRunningSound = character.isRunning && character.runSound != null;
        AudioClip? sound = isRunningSound ? character.runSound : character.walkSound;
        bool isPlaying = source.IsPlaying && source.Clip == sound;
        if (sound == null || isPlaying || !character.IsGrounded())
            return;

        // Not looped: the next Play call after the clip ends starts it again, so the event is
        // raised for each pass.
        source.IsLooping = false;
        source.Clip = sound;
        source.Play();
        EventManager.Call_OnPlayFootstepSound(character, null, !isRunningSound, source, sound);
    }

    /// <summary>Any other sound on the same source plays on.</summary>
    public static void Stop(Char character)
    {
        if (character.audioSource.OrNull() is not { IsPlaying: true, Clip: { } sound } source)
            return;
        if (sound == character.runSound || sound == character.walkSound)
            source.Stop();
    }
}
