/*
 * Holds one text of the game and derives from its owner, ID and the speech manager's settings
 * where its voice and lip-sync files are expected. GetAutoAssetPathAndName joins GetRelativePath
 * and GetFilename, and both take the speaker's part from GetSubfolderPath, so folder and file name
 * agree on the speaker. CopyValues and RestoreBackup share CopyAuthoredFields, which gives each
 * line its own lists. The settings are read at every call, so a path can change when they do.
 */
namespace TLW;

/// <summary>A translatable text of the game, with its translations and, for speech, the names of its voice files.</summary>
public class SpeechLine
{
    public const string SpeechMarkAsString = "\"";

    /// <summary>Replaced by "_" in a speaker's folder name.</summary>
    public static readonly string[] badChars = [.. "/`'!@£$%^&*(){}:;.|<,>?#-=+-".Select(char.ToString)];

    public bool isPlayer;
    public int lineID = -1;
    public string scene = "";

    /// <summary>The speaker's name; empty for narration.</summary>
    public string owner = "";
    public string text = "";
    public string description = "";
    public TLW_TextType textType;

    /// <summary>Language n is at position n - 1, here and in the two custom lists.</summary>
    public List<string> translationText = [];
    public AudioClip? customAudioClip;
    public FerrowObject? customLipsyncFile;
    public List<AudioClip?> customTranslationAudioClips = [];
    public List<FerrowObject?> customTranslationLipsyncFiles = [];
    public int tagID;
    public bool onlyPlaySpeechOnce;
    public bool alwaysRetainInSpeechManager;
    public bool ignoreDuringExport;
    public bool gotCommentFromDescription;
    public string customFilename = "";

    public SpeechLine() { }

    public SpeechLine(SpeechLine other) => CopyValues(other);

    public string DefaultFilename => GetSubfolderPath() + SaveText.Of(lineID);

    /// <summary>
    /// The player's other texts, such as dialogue options, do not count here.
    /// </summary>
    private bool IsPlayerSpeech => isPlayer && textType == TLW_TextType.Speech;
    /// <summary>
    /// Without a speech manager this is false, so player speech is filed under "Player".
    /// </summary>
    private static bool UsesPlayerRealName => KickStarter.Optional.speechManager is { usePlayerRealName: true };

    public void CopyValues(SpeechLine other)
    {
        isPlayer = other.isPlayer;
        lineID = other.lineID;
        scene = other.scene;
        owner = other.owner;
        text = other.text;
        description = other.description;
        textType = other.textType;
        tagID = other.tagID;
        CopyAuthoredFields(other);
    }

    /// <summary>Restores what the author had entered before the game's texts were gathered again.</summary>
    public void RestoreBackup(SpeechLine backup)
    {
        // Overwrites the translations, custom files and options. Text, owner, scene and ID keep
        // their newly gathered values.
        CopyAuthoredFields(backup);
        // A description just taken from a comment wins over the backup's, and an empty backup
        // never erases one.
        if (!gotCommentFromDescription && backup.description.Length > 0)
            description = backup.description;
    }

    public bool IsMatch(SpeechLine other, bool ignoreID = false) =>
        text == other.text && textType == other.textType && owner == other.owner && (ignoreID || lineID == other.lineID);

    public void TransferActionComment(string comment, string actionListName)
    {
        // A comment replaces the description. The action list's name only fills an empty one, so
        // it cannot overwrite what was typed in.
        gotCommentFromDescription = !string.IsNullOrEmpty(comment);
        if (gotCommentFromDescription)
            description = comment;
        else if (!string.IsNullOrEmpty(actionListName) && description.Length == 0)
            description = $"From: {actionListName}";
    }

    public void SetCustomArraySizes(int count)
    {
        // Shortens the lists or pads them with null; entries below the count keep their positions
        // and so their languages.
        customTranslationAudioClips = Resized(customTranslationAudioClips, count);
        customTranslationLipsyncFiles = Resized(customTranslationLipsyncFiles, count);
    }

    /// <summary>
    /// Applies to every text type of the player and leaves the characters as they are, unlike the
    /// folder name.
    /// </summary>
    public string GetSpeakerName() => isPlayer && !UsesPlayerRealName ? "Player" : owner;

