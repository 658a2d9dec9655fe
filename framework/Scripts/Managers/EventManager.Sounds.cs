/*
 * Announces music, ambience and single sounds to whoever has subscribed, so that callers need not
 * know who plays them. Each Call_ method hands its arguments to one static event and returns once
 * the listeners have run; without a listener it does nothing. Code outside this class can only
 * subscribe and unsubscribe, so it has to raise the events through these methods.
 */
namespace TLW;

/// <summary>Music, ambience and single sounds.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnPlaySoundtrack(int trackID, bool loop, float fadeTime, int startingSample);
    public delegate void Delegate_OnStopSoundtrack(float fadeTime);
    public delegate void Delegate_OnHandleSound(Sound sound, AudioSource audioSource, AudioClip? audioClip, float fadeTime);

    public static event Delegate_OnPlaySoundtrack? OnPlayMusic;
    public static event Delegate_OnPlaySoundtrack? OnPlayAmbience;
    public static event Delegate_OnStopSoundtrack? OnStopMusic;
    public static event Delegate_OnStopSoundtrack? OnStopAmbience;
    public static event Delegate_OnHandleSound? OnPlaySound;
    public static event Delegate_OnHandleSound? OnStopSound;

    /// <summary>
    /// The flag only picks the event and is not passed on, and a negative fade becomes 0: (3,
    /// false, true, -1, 0) reaches the ambience listeners as (3, true, 0, 0).
    /// </summary>
    public static void Call_OnPlaySoundtrack(int trackID, bool isMusic, bool loop, float fadeTime, int startingSample) =>
        (isMusic ? OnPlayMusic : OnPlayAmbience)?.Invoke(trackID, loop, Math.Max(fadeTime, 0), startingSample);

    /// <summary>
    /// If the chosen event has no listener nothing happens; the other one is not tried instead.
    /// </summary>
    public static void Call_OnStopSoundtrack(bool isMusic, float fadeTime) =>
        (isMusic ? OnStopMusic : OnStopAmbience)?.Invoke(Math.Max(fadeTime, 0));

    public static void Call_OnPlaySound(Sound sound, AudioSource audioSource, AudioClip? audioClip, float fadeTime) =>
        OnPlaySound?.Invoke(sound, audioSource, audioClip, fadeTime);

    public static void Call_OnStopSound(Sound sound, AudioSource audioSource, AudioClip? audioClip, float fadeTime) =>
        OnStopSound?.Invoke(sound, audioSource, audioClip, fadeTime);
}
