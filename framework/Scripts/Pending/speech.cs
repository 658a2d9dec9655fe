/*
 * Adds speech members to PlayerMenus and Menu, and static language and volume getters to Options.
 * The menu members do nothing or return default values, while the volumes are read from the
 * settings manager.
 */
#pragma warning disable CA1050
using TLW;

internal static class PendingForSpeech
{
    extension(PlayerMenus menus)
    {
        public void AssignSpeechToMenu(Speech speech) { }

        public void RemoveSpeechFromMenu(Speech speech) { }

        public void ForceOffSubtitles(SpeechMenuLimit limit) { }
    }

    extension(Menu menu)
    {
        public bool GetsDuplicated() => false;

        public SpeechMenuLimit speechMenuLimit => default;
        public SpeechMenuType speechMenuType => default;
        public string limitToCharacters => "";
        public SpeechProximityLimit speechProximityLimit => default;
        public float speechProximityDistance => 0;
    }

    extension(Options)
    {
        public static int GetVoiceLanguage() => 0;

        public static string GetLanguageName() => "";

        public static string GetVoiceLanguageName() => "";

        // Read afresh on each call, so a change to the default shows at once; the settings manager
        // must already exist.
        public static float GetSFXVolume() => KickStarter.settingsManager.defaultSfxVolume;

        public static float GetMusicVolume() => KickStarter.settingsManager.defaultMusicVolume;

        public static float GetSpeechVolume() => KickStarter.settingsManager.defaultSpeechVolume;
    }
}
