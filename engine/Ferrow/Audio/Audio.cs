using System.Numerics;

namespace Ferrow;

/// <summary>The audio output: 48 kHz stereo, mixed in software, in real time regardless of the time scale.</summary>
public static class Audio
{
    /// <summary>Pauses every source that does not ignore the pause.</summary>
    public static bool IsPaused
    {
        get => Sound.IsPaused;
        set => Sound.IsPaused = value;
    }

    /// <summary>Seconds of sound mixed so far.</summary>
    public static double Now => Sound.Now;

    /// <summary>The sample rate in Hertz.</summary>
    public static int Rate => SoundSystem.Rate;

    /// <summary>The samples mixed in the last frame, interleaved left and right.</summary>
    public static ReadOnlySpan<float> Heard => Sound.Heard;

    private static SoundSystem Sound => GameRun.Current.Sound;

    /// <summary>Plays a clip once at a world position.</summary>
    public static void PlayAt(AudioClip clip, Vector3 point, float volume = 1) => Sound.PlayAt(clip, point, volume);

    /// <summary>Stops the oldest sound of this clip that <see cref="PlayAt"/> has started; false when there is none.</summary>
    public static bool StopAt(AudioClip clip) => Sound.StopAt(clip);

    /// <summary>Fills the buffer with mixed samples, for an audio device that pulls its data.</summary>
    public static void Mix(Span<float> stereo) => Sound.Mix(stereo);
}
