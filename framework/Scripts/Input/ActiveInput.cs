/*
 * Starts an action list when a named button or axis is used while the input is enabled and the
 * game is in an allowed state. TestForInput checks the enabled flag, then the device, then calls
 * TriggerIfStateMatches, which called alone skips the first two checks. Upgrade converts older
 * settings and has to run before the IDs and state flags are relied on. Save data carries only the
 * enabled state, matched to the inputs by ID.
 */
namespace TLW;

public enum ActiveInputButtonType
{
    OnButtonDown,
    OnButtonUp,
}

/// <summary>Binds an input button or axis to an action list asset.</summary>
public class ActiveInput
{
    public string label = "";
    /// <summary>
    /// Real IDs start at 1, because Upgrade takes a 0 in the first input to mean that the list has
    /// no IDs yet.
    /// </summary>
    public int ID;
    public string inputName = "";
    public bool enabledOnStart = true;
    public GameState gameState; // superseded by gameStateFlags
    public FlagsGameState gameStateFlags = FlagsGameState.Normal; // the states in which it can fire
    public ActionListAsset? actionListAsset;

    public SimulateInputType inputType;
    public float axisThreshold = 0.2f; // its sign gives the direction
    public ActiveInputButtonType buttonType;

    public bool isEnabled;
    public bool hasUpgraded;

    public ActiveInput() { }

    public ActiveInput(int _ID) => ID = _ID;

    public ActiveInput(int[] idArray)
        : this(NewID.For(idArray, 1)) { }

    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            // An input without a name cannot be enabled through this setter. SetDefaultState and
            // LoadSaveData write the field directly and bypass the check.
            isEnabled = value && inputName.Length > 0;
            if (value && !isEnabled)
                TLWDebug.LogWarning($"Active input {ID} has no input name!");
        }
    }

    public string Label
    {
        get
        {
            // Reading an empty label also stores the substitute, so a later change of inputName no
            // longer shows in it.
            if (label.Length == 0)
                label = inputName.Length > 0 ? inputName : "(Untitled)";
            return label;
        }
    }

    /// <summary>Converts data from before inputs had IDs and game state flags.</summary>
    public static void Upgrade()
    {
        List<ActiveInput> inputs = KickStarter.settingsManager.activeInputs;
        // Only the first input is examined, and an empty list counts as having IDs. If its ID is
        // 0, the whole list is renumbered from 1.
        bool haveIDs = inputs is not [{ ID: 0 }, ..];
        for (int i = 0; i < inputs.Count; i++)
        {
            ActiveInput input = inputs[i];
            if (!haveIDs)
            {
                input.ID = i + 1;
                input.enabledOnStart = true;
            }

            // Content that sets only the flags leaves the old field at Normal, and must keep its flags.
            if (!input.hasUpgraded && input.gameState != GameState.Normal)
                input.gameStateFlags = FlagOf(input.gameState);
            // Set even when nothing was converted, so that a later call cannot overwrite the flags
            // from the old field.
            input.hasUpgraded = true;
        }
    }

    /// <summary>The enabled states as "1:1|2:0".</summary>
    public static string CreateSaveData(List<ActiveInput> activeInputs) =>
        string.Join('|', activeInputs.Select(input => $"{SaveText.Of(input.ID)}:{(input.isEnabled ? '1' : '0')}"));

    public static void LoadSaveData(string? dataString)
    {
        if (string.IsNullOrEmpty(dataString))
            return;
        foreach (string entry in dataString.Split('|'))
        {
            // Skips an entry without a colon and ignores anything after a second one.
            if (entry.Split(':') is not [string id, string state, ..])
                continue;
            foreach (ActiveInput input in KickStarter.settingsManager.activeInputs)
            {
                // Inputs that the data does not mention keep their present state; a state number
                // other than 1 disables.
                if (input.ID == SaveText.Int(id))
                    input.isEnabled = SaveText.Int(state) == 1;
            }
        }
    }

    public void SetDefaultState() => isEnabled = enabledOnStart;

    public bool IsGameStateValid(GameState state) => gameStateFlags.HasFlag(FlagOf(state));

    /// <summary>Runs the list if the input is given now; true when the list was started.</summary>
    public bool TestForInput() => isEnabled && IsGiven() && TriggerIfStateMatches();

    public bool TriggerIfStateMatches()
    {
        if (!IsGameStateValid(KickStarter.stateHandler.gameState) || !actionListAsset.Alive())
            return false;
        // The result is false here although the input was given, since no new run of the list
        // begins.
        if (!actionListAsset.canRunMultipleInstances && KickStarter.actionListAssetManager.IsListRunning(actionListAsset))
            return false;
        TaleGame.RunActionListAsset(actionListAsset);
        return true;
    }

    private bool IsGiven()
    {
        PlayerInput input = KickStarter.playerInput;
        if (inputType == SimulateInputType.Button)
        {
            return buttonType == ActiveInputButtonType.OnButtonDown
                ? input.InputGetButtonDown(inputName)
                : input.InputGetButtonUp(inputName);
        }
        float value = input.InputGetAxis(inputName);
        // The comparison is strict and has no memory, so a held axis counts on each test. With 0.2
        // a value of 0.5 counts; with -0.2, -0.5 counts but -0.1 does not.
        return axisThreshold >= 0 ? value > axisThreshold : value < axisThreshold;
    }

    /// <summary>
    /// Relies on the flags following the numbers of GameState: state 2 becomes 1 &lt;&lt; 2 = 4.
    /// </summary>
    private static FlagsGameState FlagOf(GameState state) => (FlagsGameState)(1 << (int)state);
}
