/*
 * Carries a sound's state as plain fields. The inherited objectID and savePrevented are filled in
 * by Remember.Write, and Remember.Read returns no record when savePrevented is set.
 */
namespace TLW;

/// <summary>A sound's clip, position, volume and running fades.</summary>
public class SoundData : RememberData
{
    public bool isPlaying;
    public bool isLooping;
    public int samplePoint;
    public string clipID = "";

    public float relativeVolume;
    public float maxVolume;
    public float smoothVolume;
    public float fadeTime;
    public float originalFadeTime;
    public int fadeType;
    public float otherVolume;

    public float targetRelativeVolume;
    public float originalRelativeVolume;
    public float relativeChangeTime;
    public float originalRelativeChangeTime;
}
