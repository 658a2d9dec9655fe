/*
 * Reports changed options, passing the new value alone. The methods store nothing and do not
 * compare with the old value, so a repeated call with the same value is reported again.
 */
namespace TLW;

/// <summary>The player's options.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnChangeLanguage(int language);
    public delegate void Delegate_OnChangeVolume(SoundType soundType, float volume);
    public delegate void Delegate_OnChangeSubtitles(bool showSubtitles);

    public static event Delegate_OnChangeLanguage? OnChangeLanguage;
    /// <summary>
    /// Separate from OnChangeLanguage: a listener that follows both text and voice must subscribe
    /// to the two events.
    /// </summary>
    public static event Delegate_OnChangeLanguage? OnChangeVoiceLanguage;
    public static event Delegate_OnChangeVolume? OnChangeVolume;
    public static event Delegate_OnChangeSubtitles? OnChangeSubtitles;

    public static void Call_OnChangeLanguage(int language) => OnChangeLanguage?.Invoke(language);

    public static void Call_OnChangeVoiceLanguage(int language) => OnChangeVoiceLanguage?.Invoke(language);

    public static void Call_OnChangeVolume(SoundType soundType, float volume) => OnChangeVolume?.Invoke(soundType, volume);

    public static void Call_OnChangeSubtitles(bool showSubtitles) => OnChangeSubtitles?.Invoke(showSubtitles);
}
