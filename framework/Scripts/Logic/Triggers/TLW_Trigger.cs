namespace TLW;

/// <summary>Whether a trigger reacts to physics contacts or tests positions in every frame.</summary>
public enum TriggerDetectionMethod
{
    RigidbodyCollision,
    TransformPosition,
}

/// <summary>Whose physics contacts a trigger reacts to.</summary>
public enum TriggerDetects
{
    Player,
    AnyObjectWithComponent,
    AnyObject,
    SetObject,
    AnyObjectWithTag,
}

public enum TriggerReacts
{
    OnlyDuringGameplay,
    OnlyDuringCutscenes,
    DuringCutscenesAndGameplay,
}

/// <summary>An action list that runs when an object enters its collider, stays inside it or leaves it.</summary>
public class TLW_Trigger : ActionList
{
    private const int OnEnter = 0;
    private const int Continuous = 1;
    private const int OnExit = 2;

    /// <summary>0 on enter, 1 continuous, 2 on exit.</summary>
    public int triggerType = OnEnter;
    public TriggerReacts triggerReacts;
    public TriggerDetectionMethod detectionMethod;
    public bool canInterruptSelf = true; // firing restarts the list while it is running
    public bool cancelInteractions; // firing stops the player's walk to a hotspot

    /// <summary>The index of the asset parameter that receives the detected object; -1 for none.</summary>
    public int gameObjectParameterID = -1;

    // With RigidbodyCollision
    public TriggerDetects detects;
    public GameObject? obToDetect;
    public string detectComponent = ""; // component type names or tags, separated by ";"

    // With TransformPosition
    public bool detectsPlayer = true;
    public bool detectsAllPlayers;
    public List<GameObject> obsToDetect = [];

    private readonly List<PositionRecord> _records = [];

    private Collider3D? _collider3D;
    private Collider2D? _collider2D;
    private string _splitText = "";
    private string[] _splitNames = [];

    /// <summary>True while objects enter and leave the trigger only because a game has just been loaded.</summary>
    protected static bool IsGameJustLoaded => KickStarter.saveSystem.SceneStart.IsSettling;

    /// <summary>Whether it fires even then. What its list does is otherwise part of the loaded game already.</summary>
    protected virtual bool FiresAfterLoad => false;

    public override void OnEnable()
    {
        base.OnEnable();
        Initialise();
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

    /// <summary>Tests the positions of the detected objects.</summary>
    public void _Update()
    {
        if (detectionMethod != TriggerDetectionMethod.TransformPosition)
            return;

        // By index: the list that fires may change the records.
        for (int i = 0; i < _records.Count; i++)
            TestPosition(_records[i]);
    }

    public override void OnContact(in Contact contact)
    {
        int type = contact.Phase switch
        {
            ContactPhase.Began => OnEnter,
            ContactPhase.Stays => Continuous,
            _ => OnExit,
        };
        if (
            detectionMethod == TriggerDetectionMethod.RigidbodyCollision
            && type == triggerType
            && IsObjectCorrect(contact.Other.GameObject)
        )
            Interact(contact.Other.GameObject);
    }

    public override void Interact() => Interact(null);

    /// <summary>Fires the trigger for the detected object.</summary>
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
            SetObjectParameter(collidingObject);
        Interact(0, true);
    }

    public bool IsOn() => GameObject.GetCollider() is { Enabled: true };

    public new void TurnOn() => SetColliderState(true);

    public new void TurnOff() => SetColliderState(false);

    public void AddObjectToDetect(GameObject? newObject)
    {
        if (!newObject.Alive() || obsToDetect.Contains(newObject))
            return;
        obsToDetect.Add(newObject);
        _records.Add(new PositionRecord(newObject, PositionRecord.NoPlayer));
    }

    public void RemoveObjectToDetect(GameObject oldObject)
    {
        obsToDetect.Remove(oldObject);
        _records.RemoveAll(record => record.Object == oldObject);
    }

    /// <summary>Rebuilds the position records, so an object that is inside now counts as entering.</summary>
    private void Initialise()
    {
        if (IsActiveAndEnabled)
            KickStarter.Optional.stateHandler?.Register(this);
        _collider3D = GameObject.Get<Collider3D>();
        _collider2D = GameObject.Get<Collider2D>();
        if (_collider3D is null && _collider2D is null)
            TLWDebug.LogWarning($"Trigger '{Name} cannot detect collisions because it has no Collider!", this);

        _records.Clear();
        foreach (GameObject detected in obsToDetect)
        {
            if (detected.Alive())
                _records.Add(new PositionRecord(detected, PositionRecord.NoPlayer));
        }
        if (!detectsPlayer)
            return;

        if (detectsAllPlayers && KickStarter.Optional.settingsManager is { playerSwitching: PlayerSwitching.Allow } settings)
        {
            foreach (Player? player in settings.GetAllPlayerInstances())
                OnPlayerSpawn(player!);
        }
        else
        {
            _records.Add(new PositionRecord(null, PositionRecord.CurrentPlayer));
        }
    }

