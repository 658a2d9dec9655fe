/*
 * Serves translated texts and speech files by line ID. TransferFromManager clears the translation
 * table and copies the speech manager's languages, and the Languages getter runs it whenever the
 * list is empty. A text request passes through GetTranslation, which checks it and finds the line,
 * and Translate, which picks the language or its fallback. A file request ends in FindSpeechFile,
 * which looks where the manager's reference mode says; LoadAssetBundle prepares the table or the
 * bundles for that. The IDs of spoken play-once lines are kept apart and travel in MainData.
 */
namespace TLW;

/// <summary>
/// The game's languages at run time: translates texts by line ID, finds the voice and lip-sync files of a line, and remembers
/// which play-once lines have been spoken. Language 0 is the one the game was written in.
/// </summary>
public class RuntimeLanguages : Component
{
    /// <summary>
    /// Read through Languages, which fills it on demand. A language's index here is its number, so
    /// the order must not change.
    /// </summary>
    private readonly List<Language> _languages = [];
    /// <summary>
    /// Holds only lines marked onlyPlaySpeechOnce, so ordinary lines can be repeated.
    /// </summary>
    private readonly List<int> _spokenOnceSpeechLineIDs = [];
    private readonly TranslationTable _table = new();
    private readonly SpeechBundles _bundles = new();

    public List<Language> Languages
    {
        get
        {
            // The options ask for the languages before this component's own turn to initialise.
            if (_languages.Count == 0)
                TransferFromManager();
            return _languages;
        }
    }

    /// <summary>Run-time copies of the speech manager's translatable lines, by line ID.</summary>
    public Dictionary<int, SpeechLine> SpeechLinesDictionary => _table.Lines;

    public AssetBundle? CurrentAudioAssetBundle
    {
        get => _bundles.Audio;
        set => _bundles.Audio = value;
    }

    public AssetBundle? CurrentLipsyncAssetBundle
    {
        get => _bundles.Lipsync;
        set => _bundles.Lipsync = value;
    }

    public bool IsLoadingBundle => _bundles.IsLoading;

    private static SpeechManager Manager => KickStarter.speechManager;

    /// <summary>
    /// The list is never replaced, so the delegate removed in OnDisable equals the one added here.
    /// </summary>
    public override void OnEnable() => EventManager.OnRestartGame += _spokenOnceSpeechLineIDs.Clear;

    public override void OnDisable() => EventManager.OnRestartGame -= _spokenOnceSpeechLineIDs.Clear;

    public void OnInitPersistentEngine()
    {
        TransferFromManager();
        _spokenOnceSpeechLineIDs.Clear();
    }

    public void TransferFromManager()
    {
        Manager.Upgrade();
        _table.Clear();
        _languages.Clear();
        // Copies are taken so that enabling, importing or changing direction at run time leaves
        // the manager's own entries as they are.
        _languages.AddRange(Manager.Languages.Select(language => new Language(language)));
        // TrueForAll is also true for an empty list, so the count is checked before the first
        // entry is touched.
        if (_languages.Count > 0 && _languages.TrueForAll(language => language.isDisabled))
        {
            TLWDebug.LogWarning("At least one language must be enabled - enabling the original");
            _languages[0].isDisabled = false;
        }
    }

    public static string AddLineBreaks(string? text) => text?.Replace("[break]", "\n") ?? "";

    /// <summary>A line's text in the player's language.</summary>
    public string GetTranslation(int lineID)
    {
        // A negative ID means the text has no line, which gives an empty text without a warning.
        if (lineID < 0)
            return "";
        if (SpeechLinesDictionary.TryGetValue(lineID, out SpeechLine? line))
            return GetTranslation(line.text, lineID, Options.GetLanguage());
        TLWDebug.LogWarning($"No translation for line ID {lineID} could be found");
        return "";
    }

    /// <summary>
    /// Text of a type that is not covered by translation keeps its original wording in every
    /// language.
    /// </summary>
    public string GetTranslation(string originalText, int lineID, int language, TLW_TextType textType) =>
        TranslationTable.Covers(textType) ? GetTranslation(originalText, lineID, language) : originalText;