    /// <summary>Whether a line that all players share has one recording for each of them.</summary>
    public bool SeparatePlayerAudio() =>
        IsPlayerSpeech
        && owner == "Player"
        && KickStarter.Optional.speechManager is { usePlayerRealName: true, separateSharedPlayerAudio: true }
        && KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;

    public string GetFilename(string playerName = "")
    {
        SpeechManager manager = KickStarter.speechManager;
        string filename = GetSubfolderPath(playerName) + SaveText.Of(lineID);
        // A custom filename wins in the first two modes, unless the line is recorded once per
        // player: one name could not tell those recordings apart. The addressable name gets the
        // language as a suffix, such as "Anna12_French", only in a running game and for a language
        // above 0. That language is the one set in the options, not a parameter.
        return manager.referenceSpeechFiles switch
        {
            ReferenceSpeechFiles.ByNamingConvention
            or ReferenceSpeechFiles.ByAssetBundle when customFilename.Length > 0 && !IsRecordedFor(playerName) => customFilename,
            ReferenceSpeechFiles.ByAddressable when App.IsPlaying && manager.translateAudio && Options.GetLanguage() > 0 =>
                $"{filename}_{Options.GetLanguageName()}",
            _ => filename,
        };
    }

    public string GetRelativePath(string language, bool forLipsync = false, string playerName = "")
    {
        SpeechManager manager = KickStarter.speechManager;
        string folder = forLipsync ? manager.AutoLipsyncFolder : manager.AutoSpeechFolder;
        // The language folder comes before the speaker's: with both settings on, "French" and
        // "Anna" append "French/Anna/". An empty language, as the fallback search passes, adds no
        // folder.
        if (manager.translateAudio && language.Length > 0)
            folder += $"{language}/";
        if (manager.placeAudioInSubfolders)
            folder += $"{GetSubfolderPath(playerName)}/";
        return folder;
    }

    public string GetAutoAssetPathAndName(string language, bool forLipsync = false, string playerName = "") =>
        GetRelativePath(language, forLipsync, playerName) + GetFilename(playerName);

    /// <summary>Sets the text of one language, padding the columns before it.</summary>
    internal void SetTranslation(int language, string translation)
    {
        // Language must be 1 or more. For language 3 and an empty list, three empty texts are
        // added and the one at index 2 is then replaced.
        while (translationText.Count < language)
            translationText.Add("");
        translationText[language - 1] = translation;
    }

    private static List<T?> Resized<T>(List<T?> list, int count) =>
        [.. Enumerable.Range(0, count).Select(i => list.ElementAtOrDefault(i))];

    private void CopyAuthoredFields(SpeechLine other)
    {
        // The lists are copied, so that a translation set on one line does not show up in the
        // other. The clips and files in them stay shared.
        translationText = [.. other.translationText];
        customAudioClip = other.customAudioClip;
        customLipsyncFile = other.customLipsyncFile;
        customTranslationAudioClips = [.. other.customTranslationAudioClips];
        customTranslationLipsyncFiles = [.. other.customTranslationLipsyncFiles];
        onlyPlaySpeechOnce = other.onlyPlaySpeechOnce;
        customFilename = other.customFilename;
        alwaysRetainInSpeechManager = other.alwaysRetainInSpeechManager;
        ignoreDuringExport = other.ignoreDuringExport;
    }

    private bool IsRecordedFor(string playerName) => playerName.Length > 0 && SeparatePlayerAudio();

    private string GetSubfolderPath(string playerName = "")
    {
        // The order matters: a separately recorded player comes first, then an empty owner becomes
        // "Narrator", even for player speech, and only then does "Player" replace the real name.
        string name = owner;
        if (IsRecordedFor(playerName))
            name = playerName;
        else if (owner.Length == 0)
            name = "Narrator";
        else if (IsPlayerSpeech && !UsesPlayerRealName)
            name = "Player";
        // Replaces each listed character and the quotation mark, but not spaces: "Dr. O'Neil"
        // becomes "Dr_ O_Neil".
        return badChars.Append(SpeechMarkAsString).Aggregate(name, (cleaned, badChar) => cleaned.Replace(badChar, "_"));
    }
}