    private void SetColliderState(bool isOn)
    {
        Initialise();
        if (GameObject.GetCollider() is { } collider)
            collider.Enabled = isOn;
        else
            TLWDebug.LogWarning($"Cannot turn {Name} {(isOn ? "on" : "off")} because it has no Collider component.", this);
    }

    private void OnPlayerSpawn(Player player)
    {
        if (detectionMethod != TriggerDetectionMethod.TransformPosition || !detectsPlayer || !detectsAllPlayers)
            return;

        // Without player switching the record for the current player already covers the newcomer.
        if (!_records.Exists(record => record.PlayerID == PositionRecord.CurrentPlayer || record.Object == player.GameObject))
            _records.Add(new PositionRecord(player.GameObject, player.ID));
    }

    private void OnPlayerRemove(Player player)
    {
        if (player.ID >= 0)
            _records.RemoveAll(record => record.PlayerID == player.ID && record.Object == player.GameObject);
    }

    private void TestPosition(PositionRecord record)
    {
        GameObject? detected = record.PlayerID == PositionRecord.CurrentPlayer ? KickStarter.player?.GameObject : record.Object;
        if (!detected.Alive())
            return;

        bool isInside = Contains(detected.Transform.Position);
        bool fires = triggerType switch
        {
            OnEnter => isInside && !record.LastFrameWithin,
            Continuous => isInside,
            _ => !isInside && record.LastFrameWithin,
        };
        record.LastFrameWithin = isInside;
        if (fires && IsObjectCorrect(detected))
            Interact(detected);
    }

    private bool Contains(Vector3 position) =>
        _collider2D is not null
            ? _collider2D.Enabled && _collider2D.Contains(position.AsVector2())
            : _collider3D is { Enabled: true } && _collider3D.Bounds.Contains(position);

    private bool IsObjectCorrect(GameObject detected)
    {
        if (!CanReactNow())
            return false;
        if (!FiresAfterLoad && KickStarter.saveSystem.SceneStart.HasBeenPlacedByLoad(detected))
            return false;
        if (detectionMethod == TriggerDetectionMethod.TransformPosition)
            return true;
        return detects switch
        {
            TriggerDetects.Player => detected == KickStarter.player?.GameObject,
            TriggerDetects.SetObject => detected == obToDetect.OrNull(),
            TriggerDetects.AnyObjectWithComponent => HasListedComponent(detected),
            TriggerDetects.AnyObjectWithTag => GetListedNames().Contains(detected.Tag),
            _ => true,
        };
    }

    private bool CanReactNow()
    {
        if (KickStarter.Optional.stateHandler is not { } state || state.AreTriggersDisabled())
            return false;
        if (state.gameState == GameState.Paused || KickStarter.saveSystem.IsLoadUnderWay)
            return false;
        // Turning a trigger off is no exit of the objects inside it.
        if (!GameObject.IsActiveInScene || GameObject.GetCollider() is { Enabled: false })
            return false;
        return triggerReacts switch
        {
            TriggerReacts.OnlyDuringGameplay => state.gameState == GameState.Normal,
            TriggerReacts.OnlyDuringCutscenes => !state.IsInGameplay(),
            _ => true,
        };
    }

    private bool HasListedComponent(GameObject detected)
    {
        foreach (string typeName in GetListedNames())
        {
            if (detected.Get(typeName) is not null)
                return true;
        }
        return false;
    }

    private string[] GetListedNames()
    {
        if (_splitText != detectComponent)
        {
            _splitText = detectComponent;
            _splitNames = detectComponent.Split(';', StringSplitOptions.RemoveEmptyEntries);
        }
        return _splitNames;
    }

    private void SetObjectParameter(GameObject detected)
    {
        if (source == ActionListSource.AssetFile)
        {
            List<ActionParameter>? values = syncParamValues ? assetFile.OrNull()?.GetParameters() : parameters;
            values?.ElementAtOrDefault(gameObjectParameterID)?.SetValue(detected);
        }
        else if (useParameters && parameters is [{ } first, ..])
        {
            if (first.parameterType == ParameterType.GameObject)
                first.SetValue(detected);
            else
                TLWDebug.Log(
                    $"Cannot set the value of parameter 0 ('{first.label}') as it is not of the type 'Game Object'.",
                    this
                );
        }
    }

    /// <summary>An object whose position is tested, and whether it was inside in the last frame.</summary>
    private sealed class PositionRecord(GameObject? detected, int playerID)
    {
        public const int CurrentPlayer = -1;
        public const int NoPlayer = -2;

        public GameObject? Object { get; } = detected;
        public int PlayerID { get; } = playerID;
        public bool LastFrameWithin { get; set; }
    }
}
