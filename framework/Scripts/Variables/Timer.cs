namespace TLW;

/// <summary>
/// A counter that moves by a fixed amount at a fixed interval of game time until it reaches its limit,
/// where it completes or wraps around. It counts up, or down when the amount is below 0.
/// </summary>
public class Timer
{
    public int id;
    public string label = "";

    public bool linkToVariable;
    public int variableID;

    public float updateIncreaseAmount = 1;
    public float updateFrequency = 1;
    public float minValue;
    public float maxValue = 10;
    public bool loops;
    public bool onlyRunDuringGameplay;

    public ActionListAsset? actionListAssetOnUpdate;
    public ActionListAsset? actionListAssetOnComplete;

    private bool _isOn;
    private float _ticker;
    private float _unlinkedValue;

    public int ID => id;
    public bool IsRunning => _isOn;

    public string Label
    {
        get
        {
            if (label.Length == 0)
                label = "(Untitled)";
            return label;
        }
    }

    /// <summary>The global variable that holds the value, when the timer is linked to one.</summary>
    public GVar? Variable => linkToVariable ? GlobalVariables.GetVariable(variableID) : null;

    public float Value
    {
        get
        {
            if (!linkToVariable)
                return _unlinkedValue;
            if (Variable is not { } variable)
                return 0;
            return variable.type == VariableType.Float ? variable.floatVal : variable.val;
        }
        set
        {
            if (!linkToVariable)
                _unlinkedValue = value;
            if (Variable is not { } variable)
                return;

            if (variable.type == VariableType.Float)
                variable.FloatValue = value;
            else
                variable.IntegerValue = Maths.Whole(value);
            variable.Upload();
        }
    }

    /// <summary>How far the value has come from the lower limit to the upper one, from 0 to 1.</summary>
    public float Progress => maxValue > minValue ? Math.Clamp((Value - minValue) / (maxValue - minValue), 0, 1) : 0;

    private bool CountsUp => updateIncreaseAmount > 0;
    private float StartValue => CountsUp ? minValue : maxValue;
    private float Limit => CountsUp ? maxValue : minValue;
    private bool IsAtLimit => CountsUp ? Value >= maxValue : Value <= minValue;

    /// <summary>Resets the timer for a new game; a linked variable keeps its value.</summary>
    public void SetDefaultState()
    {
        _isOn = false;
        _unlinkedValue = StartValue;
    }

    /// <summary>
    /// Starts from the beginning. A completed timer starts again only once its value has been moved off the limit.
    /// </summary>
    public void Start()
    {
        ClampValue();
        if (_isOn || (IsAtLimit && !loops))
            return;

        _isOn = true;
        Value = StartValue;
        _ticker = updateFrequency;
        Run(actionListAssetOnUpdate);
        EventManager.Call_OnTimerStart(this);
    }

    /// <summary>Continues from the current value.</summary>
    public void Resume(bool resetTicker)
    {
        if (_isOn)
            return;

        _isOn = true;
        ClampValue();
        if (resetTicker)
            _ticker = updateFrequency;
        EventManager.Call_OnTimerStart(this);
    }

    public void Stop() => _isOn = false;

    /// <summary>Called every frame.</summary>
    public void Update()
    {
        if (!_isOn || updateIncreaseAmount == 0 || updateFrequency <= 0 || MustWait())
            return;
        if (maxValue <= minValue)
        {
            TLWDebug.LogWarning($"Timer {Label} must have a 'Max value' greater than its 'Min value'");
            return;
        }

        _ticker -= Time.Delta;
        if (_ticker > 0)
            return;
        _ticker = updateFrequency;

        if (linkToVariable && Variable is null)
        {
            Log.Warning($"Cannot find Global variable with ID = {variableID} for Timer {Label}");
            return;
        }
        Step();
    }

    private bool MustWait() =>
        KickStarter.Optional.sceneChanger?.IsLoading() == true
        || (onlyRunDuringGameplay && KickStarter.Optional.stateHandler?.IsInGameplay() != true);

    private void Step()
    {
        Value += updateIncreaseAmount;
        if (IsAtLimit)
        {
            if (!loops)
            {
                Complete();
                return;
            }
            // The limit itself is shown for one step; a value that jumps over it wraps around at once.
            if (!Maths.Same(Value, Limit))
                Value = StartValue;
        }
        Run(actionListAssetOnUpdate);
        EventManager.Call_OnTimerUpdate(this);
    }

    private void Complete()
    {
        Value = Limit;
        _isOn = false;
        Run(actionListAssetOnComplete);
        EventManager.Call_OnTimerComplete(this);
    }

    private void ClampValue() => Value = Math.Min(Math.Max(Value, minValue), maxValue);

    private static void Run(ActionListAsset? asset)
    {
        if (asset.Alive())
            TaleGame.RunActionListAsset(asset);
    }

    /// <summary>The timers as the save text "ID:is on:value:ticker|...".</summary>
    public static string CreateSaveData(List<Timer>? timers) =>
        timers is null
            ? ""
            : string.Join(
                '|',
                timers.Select(timer =>
                    $"{SaveText.Of(timer.id)}:{(timer._isOn ? 1 : 0)}:{SaveText.Of(timer.Value)}:{SaveText.Of(timer._ticker)}"
                )
            );

    public static void LoadSaveData(string? dataString)
    {
        if (string.IsNullOrEmpty(dataString) || KickStarter.Optional.variablesManager is not { } manager)
            return;

        foreach (string record in dataString.Split('|'))
        {
            string[] fields = [.. record.Split(':'), "", "", ""];
            foreach (Timer timer in manager.timers)
                if (timer.id == SaveText.Int(fields[0]))
                    timer.Restore(isOn: SaveText.Int(fields[1]) == 1, SaveText.Float(fields[2]), SaveText.Float(fields[3]));
        }
    }

    /// <summary>Restores the saved state; a running timer continues in the middle of its interval.</summary>
    private void Restore(bool isOn, float value, float ticker)
    {
        _isOn = false;
        _ticker = ticker;
        Value = value;
        Log.Info($"Load value:{SaveText.Of(value)}");
        if (isOn)
            Resume(resetTicker: false);
    }
}
