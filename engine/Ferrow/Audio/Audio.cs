using System.Numerics;

namespace Ferrow;

/// <summary>What is heard: 48 kHz stereo, mixed by the engine itself, in real time whatever the game's clock does.</summary>
public static class Audio
{
    /// <summary>Holds back every source that does not ignore it.</summary>
    public static bool IsPaused
    {
        get => Sound.IsPaused;
        set => Sound.IsPaused = value;
    }

    /// <summary>Seconds of sound mixed so far.</summary>
    public static double Now => Sound.Now;

    /// <summary>Samples a second.</summary>
    public static int Rate => SoundSystem.Rate;

    /// <summary>What the last frame mixed: left and right in turn.</summary>
    public static ReadOnlySpan<float> Heard => Sound.Heard;

    private static SoundSystem Sound => GameRun.Current.Sound;

    /// <summary>Plays a clip once at a place in the world.</summary>
    public static void PlayAt(AudioClip clip, Vector3 point, float volume = 1) => Sound.PlayAt(clip, point, volume);

    /// <summary>Stops the oldest sound of this clip that <see cref="PlayAt"/> has started; false when there is none.</summary>
    public static bool StopAt(AudioClip clip) => Sound.StopAt(clip);

    /// <summary>Mixes as much as the buffer takes, for a sound device that asks by itself.</summary>
    public static void Mix(Span<float> stereo) => Sound.Mix(stereo);
}
