/*
 * Carries playback, fades and volumes from Sound.GetSaveData to Sound.LoadData, which recomputes
 * maxVolume and smoothVolume; clipID is for the caller, who must restore the clip first.
 */
namespace TLW;

/// <summary>The saved state of a <see cref="Sound"/>.</summary>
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
