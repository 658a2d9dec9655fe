/*
 * Keeps the active profile's options in one static record and writes the whole record back through
 * a replaceable storage handler. LoadPrefs takes the handler's text, turns it into the record or
 * builds defaults, then repairs the languages, assigns the linked variables and raises the change
 * events. A setter changes the record, calls SavePrefs and only then raises its event, so
 * listeners run after the save. The language, subtitle and volume getters read the record only
 * during play and give fixed fallbacks otherwise. The setters need a loaded record; without one
 * they warn and change no option.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>The options of the active profile: languages, subtitles, volumes and linked variables. Every change is stored at once.</summary>
public partial class Options : Component
{
    private static readonly iOptionsFileHandler _defaultFileHandler = new OptionsFileHandler_Prefstore();
    private static iOptionsFileHandler? _optionsFileHandlerOverride;

    /// <summary>
    /// The record and the handler override are static and do not go away with a component, so Reset
    /// is registered here to clear them.
    /// </summary>
    static Options() => GameRun.RegisterReset(Reset);

    /// <summary>The active profile's record; null until the framework has started.</summary>
    public static OptionsData? optionsData { get; private set; }

    /// <summary>Where the options are stored. Setting it reloads them.</summary>
    [AllowNull]
    public static iOptionsFileHandler OptionsFileHandler
    {
        get => _optionsFileHandlerOverride ?? _defaultFileHandler;
        set
        {
            // Null removes the override, so the getter gives the preference store again. The
            // current record is not carried over: the reload replaces it with what the new handler
            // has for its active profile, or with defaults.
            _optionsFileHandlerOverride = value;
            LoadPrefs();
        }
    }

    /// <summary>
    /// Null outside play even if a record is loaded. That gives the getters their fallbacks and
    /// stops SavePrefs from collecting variable values.
    /// </summary>
    private static OptionsData? InPlay => App.IsPlaying ? optionsData : null;

    private static bool SeparatesVoice => KickStarter.Optional.speechManager?.separateVoiceAndTextLanguages == true;

    private static List<Language> Languages =>
        App.IsPlaying && KickStarter.Optional.runtimeLanguages is { } languages
            ? languages.Languages
            : KickStarter.speechManager.Languages;

    public void OnInitPersistentEngine()
    {
        LoadPrefs();
        // Must follow LoadPrefs, because GetVoiceLanguage reads the record and would give 0
        // without it. The language event below repeats the one from LoadPrefs, which was raised
        // before this bundle was requested.
        KickStarter.runtimeLanguages.LoadAssetBundle(GetVoiceLanguage());
        if (optionsData != null)
            EventManager.Call_OnChangeLanguage(optionsData.language);
    }

    public void OnInitialiseScene()
    {
        // Only mixer groups need their levels pushed to them when a scene starts.
        if (KickStarter.settingsManager.volumeControl == VolumeControl.AudioMixerGroups)
            StartRoutine(ApplyMixerVolumesNextFrame());
    }

    /// <summary>The index of the text language; 0 is the language that the game was written in.</summary>
    public static int GetLanguage() => InPlay?.language ?? 0;

    /// <summary>
    /// With text language 2 and voice language 1, this gives 1 if the game separates the two, 2 if
    /// it does not, and 0 if audio is not translated.
    /// </summary>
    public static int GetVoiceLanguage()
    {
        if (InPlay is not { } options || KickStarter.Optional.speechManager is { translateAudio: false })
            return 0;
        return SeparatesVoice ? options.voiceLanguage : options.language;
    }

    public static string GetLanguageName() => LanguageName(GetLanguage());

    public static string GetVoiceLanguageName() => LanguageName(GetVoiceLanguage());

    public static bool AreSubtitlesOn() => InPlay?.showSubtitles ?? false;

    /// <summary>
    /// Outside play, or without a record, the volumes read as 1, not as the defaults from the
    /// settings.
    /// </summary>
    public static float GetSFXVolume() => InPlay?.sfxVolume ?? 1;

    public static float GetMusicVolume() => InPlay?.musicVolume ?? 1;

    public static float GetSpeechVolume() => InPlay?.speechVolume ?? 1;

    public static void SetLanguage(int index)
    {
        if (OptionsToChange() is not { } options)
            return;

        // A disabled language is swapped for an enabled one, so the value that is stored and
        // announced can differ from the argument.
        options.language = NearestEnabledLanguage(index);
        SavePrefs();
        EventManager.Call_OnChangeLanguage(options.language);
        // Asks for the voice language again because it follows the text language when the two are
        // not separate; otherwise this is the unchanged voice language.
        KickStarter.Optional.runtimeLanguages?.LoadAssetBundle(GetVoiceLanguage());
    }

    /// <summary>Sets the text language instead, unless the game separates the two.</summary>
    public static void SetVoiceLanguage(int index)
    {
        if (!SeparatesVoice)
        {
            SetLanguage(index);
            return;
        }
        if (OptionsToChange() is not { } options)
            return;

        options.voiceLanguage = NearestEnabledLanguage(index);
        SavePrefs();
        EventManager.Call_OnChangeVoiceLanguage(options.voiceLanguage);
        KickStarter.Optional.runtimeLanguages?.LoadAssetBundle(options.voiceLanguage);
    }

    public static void SetSubtitles(bool value)
    {
        if (OptionsToChange() is not { } options)
            return;

        options.showSubtitles = value;
        SavePrefs();
        EventManager.Call_OnChangeSubtitles(value);
    }

    public static void SetSFXVolume(float value) => SetVolumeAndMixer(SoundType.SFX, value);

    public static void SetMusicVolume(float value) => SetVolumeAndMixer(SoundType.Music, value);

    public static void SetSpeechVolume(float value) => SetVolumeAndMixer(SoundType.Speech, value);

    /// <summary>A negative volume is ignored.</summary>
    public void SetVolume(SoundType soundType, float value)
    {
        // The value is tested first, so a rejected volume neither warns about a missing record nor
        // stores anything.
        if (!IsVolume(value) || OptionsToChange() is not { } options)
            return;

        switch (soundType)
        {
            case SoundType.SFX:
                options.sfxVolume = value;
                break;
            case SoundType.Music:
                options.musicVolume = value;
                break;
            case SoundType.Speech:
                options.speechVolume = value;
                break;
        }
        SavePrefs();
        EventManager.Call_OnChangeVolume(soundType, value);
    }

    /// <summary>Loads the active profile, announces its values and lists its save slots.</summary>
    public static void LoadPrefs()
    {
        // With profiles turned off the ID is 0. A profile without text gets defaults that are
        // stored at once; null comes back only when there is no settings manager to take defaults
        // from.
        optionsData = LoadPrefsFromID(GetActiveProfileID(), showLog: App.IsPlaying, doSave: true);
        if (optionsData is { } options)
        {
            // Comes before the events, so that listeners are given a repaired index.
            if (KickStarter.Optional.runtimeLanguages != null)
                RepairLanguages(options);
            // First, because a listener that sets an option stores the linked variables along with it.
            KickStarter.Optional.runtimeVariables?.AssignOptionsLinkedVariables();
            EventManager.Call_OnChangeLanguage(options.language);
            EventManager.Call_OnChangeSubtitles(options.showSubtitles);
            EventManager.Call_OnChangeVolume(SoundType.Music, options.musicVolume);
            EventManager.Call_OnChangeVolume(SoundType.SFX, options.sfxVolume);
            EventManager.Call_OnChangeVolume(SoundType.Speech, options.speechVolume);
        }
        else
        {
            TLWDebug.LogWarning("No Options Data found!");
        }

        if (App.IsPlaying)
            KickStarter.Optional.saveSystem?.GatherSaveFiles();
    }

    /// <summary>Reads a profile. One that has no text gets the defaults, which <paramref name="doSave"/> makes the active options.</summary>
    public static OptionsData? LoadPrefsFromID(int profileID, bool showLog = false, bool doSave = true)
    {
        string text = DoesProfileIDExist(profileID) ? OptionsFileHandler.LoadOptions(profileID, showLog) : "";
        // A profile that does not exist and one whose text is empty are treated alike: both fall
        // through to the defaults.
        if (!string.IsNullOrEmpty(text))
            return DecodeOrRebuild(text, profileID);
        if (KickStarter.Optional.settingsManager == null)
            return null;

        OptionsData defaults = GenerateDefaultOptionsData(profileID);
        if (doSave)
        {
            // Has to be set before SavePrefs, which stores this property. SavePrefs also writes
            // under the active profile's ID, not profileID, so doSave is meant for loading the
            // active profile only.
            optionsData = defaults;
            SavePrefs();
        }
        return defaults;
    }

    /// <summary>Stores the active profile, by default with the current values of the option-linked variables.</summary>
    public static void SavePrefs(bool updateVariables = true)
    {
        // Outside play, or with updateVariables false, the linkedVariables text is stored as it
        // stands.
        if (InPlay is { } options && updateVariables && KickStarter.Optional.runtimeVariables is { } variables)
        {
            GlobalVariables.DownloadAll();
            options.linkedVariables = SaveSystem.CreateVariablesData(
                variables.globalVars,
                isOptionsData: true,
                VariableLocation.Global
            );
        }
        SavePrefsToID(GetActiveProfileID(), optionsData, showLog: true);
    }

    /// <summary>
    /// Null data stands for the active record: SavePrefsToID(3) stores a copy of it under ID 3,
    /// while the ID field inside keeps its own value. Does nothing if there is no active record
    /// either.
    /// </summary>
    public static void SavePrefsToID(int profileID, OptionsData? data = null, bool showLog = false)
    {
        if ((data ?? optionsData) is not { } options)
            return;

        string text = Serializer.SerializeObject(options, addMethodName: true, SaveSystem.OptionsFileFormatHandler);
        // An empty result is not written, so the profile's earlier text stays.
        if (text.Length > 0)
            OptionsFileHandler.SaveOptions(profileID, text, showLog);
    }

    /// <summary>
    /// Reads profile 0 whichever profile is active, and leaves the active record in place.
    /// </summary>
    public static OptionsData? LoadDefaultPrefs() => LoadPrefsFromID(0, showLog: false, doSave: false);

    public static void SaveDefaultPrefs(OptionsData defaultOptionsData) => SavePrefsToID(0, defaultOptionsData);

    public static OptionsData GenerateDefaultOptionsData(int profileID)
    {
        // Falls back on the field values of OptionsData: language 0, no subtitles, and volumes of
        // 0.9 for effects, 0.6 for music and 1 for speech.
        if (KickStarter.Optional.settingsManager is not { } settings)
            return new OptionsData(profileID);
        return new OptionsData(
            settings.defaultLanguage,
            settings.defaultVoiceLanguage,
            settings.defaultShowSubtitles,
            settings.defaultSfxVolume,
            settings.defaultMusicVolume,
            settings.defaultSpeechVolume,
            profileID
        );
    }

    /// <summary>Stores the labels of the active profile's slots.</summary>
    public static void UpdateSaveLabels(SaveFile[] foundSaveFiles)
    {
        // Slots 0 and 3 with the labels Start and Cave give "0:Start|3:Cave". The list is replaced
        // as a whole, so a slot that is not in the array loses its entry.
        optionsData?.saveFileNames = string.Join(
            '|',
            foundSaveFiles.Select(file => $"{SaveText.Of(file.saveID)}:{file.GetSafeLabel()}")
        );
        SavePrefs();
    }

    private static void Reset()
    {
        optionsData = null;
        // Clears the field, not the property, whose setter would load the options again straight
        // away.
        _optionsFileHandlerOverride = null;
    }

    /// <summary>
    /// Does not ask whether the game is playing, unlike InPlay, so options can also be changed
    /// outside play.
    /// </summary>
    private static OptionsData? OptionsToChange()
    {
        if (optionsData == null)
            TLWDebug.LogWarning("Could not find Options data!");
        return optionsData;
    }

    private static OptionsData DecodeOrRebuild(string text, int profileID)
    {
        try
        {
            return Serializer.DeserializeOptionsData(text);
        }
        catch (Exception exception)
        {
            TLWDebug.LogWarning($"Error retrieving OptionsData for profile #{profileID} - rebuilding..\nException: {exception}");
            OptionsData defaults = GenerateDefaultOptionsData(profileID);
            // Overwrites the unreadable text, so the next read finds valid defaults. This happens
            // on any read, also where the caller passed doSave as false. The active record is left
            // for the caller to set.
            SavePrefsToID(profileID, defaults);
            return defaults;
        }
    }

    private static string LanguageName(int index) => index >= 0 && index < Languages.Count ? Languages[index].name : "";

    /// <summary>
    /// Without runtime languages the index passes through unchecked.
    /// </summary>
    private static int NearestEnabledLanguage(int index) =>
        KickStarter.Optional.runtimeLanguages?.GetEnabledLanguageIndex(index) ?? index;

    /// <summary>An update of the game may have removed or disabled the stored languages.</summary>
    private static void RepairLanguages(OptionsData options)
    {
        bool hasChanged = RepairLanguage(ref options.language, "Language");
        // The |= operator runs the second repair even if the first one already changed something.
        if (SeparatesVoice)
            hasChanged |= RepairLanguage(ref options.voiceLanguage, "Voice language");
        // The stored linked variables have not been assigned yet at this point in LoadPrefs.
        // Collecting them now would replace the stored values with the current ones.
        if (hasChanged)
            SavePrefs(updateVariables: false);
    }

    /// <summary>
    /// Returns whether the index changed, so that the caller saves only when needed. With five
    /// languages, a stored 7 becomes 0; a stored 2 that is disabled becomes the enabled index that
    /// the runtime languages give for it.
    /// </summary>
    private static bool RepairLanguage(ref int index, string subject)
    {
        int stored = index;
        if (index < 0 || index >= Languages.Count)
        {
            if (Languages.Count > 0)
                TLWDebug.LogWarning($"{subject} set to an invalid index - reverting to original language.");
            index = 0;
        }

        // The bound is tested again because index 0 is still out of range when the list is empty.
        if (index < Languages.Count && Languages[index].isDisabled)
        {
            int enabled = NearestEnabledLanguage(index);
            if (index > 0)
                Log.Warning($"{subject} #{index} is disabled. Switching to #{enabled}");
            index = enabled;
        }
        return index != stored;
    }

    /// <summary>False for NaN as well.</summary>
    private static bool IsVolume(float value) => value >= 0;

    private static void SetVolumeAndMixer(SoundType soundType, float value)
    {
        KickStarter.options.SetVolume(soundType, value);
        // Tested again because SetVolume does not report a rejected value. The mixer is set here
        // directly, as its groups do not follow the volume event.
        if (IsVolume(value))
            SetMixerVolume(soundType, value);
    }

    private static void SetMixerVolume(SoundType soundType, float value)
    {
        SettingsManager settings = KickStarter.settingsManager;
        (MixerGroup? group, string parameter) = soundType switch
        {
            SoundType.Music => (settings.musicMixerGroup, settings.musicAttentuationParameter),
            SoundType.Speech => (settings.speechMixerGroup, settings.speechAttentuationParameter),
            _ => (settings.sfxMixerGroup, settings.sfxAttentuationParameter),
        };
        TaleGame.SetMixerVolume(group, parameter, value);
    }

    private static IEnumerator ApplyMixerVolumesNextFrame()
    {
        yield return null;
        // The volume mode is read again, since it may have changed during the frame of waiting.
        if (KickStarter.settingsManager.volumeControl != VolumeControl.AudioMixerGroups)
            yield break;

        if (optionsData == null)
            LoadPrefs();
        SetMixerVolume(SoundType.Music, GetMusicVolume());
        SetMixerVolume(SoundType.SFX, GetSFXVolume());
        SetMixerVolume(SoundType.Speech, GetSpeechVolume());
    }

    /// <summary>Makes a new profile's record the active one and stores it.</summary>
    private static void Activate(OptionsData profile)
    {
        // The record and the active ID must both be set before SavePrefs, which combines them. If
        // the ID came last, the new record would overwrite the previous profile's text.
        optionsData = profile;
        SetActiveProfileID(profile.ID);
        SavePrefs();
    }
}
