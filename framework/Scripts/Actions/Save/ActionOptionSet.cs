/*
 * Changes one player option, chosen by method, through the static setters of Options. AssignValues
 * first replaces index or volume with the value of a linked parameter, and Run then applies
 * whichever of the two the method uses. Languages take a longer path through SetLanguage, which
 * checks the index and decides between text and voice.
 */
namespace TLW;

/// <summary>Sets the language, the subtitles or a volume in the player's options.</summary>
public class ActionOptionSet : Action
{
    public int indexParameterID = -1;

    /// <summary>The language index, or 1 for subtitles on.</summary>
    public int index;
    public int volumeParameterID = -1;
    public float volume;
    public OptionSetMethod method;
    public SplitLanguageType splitLanguageType;

    /// <summary>
    /// Language is the zero value, so an action created without a method sets the language.
    /// </summary>
    public enum OptionSetMethod
    {
        Language,
        Subtitles,
        SFXVolume,
        SpeechVolume,
        MusicVolume,
    }

    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Set Option";
    public override string Description => "Sets one of the player's options.";

    public static ActionOptionSet CreateNew_Language(
        int index,
        SplitLanguageType splitLanguageType = SplitLanguageType.TextAndVoice
    ) =>
        new()
        {
            method = OptionSetMethod.Language,
            index = index,
            splitLanguageType = splitLanguageType,
        };

    public static ActionOptionSet CreateNew_Subtitles(bool on) =>
        new() { method = OptionSetMethod.Subtitles, index = on ? 1 : 0 };

    public static ActionOptionSet CreateNew_SFXVolume(float value) =>
        new() { method = OptionSetMethod.SFXVolume, volume = value };

    public static ActionOptionSet CreateNew_MusicVolume(float value) =>
        new() { method = OptionSetMethod.MusicVolume, volume = value };

    public static ActionOptionSet CreateNew_SpeechVolume(float value) =>
        new() { method = OptionSetMethod.SpeechVolume, volume = value };

    /// <summary>
    /// The limit on volume is applied here and not in the factories or in Run: 1.4 becomes 1 and
    /// -0.2 becomes 0. The subtitle flag passes through BoolValue and back by a cast, which relies
    /// on BoolValue.True being numerically 1, the one index that Run reads as on.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (method == OptionSetMethod.Language)
            index = AssignInteger(parameters, indexParameterID, index);
        else if (method == OptionSetMethod.Subtitles)
            index = (int)AssignBoolean(parameters, indexParameterID, index == 1 ? BoolValue.True : BoolValue.False);
        else
            volume = Math.Clamp(AssignFloat(parameters, volumeParameterID, volume), 0, 1);
    }

    public override float Run()
    {
        switch (method)
        {
            case OptionSetMethod.Language:
                SetLanguage();
                break;
            case OptionSetMethod.Subtitles:
                Options.SetSubtitles(index == 1);
                break;
            case OptionSetMethod.SFXVolume:
                Options.SetSFXVolume(volume);
                break;
            case OptionSetMethod.SpeechVolume:
                Options.SetSpeechVolume(volume);
                break;
            case OptionSetMethod.MusicVolume:
                Options.SetMusicVolume(volume);
                break;
        }
        return 0;
    }

    private void SetLanguage()
    {
        // An index outside the list leaves both languages untouched. With three languages, 0 to 2
        // are accepted and 3 is refused with a warning.
        SpeechManager speech = KickStarter.speechManager;
        if (index < 0 || index >= speech.Languages.Count)
        {
            LogWarning($"Could not set language to index: {index} - does this language exist?");
            return;
        }

        // While the languages are not separate, splitLanguageType is ignored: even VoiceOnly
        // becomes TextOnly, so SetLanguage is called and SetVoiceLanguage is not. While they are
        // separate, TextAndVoice passes both tests below and sets both.
        SplitLanguageType target = speech.separateVoiceAndTextLanguages ? splitLanguageType : SplitLanguageType.TextOnly;
        if (target != SplitLanguageType.VoiceOnly)
            Options.SetLanguage(index);
        if (target != SplitLanguageType.TextOnly)
            Options.SetVoiceLanguage(index);
    }
}

public enum SplitLanguageType
{
    TextAndVoice,
    TextOnly,
    VoiceOnly,
}
