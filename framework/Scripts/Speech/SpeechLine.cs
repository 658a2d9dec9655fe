namespace TLW;

/// <summary>A text of the game that can be translated or spoken. The files of its voice are named after who says it, and its number.</summary>
public class SpeechLine
{
    private static readonly char[] _notInNames = [.. "/`'!@£$%^&*(){}:;.|<,>?#-=+\""];

    public int lineID = -1;
    public TLW_TextType textType;
    public bool isPlayer; // whoever is played says it
    public string owner = ""; // who says it; nobody: the narrator
    public string customFilename = "";

    /// <summary>The speaker's name counts only where players who share their lines have voices of their own.</summary>
    public string GetFilename(string speakerName)
    {
        bool canBeCustom =
            KickStarter.speechManager.referenceSpeechFiles
            is ReferenceSpeechFiles.ByNamingConvention
                or ReferenceSpeechFiles.ByAssetBundle;
        if (canBeCustom && customFilename.Length > 0 && !IsSaidDifferentlyBy(speakerName))
            return customFilename;
        return GetVoice(speakerName) + SaveText.Of(lineID);
    }

    public string GetAutoAssetPathAndName(string language, bool forLipsync, string overrideName)
    {
        SpeechManager manager = KickStarter.speechManager;
        string folder = forLipsync ? manager.AutoLipsyncFolder : manager.AutoSpeechFolder;
        if (manager.translateAudio && language.Length > 0)
            folder += $"{language}/";
        if (manager.placeAudioInSubfolders)
            folder += $"{GetVoice(overrideName)}/";
        return folder + GetFilename(overrideName);
    }

    private string GetVoice(string speakerName)
    {
        string name = owner;
        if (IsSaidDifferentlyBy(speakerName))
            name = speakerName;
        else if (owner.Length == 0)
            name = "Narrator";
        else if (IsPlayerSpeech && !KickStarter.speechManager.usePlayerRealName)
            name = "Player";
        return string.Join('_', name.Split(_notInNames));
    }

    private bool IsPlayerSpeech => isPlayer && textType == TLW_TextType.Speech;

    private bool IsSaidDifferentlyBy(string speakerName) =>
        speakerName.Length > 0
        && IsPlayerSpeech
        && owner == "Player"
        && KickStarter.Optional.speechManager is { usePlayerRealName: true, separateSharedPlayerAudio: true }
        && KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;
}
