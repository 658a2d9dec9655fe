/*
 * Holds plain values about the whole game, such as the current player, switched-off systems, music
 * and selected item, and has no logic of its own.
 */
namespace TLW;

/// <summary>What a saved game knows about the game as a whole.</summary>
public class MainData
{
    public int currentPlayerID;
    public float timeScale;
    public int activeArrows;
    public int activeConversation;
    public bool canKeyboardControlMenusDuringGameplay;
    public int toggleCursorState;

    /// <summary>
    /// These flags say what is off, so a new record leaves all of these systems on.
    /// </summary>
    public bool cursorIsOff;
    public bool inputIsOff;
    public bool interactionIsOff;
    public bool menuIsOff;
    public bool movementIsOff;
    public bool cameraIsOff;
    public bool triggerIsOff;
    public bool playerIsOff;
    /// <summary>
    /// The texts start empty and not null, so a reader can measure or split them without a test for
    /// null.
    /// </summary>
    public string runtimeVariablesData = "";
    public string customTokenData = "";
    public string timersData = "";
    public string spokenLinesData = "";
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
    public string activeAssetLists = "";
    public string globalObjectivesData = "";
    /// <summary>
    /// Starts at -1, so that a record nobody has filled differs from one that names ID 0.
    /// </summary>
    public int selectedInventoryID = -1;
    public bool isGivingItem;
    public int previousSceneIndex;
    public string previousSceneName = "";
}
