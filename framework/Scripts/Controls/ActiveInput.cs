namespace TLW;

/// <summary>An input that runs an action list of its own.</summary>
public class ActiveInput
{
    public string label = "";
    public int ID;
    public string inputName = "";
    public bool enabledOnStart = true;
    public GameState gameState; // superseded by gameStateFlags
    public FlagsGameState gameStateFlags = FlagsGameState.Normal; // when it counts
    public ActionListAsset? actionListAsset;

    public SimulateInputType inputType;
    public float axisThreshold = 0.2f; // below 0, an axis counts that is pushed the other way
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
            isEnabled = value && inputName.Length > 0;
            if (value && !isEnabled)
                TLWDebug.Log($"Active input {ID} has no input name!");
        }
    }

    public string Label
    {
        get
        {
            if (label.Length == 0)
                label = inputName.Length > 0 ? inputName : "(Untitled)";
            return label;
        }
    }

    /// <summary>Inputs from before they had numbers, and could count in several game states, are brought up to date.</summary>
    public static void Upgrade()
    {
        List<ActiveInput> inputs = KickStarter.settingsManager.activeInputs;
        bool haveNumbers = inputs is not [{ ID: 0 }, ..];
        for (int i = 0; i < inputs.Count; i++)
        {
            ActiveInput input = inputs[i];
            if (!haveNumbers)
                (input.ID, input.enabledOnStart) = (i + 1, true);
            if (!input.hasUpgraded && input.gameState != GameState.Normal)
                input.gameStateFlags = FlagOf(input.gameState);
            input.hasUpgraded = true;
        }
    }

    public void SetDefaultState() => isEnabled = enabledOnStart;

    public bool IsGameStateValid(GameState state) => gameStateFlags.HasFlag(FlagOf(state));

    /// <summary>Runs the list when the player has just given the input. False when he hasn't, or it doesn't count now.</summary>
    public bool TestForInput() => isEnabled && IsGiven() && TriggerIfStateMatches();

    public bool TriggerIfStateMatches()
    {
        if (!IsGameStateValid(KickStarter.stateHandler.gameState) || !actionListAsset.Alive())
            return false;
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
        return axisThreshold >= 0 ? value > axisThreshold : value < axisThreshold;
    }

    private static FlagsGameState FlagOf(GameState state) => (FlagsGameState)(1 << (int)state);
}
