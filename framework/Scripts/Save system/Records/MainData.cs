/*
 * Holds the values that belong to no single scene or character: menus, switched-off systems,
 * sound, running lists, variables and the texts of persistent components. LevelStorage fills and
 * reads the component texts, and Copy gives a second record whose fields and list can be changed
 * on their own.
 */
namespace TLW;

/// <summary>The global state of a saved game. Each subsystem writes its own fields and reads them back.</summary>
public class MainData
{
    public int currentPlayerID;
    public float timeScale;
    public int previousSceneIndex;
    public string previousSceneName = "";
    public string runtimeVariablesData = "";
    public string customTokenData = "";

    public string menuLockData = "";
    public string menuVisibilityData = "";
    public string menuElementVisibilityData = "";
    public string menuJournalData = "";

    public int activeArrows;
    public int activeConversation;
    public int selectedInventoryID;
    public bool isGivingItem;

    /// <summary>
    /// True means switched off, so a new record leaves all of these on.
    /// </summary>
    public bool cursorIsOff;
    public bool inputIsOff;
    public bool interactionIsOff;
    public bool menuIsOff;
    public bool movementIsOff;
    public bool cameraIsOff;
    public bool triggerIsOff;
    public bool playerIsOff;
    public bool canKeyboardControlMenusDuringGameplay;
    public int toggleCursorState;

    public string musicQueueData = "";
    public string lastMusicQueueData = "";
    public int musicTimeSamples;
    public int lastMusicTimeSamples;
    public string oldMusicTimeSamples = "";

    public string ambienceQueueData = "";
    public string lastAmbienceQueueData = "";
    public int ambienceTimeSamples;
    public int lastAmbienceTimeSamples;
    public string oldAmbienceTimeSamples = "";

    public int movementMethod;
    public string activeAssetLists = "";
    public string activeInputsData = "";
    public string timersData = "";
    public string spokenLinesData = "";
    public string globalObjectivesData = "";
    /// <summary>
    /// Must not be null, because both Copy and the restoring of components go through it.
    /// </summary>
    public List<ScriptData> persistentScriptData = [];

    /// <summary>
    /// Numbers and strings need nothing more than the memberwise clone.
    /// </summary>
    internal MainData Copy()
    {
        var copy = (MainData)MemberwiseClone();
        // The clone still refers to the same list, so without this an entry added to one record
        // would show up in the other.
        copy.persistentScriptData = [.. persistentScriptData];
        return copy;
    }
}
