namespace TLW;

/// <summary>
/// An action list that runs when somebody enters its collider, while he is in it, or when he leaves it. It is touched by
/// bodies, or asks in each frame where those stand whom it watches.
/// </summary>
public partial class TLW_Trigger : ActionList
{
    private const int OnEnter = 0,
        Continuous = 1,
        OnExit = 2;

    public int triggerType = OnEnter;
    public TriggerReacts triggerReacts;
    public bool canInterruptSelf = true; // begins its list again while that is still running
    public bool cancelInteractions; // the player forgets what he was on his way to use

    /// <summary>The asset's parameter, by its place, that is given whoever has been there; -1 for none.</summary>
    public int gameObjectParameterID = -1;

    public override void OnEnable()
    {
        base.OnEnable();
        Watch();
        EventManager.OnPlayerSpawn += OnPlayerSpawn;
        EventManager.OnPlayerRemove += OnPlayerRemove;
    }

    public override void OnReady()
    {
        base.OnReady();
        KickStarter.Optional.stateHandler?.Register(this);
    }

    public override void OnDisable()
    {
        KickStarter.Optional.stateHandler?.Unregister(this);
        EventManager.OnPlayerSpawn -= OnPlayerSpawn;
        EventManager.OnPlayerRemove -= OnPlayerRemove;
        base.OnDisable();
    }

    public override void Interact() => Interact(null);

    /// <summary>Runs the list, for whoever has been there.</summary>
    public void Interact(GameObject? collidingObject)
    {
        if (!Enabled)
            return;
        if (KickStarter.actionListManager.IsListRunning(this))
        {
            if (!canInterruptSelf)
                return;
            Kill();
        }

        if (cancelInteractions)
            KickStarter.playerInteraction.StopMovingToHotspot();
        if (actionListType == ActionListType.PauseGameplay)
            KickStarter.playerInteraction.DeselectHotspot();
        EventManager.Call_OnRunTrigger(this, collidingObject);
        if (collidingObject.Alive())
            Tell(collidingObject);
        Interact(0, true);
    }

    public bool IsOn() => _collider is { Enabled: true };

    public new void TurnOn() => Switch(true, "on");

    public new void TurnOff() => Switch(false, "off");

    private void Switch(bool isOn, string word)
    {
        Watch();
        if (_collider != null)
            _collider.Enabled = isOn;
        else
            TLWDebug.LogWarning($"Cannot turn {Name} {word} because it has no Collider component.", this);
    }

    /// <summary>Gives the list whoever has been there.</summary>
    private void Tell(GameObject collidingObject)
    {
        if (source == ActionListSource.AssetFile)
        {
            List<ActionParameter>? values = syncParamValues ? assetFile.OrNull()?.GetParameters() : parameters;
            if (values != null && gameObjectParameterID >= 0 && gameObjectParameterID < values.Count)
                values[gameObjectParameterID].SetValue(collidingObject);
        }
        else if (useParameters && parameters is [{ } first, ..])
        {
            if (first.parameterType == ParameterType.GameObject)
                first.SetValue(collidingObject);
            else
                TLWDebug.Log(
                    $"Cannot set the value of parameter 0 ('{first.label}') as it is not of the type 'Game Object'.",
                    this
                );
        }
    }
}
