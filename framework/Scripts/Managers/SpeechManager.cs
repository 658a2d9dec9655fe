/*
 * Stores the game's speech lines, languages and the settings for speech display, audio and lip
 * sync, and answers queries derived from them. File name and path queries look their line up by ID
 * through GetLine, and an unknown ID yields an empty string. Upgrade copies the older parallel
 * language lists into Languages and leaves at least one entry there, so call it before code that
 * indexes Languages.
 */
using System.Runtime.Serialization;

namespace TLW;

/// <summary>The game's texts and languages, and how speech behaves.</summary>
public class SpeechManager : DataAsset
{
    // Scrolling and display time
    public bool scrollSubtitles = true;
    public bool scrollNarration;
    public float textScrollSpeed = 50;
    public AudioClip? textScrollCLip;
    public AudioClip? narrationTextScrollCLip;
    public bool playScrollAudioEveryCharacter = true;
    public SpeechScrollAudioSource speechScrollAudioSource;
    public float waitTimeOffset;
    public bool displayForever;
    public bool displayNarrationForever;
    public bool playAnimationForever = true;
    public float minimumDisplayTime = 1;
    public float screenTimeFactor = 0.1f; // seconds per character of text
    public bool scrollingTextFactorsLength;
    public bool syncSubtitlesToAudio;

    // Skipping
    public bool canSkipWithMouseClicks = true;
    public bool allowSpeechSkipping;
    public bool allowGameplaySpeechSkipping;
    public float skipThresholdTime;
    public IfSkipWhileScrolling ifSkipWhileScrolling;

    // Voices
    public bool searchAudioFiles = true;
    public ReferenceSpeechFiles referenceSpeechFiles;
    public string autoSpeechFolder = "Speech";
    public string autoLipsyncFolder = "Lipsync";
    public string speechAddressablesPrefix = "";
    public string lipSyncAddressablesPrefix = "";
    public bool translateAudio = true;
    public bool fallbackAudio;
    public bool relegateBackgroundSpeechAudio;
    public bool usePlayerRealName;
    public bool separateSharedPlayerAudio;
    public bool placeAudioInSubfolders;
    public float sfxDucking;
    public float musicDucking;

    // Lines
    public bool forceSubtitles = true;
    public bool separateVoiceAndTextLanguages;
    public bool keepTextInBuffer;
    public bool separateLines;
    public float separateLinePause = 1;
    public bool resetExpressionsEachLine = true;
    public List<SpeechLine> lines = [];

    // Languages. Older games use the lists below instead; files give the two different names, because keys ignore case.
    public List<Language> Languages = [];

    [DataMember(Name = "languageNames")]
    public List<string> languages = [];
    /// <summary>
    /// Entry i of this list and of the two below belongs to languages[i]. They may be shorter:
    /// migration fills the gaps with false or an empty string.
    /// </summary>
    public List<bool> languageIsRightToLeft = [];
    public List<string> languageAudioAssetBundles = [];
    public List<string> languageLipsyncAssetBundles = [];
    public bool ignoreOriginalText;
    /// <summary>
    /// All bits are set, so every text type counts as translatable until bits are cleared.
    /// </summary>
    public TLW_TextTypeFlags translatableTextTypes = (TLW_TextTypeFlags)~0;

    // Lip sync
    public LipSyncMode lipSyncMode;
    public LipSyncOutput lipSyncOutput;
    public List<string> phonemes = [];
    public float lipSyncSpeed = 1;

    /// <summary>
    /// Overrides the naming of voice and lip-sync files. Arguments: line, language, whether it is for lip sync.
    /// </summary>
    public Func<SpeechLine, string, bool, string>? GetAutoAssetPathAndNameOverride { get; set; }

    public string AutoSpeechFolder => AsFolder(autoSpeechFolder);
    public string AutoLipsyncFolder => AsFolder(autoLipsyncFolder);

    public SpeechLine? GetLine(int lineID) => lines.Find(line => line.lineID == lineID);

    public string GetLineFilename(int lineID, string speakerName = "") => GetLine(lineID)?.GetFilename(speakerName) ?? "";

    public string GetAutoAssetPathAndName(int lineID, Char? speaker, string language, bool forLipsync = false)
    {
        if (GetLine(lineID) is not { } line)
            return "";
        // The override takes precedence over the line's own naming, and is given no speaker.
        // Without it, a missing speaker is passed on as an empty name.
        if (GetAutoAssetPathAndNameOverride != null)
            return GetAutoAssetPathAndNameOverride(line, language, forLipsync);
        return line.GetAutoAssetPathAndName(language, forLipsync, speaker.OrNull()?.Name ?? "");
    }

    public bool UseFileBasedLipSyncing() =>
        lipSyncMode
            is LipSyncMode.ReadPamelaFile
                or LipSyncMode.ReadSapiFile
                or LipSyncMode.ReadPapagayoFile
                or LipSyncMode.RogoLipSync;

    /// <summary>
    /// Compares by enum order: modes with a value above FromSpeechText count, so reordering or
    /// inserting modes can change the answer.
    /// </summary>
    public bool LipSyncingIsAudioBased() => lipSyncMode > LipSyncMode.FromSpeechText;

    /// <summary>
    /// Bit n stands for the text type with value n: value 3 tests 1 &lt;&lt; 3, which is 8.
    /// </summary>
    public bool IsTextTypeTranslatable(TLW_TextType textType) => ((int)translatableTextTypes & (1 << (int)textType)) != 0;

    /// <summary>Migrates the legacy language lists.</summary>
    public void Upgrade()
    {
        // The legacy lists are read only while Languages is empty, so a second call adds no
        // duplicates.
        if (Languages.Count == 0)
            MigrateLegacyLanguages();
        else if (ignoreOriginalText && Languages.Count > 1)
        {
            // Clearing the flag makes this a one-time conversion: a later call will not disable
            // entry 0 again. The count check above keeps a sole language from being disabled.
            ignoreOriginalText = false;
            Languages[0].isDisabled = true;
        }
    }

    private void MigrateLegacyLanguages()
    {
        for (int i = 0; i < languages.Count; i++)
        {
            Languages.Add(
                new Language(
                    languages[i],
                    languageIsRightToLeft.ElementAtOrDefault(i),
                    languageAudioAssetBundles.ElementAtOrDefault(i) ?? "",
                    languageLipsyncAssetBundles.ElementAtOrDefault(i) ?? ""
                )
            );
        }
        if (Languages.Count == 0)
            Languages.Add(new Language("Original", false, "", ""));
    }

    /// <summary>
    /// "Speech" becomes "Speech/", and "Speech/" stays as it is. An empty path stays empty, because
    /// a lone slash would no longer mean "no folder".
    /// </summary>
    private static string AsFolder(string path) => path.Length == 0 || path.EndsWith('/') ? path : path + "/";
}