    public string GetTranslation(string originalText, int lineID, int language)
    {
        if (string.IsNullOrEmpty(originalText))
            return "";
        // Language 0 is tested first, so original text returns without the log message that
        // IsRegistered writes.
        if (language == 0 || !IsRegistered(originalText, lineID, language))
            return originalText;
        if (SpeechLinesDictionary.TryGetValue(lineID, out SpeechLine? line))
            return Translate(line, originalText, language);

        // A missing line is not fatal, as the original text is shown. The manager is searched only
        // to word the warning, so that is skipped when logs are off.
        if (KickStarter.settingsManager.showDebugLogs != ShowDebugLogs.Never)
        {
            TLWDebug.LogWarning(
                Manager.GetLine(lineID) is not null
                    ? $"Cannot find translation for '{originalText}' (line ID = {lineID})"
                    : $"Cannot find translation for '{originalText}' because it's Line ID ({lineID}) was not found in the Speech Manager."
            );
        }
        return originalText;
    }

    /// <summary>The record that a translation would be taken from.</summary>
    public SpeechLine? GetSpeechLine(string originalText, int lineID, int language, TLW_TextType textType)
    {
        // The original language needs no translation record, so null here does not mean that the
        // line is unknown.
        if (language == 0 || !TranslationTable.Covers(textType) || string.IsNullOrEmpty(originalText))
            return null;
        return IsRegistered(originalText, lineID, language) ? SpeechLinesDictionary.GetValueOrDefault(lineID) : null;
    }

    public string GetTranslatableText(ITranslatable translatable, int index = 0) =>
        GetTranslation(translatable.GetTranslatableString(index), translatable.GetTranslationID(index), Options.GetLanguage());

    public string GetCurrentLanguageText(int lineID)
    {
        if (SpeechLinesDictionary.TryGetValue(lineID, out SpeechLine? line))
            return GetTranslation(line.text, lineID, Options.GetLanguage());
        TLWDebug.LogWarning($"Cannot find translation for line ID {lineID} because it was not found in the Speech Manager.");
        return "";
    }

    /// <summary>One text for each language but the original; none for an unknown line.</summary>
    public string[]? GetTranslations(int lineID) => SpeechLinesDictionary.GetValueOrDefault(lineID)?.translationText.ToArray();

    /// <summary>Notes that a line is about to be spoken. False for a play-once line that has been spoken already.</summary>
    public bool MarkLineAsSpoken(int lineID)
    {
        // Lines without an ID cannot be told apart, so they may be spoken any number of times.
        if (lineID < 0)
            return true;
        if (_spokenOnceSpeechLineIDs.Contains(lineID))
            return false;
        if (Manager.GetLine(lineID) is { onlyPlaySpeechOnce: true })
            _spokenOnceSpeechLineIDs.Add(lineID);
        return true;
    }

    public virtual AudioClip? GetSpeechAudioClip(int lineID, Char? speaker) =>
        FindSpeechFile<AudioClip>(lineID, speaker, forLipsync: false);

    public virtual T? GetSpeechLipsyncFile<T>(int lineID, Char? speaker)
        where T : FerrowObject => FindSpeechFile<T>(lineID, speaker, forLipsync: true);

    public AudioClip? GetLineCustomAudioClip(int lineID, int voiceLanguage = 0)
    {
        SpeechLine? line = SpeechLinesDictionary.GetValueOrDefault(lineID);
        // The original clip has its own field and the list starts at language 1, so voice language
        // 2 reads index 1. An unknown line or a list that is too short gives null.
        return voiceLanguage == 0
            ? line?.customAudioClip
            : line?.customTranslationAudioClips.ElementAtOrDefault(voiceLanguage - 1);
    }

    /// <summary>
    /// Uses the same index shift as GetLineCustomAudioClip, so both lists must stay in language
    /// order.
    /// </summary>
    public FerrowObject? GetLineCustomLipsyncFile(int lineID, int voiceLanguage = 0)
    {
        SpeechLine? line = SpeechLinesDictionary.GetValueOrDefault(lineID);
        return voiceLanguage == 0
            ? line?.customLipsyncFile
            : line?.customTranslationLipsyncFiles.ElementAtOrDefault(voiceLanguage - 1);
    }

