using System.Numerics;

namespace Ferrow;

public static class Audio
{
    public static bool IsPaused { get => throw null!; set => throw null!; }
    public static double Now { get => throw null!; }
    public static int Rate { get => throw null!; }
    public static void PlayAt(AudioClip clip, Vector3 point, float volume = 1) => throw null!;
    public static void Mix(Span<float> stereo) => throw null!;
    public static ReadOnlySpan<float> Heard { get => throw null!; }
}
