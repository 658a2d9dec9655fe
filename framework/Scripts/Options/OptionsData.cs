using MessagePack;

namespace TLW;

/// <summary>One profile's options, which are stored as a whole.</summary>
public class OptionsData
{
    public int language;
    public int voiceLanguage;
    public bool showSubtitles;
    public float sfxVolume = 0.9f;
    public float musicVolume = 0.6f;
    public float speechVolume = 1;

    /// <summary>The variables text of the global variables that are linked to the options.</summary>
    public string linkedVariables = "";

    /// <summary>The slot labels: "ID:label" entries joined by "|".</summary>
    public string saveFileNames = "";

    /// <summary>The slot that was saved last; -1 for none.</summary>
    public int lastSaveID = -1;

    /// <summary>The slots saved before that, oldest first, joined by ";".</summary>
    public string previousSaveIDs = "";
    public string label;
    public int ID;

    [SerializationConstructor]
    public OptionsData()
        : this(0) { }

    public OptionsData(int ID)
    {
        this.ID = ID;
        label = $"Profile {SaveText.Of(ID + 1)}";
    }

    public OptionsData(
        int language,
        int voiceLanguage,
        bool showSubtitles,
        float sfxVolume,
        float musicVolume,
        float speechVolume,
        int ID
    )
        : this(ID)
    {
        this.language = language;
        this.voiceLanguage = voiceLanguage;
        this.showSubtitles = showSubtitles;
        this.sfxVolume = sfxVolume;
        this.musicVolume = musicVolume;
        this.speechVolume = speechVolume;
    }

    /// <summary>A new profile with the other one's settings, but without its name and save history.</summary>
    public OptionsData(OptionsData other, int ID)
        : this(
            other.language,
            other.voiceLanguage,
            other.showSubtitles,
            other.sfxVolume,
            other.musicVolume,
            other.speechVolume,
            ID
        )
    {
        linkedVariables = other.linkedVariables;
        saveFileNames = other.saveFileNames;
    }

    public List<int> GetPreviousSaveIDs()
    {
        List<int> saveIDs = [];
        foreach (string entry in previousSaveIDs.Split(';'))
        {
            if (SaveText.TryInt(entry, out int saveID))
                saveIDs.Add(saveID);
        }
        return saveIDs;
    }

    public void SetPreviousSaveIDs(List<int> saveIDs) => previousSaveIDs = string.Join(';', saveIDs.Select(SaveText.Of));

    /// <summary>Moves a slot to the end of the save history.</summary>
    internal void RecordSave(int saveID)
    {
        List<int> previous = GetPreviousSaveIDs();
        if (lastSaveID >= 0)
            previous.Add(lastSaveID);
        previous.Remove(saveID);
        lastSaveID = saveID;
        SetPreviousSaveIDs(previous);
    }

    /// <summary>Takes a deleted slot out of the save history.</summary>
    internal void ForgetSave(int saveID)
    {
        List<int> previous = GetPreviousSaveIDs();
        previous.Remove(saveID);
        if (lastSaveID == saveID)
        {
            lastSaveID = previous.LastOrDefault(-1);
            previous.Remove(lastSaveID);
        }
        SetPreviousSaveIDs(previous);
    }
}