    /// <summary>Makes the voice files of a language available.</summary>
    public virtual void LoadAssetBundle(int language)
    {
        // With untranslated audio the voices stay in the original language, so files of language 0
        // are wanted whatever language the texts use.
        int voiceLanguage = Manager.translateAudio ? language : 0;
        // Direct references live in the table's lines and bundles must be loaded. The other modes
        // need no preparation here.
        if (Manager.referenceSpeechFiles == ReferenceSpeechFiles.ByDirectReference)
            _table.Rebuild();
        else if (Manager.referenceSpeechFiles == ReferenceSpeechFiles.ByAssetBundle)
            _bundles.StartLoading(this, voiceLanguage, GetLanguage(voiceLanguage));
    }

    /// <summary>Adds or updates a language from a CSV table with a header row and line IDs in its first column.</summary>
    public void ImportRuntimeTranslation(
        TextAsset? file,
        string languageName,
        int newTextColumn,
        bool ignoreEmptyCells = false,
        bool isRightToLeft = false
    )
    {
        if (!file.Alive() || file.Text.Length == 0)
            return;
        if (newTextColumn < 1)
        {
            TLWDebug.LogWarning(
                $"Error importing language from {file.Name} - newTextColumn must be greater than zero, as the first column is reserved for ID numbers."
            );
            return;
        }

        int language = GetLanguageIndex(languageName);
        // Remembered now because the index is overwritten next, and the final message depends on
        // it.
        bool isNew = language < 0;
        if (isNew)
            language = CreateLanguage(languageName);
        Languages[language].isRightToLeft = isRightToLeft;
        _table.Import(file.Text, language, newTextColumn, ignoreEmptyCells);
        TLWDebug.Log(isNew ? $"Created new language {languageName}" : $"Updated language {languageName}");
    }

    /// <summary>
    /// Changes the run-time table only. The language number includes the original at 0, so
    /// translations begin at 1.
    /// </summary>
    public void UpdateRuntimeTranslation(int lineID, int language, string translation) =>
        _table.Set(lineID, language, translation);

    /// <summary>
    /// An empty name is turned away before the search, which could otherwise match a language that
    /// has no name.
    /// </summary>
    public int LanguageNameToIndex(string? name) => string.IsNullOrEmpty(name) ? -1 : GetLanguageIndex(name);

    public int GetLanguageIndex(string name) => Languages.FindIndex(language => language.name == name);

    /// <summary>
    /// An index outside the list, such as the -1 of an unknown name, reads as left to right.
    /// </summary>
    public bool LanguageReadsRightToLeft(int languageIndex) => GetLanguage(languageIndex) is { isRightToLeft: true };

    public bool LanguageReadsRightToLeft(string name) => LanguageReadsRightToLeft(GetLanguageIndex(name));

    public int GetNumEnabledLanguages() => CountEnabled(Languages.Count);

    /// <summary>A language's position among the enabled ones.</summary>
    public int TrueLanguageIndexToEnabledIndex(int trueIndex) => CountEnabled(trueIndex + 1) - 1;

    public int EnabledLanguageToTrueIndex(int enabledIndex)
    {
        int passed = 0;
        // The counter advances only on enabled languages. If the second of three is disabled,
        // enabled index 1 fails at 0, skips 1 and returns 2.
        for (int i = 0; i < Languages.Count; i++)
            if (!Languages[i].isDisabled && passed++ == enabledIndex)
                return i;
        TLWDebug.LogWarning($"Could not convert enabled language index {enabledIndex} to true index");
        return 0;
    }

    /// <summary>The language itself, or the one to use in its place while it is disabled.</summary>
    public int GetEnabledLanguageIndex(int languageIndex)
    {
        if (GetLanguage(languageIndex) is not { } language)
            return 0;
        if (!language.isDisabled)
            return languageIndex;
        // A disabled original gives way to language 1 if that is enabled. Otherwise the language's
        // own fallback index is used.
        return languageIndex == 0 && GetLanguage(1) is { isDisabled: false } ? 1 : language.fallbackLanguageIndex;
    }

