using System.Collections;

namespace Corvel;

/// <summary>Fades for a single audio source.</summary>
public static class AudioSourceExtensions
{
    /// <summary>Fades a source to silence, stops it and restores its volume for the next sound.</summary>
    public static void FadeOut(this AudioSource audioSource, float duration) =>
        audioSource.StartRoutine(Fade(audioSource, duration));

    private static IEnumerator Fade(AudioSource source, float duration)
    {
        float startVolume = source.Volume;
        while (source.Volume > 0 && duration > 0)
        {
            source.Volume -= startVolume * Time.Delta / duration;
            yield return Wait.FrameEnd;
        }
        source.Stop();
        source.Volume = startVolume;
    }
}