    public MainData SaveMainData(MainData mainData)
    {
        mainData.spokenLinesData = string.Join(':', _spokenOnceSpeechLineIDs.Select(SaveText.Of));
        return mainData;
    }

    public void LoadMainData(MainData mainData)
    {
        // Cleared first, so the loaded list replaces the current one. Missing data splits into one
        // empty part, which fails to parse and leaves nothing marked.
        _spokenOnceSpeechLineIDs.Clear();
        foreach (string part in (mainData.spokenLinesData ?? "").Split(':'))
            if (SaveText.TryInt(part, out int lineID) && lineID >= 0)
                _spokenOnceSpeechLineIDs.Add(lineID);
    }

    /// <summary>
    /// An ID of -1 marks text that was never given a line. Refusing a negative language here keeps
    /// the index arithmetic in Translate above zero.
    /// </summary>
    private static bool IsRegistered(string text, int lineID, int language)
    {
        if (lineID != -1 && language >= 0)
            return true;
        TLWDebug.Log($"Cannot find translation for '{text}' because the text has not been added to the Speech Manager.");
        return false;
    }

    /// <summary>
    /// Goes through Languages, so the list is filled if need be, and gives null instead of throwing
    /// for an index out of range.
    /// </summary>
    private Language? GetLanguage(int index) => index >= 0 && index < Languages.Count ? Languages[index] : null;

    /// <summary>
    /// Counts the enabled languages with an index under the limit. A limit beyond the end is
    /// harmless, since GetLanguage gives null there.
    /// </summary>
    private int CountEnabled(int below)
    {
        int count = 0;
        for (int i = 0; i < below; i++)
            if (GetLanguage(i) is { isDisabled: false })
                count++;
        return count;
    }

    private string Translate(SpeechLine line, string originalText, int language)
    {
        List<string> translations = line.translationText;
        // The list leaves out the original, so language 3 sits at index 2 and needs at least three
        // entries.
        if (translations.Count < language)
        {
            TLWDebug.LogWarning("A translation is being requested that does not exist!");
            return "";
        }
        if (!string.IsNullOrEmpty(translations[language - 1]))
            return translations[language - 1];
        int fallback = GetLanguage(language)?.fallbackLanguageIndex ?? 0;
        // An empty translation falls back once: with fallback 2 the entry at index 1 is used,
        // while 0 or an index beyond the list gives the original text.
        return fallback < 1 || fallback > translations.Count ? originalText : translations[fallback - 1];
    }

    private int CreateLanguage(string name)
    {
        int language = Languages.Count;
        Languages.Add(new Language(name, false, "", ""));
        // The new language starts with the original texts, so lines that an imported table leaves
        // out still have something to show.
        foreach (SpeechLine line in SpeechLinesDictionary.Values)
            UpdateRuntimeTranslation(line.lineID, language, line.text);
        return language;
    }

    private T? FindSpeechFile<T>(int lineID, Char? speaker, bool forLipsync)
        where T : FerrowObject
    {
        if (!TranslationTable.Covers(TLW_TextType.Speech))
            return null;
        int voiceLanguage = Options.GetVoiceLanguage();
        // The original voice language is passed as an empty name, so the query can tell it from a
        // translated one.
        string languageName = voiceLanguage > 0 ? GetLanguage(voiceLanguage)?.name ?? "" : "";
        SpeechFileQuery<T> query = new(lineID, speaker, languageName, forLipsync);
        // A directly referenced file of another type than the one asked for becomes null through
        // the cast.
        return Manager.referenceSpeechFiles switch
        {
            ReferenceSpeechFiles.ByDirectReference when forLipsync => GetLineCustomLipsyncFile(lineID, voiceLanguage) as T,
            ReferenceSpeechFiles.ByDirectReference => GetLineCustomAudioClip(lineID, voiceLanguage) as T,
            ReferenceSpeechFiles.ByNamingConvention => query.FindInResources(),
            ReferenceSpeechFiles.ByAssetBundle => query.FindIn(forLipsync ? _bundles.Lipsync : _bundles.Audio, IsLoadingBundle),
            _ => null, // the code that starts the line loads an addressable file beforehand
        };
    }
}
