/*
 * Notices visitors in one of two ways: OnContact takes physical contacts, while _Update compares
 * the positions of the _watched entries with the collider. Both check the trigger type, ask
 * IsObjectCorrect and then pass the visitor to Interact. Watch fetches the collider and rebuilds
 * the entries, so it has to run before _Update can find anybody; the spawn and remove handlers
 * adjust them later. obsToDetect is the lasting list and _watched the working one that remembers
 * who was inside, so changes during play go through AddObjectToDetect and RemoveObjectToDetect.
 */
namespace TLW;

/// <summary>Whom the trigger watches, and how it notices them.</summary>
public partial class TLW_Trigger
{
    /// <summary>Whoever is being played, instead of one fixed object.</summary>
    private const int CurrentPlayer = -1;
    /// <summary>
    /// Marks an entry for a fixed object. OnPlayerRemove acts only on IDs from 0 up, so it leaves
    /// such entries alone.
    /// </summary>
    private const int NoPlayer = -2;

    public TriggerDetectionMethod detectionMethod;

    // Touched by bodies
    public TriggerDetects detects;
    public GameObject? obToDetect;
    public string detectComponent = ""; // names of component types, or tags, with ";" between them

    // Asking where somebody stands
    public bool detectsPlayer = true;
    public bool detectsAllPlayers;
    public List<GameObject> obsToDetect = [];

    private readonly List<Watched> _watched = [];
    private Collider2D? _collider;
    private string[]? _names;

    /// <summary>Asks where those stand whom it watches.</summary>
    public void _Update()
    {
        if (detectionMethod != TriggerDetectionMethod.TransformPosition)
            return;

        // What the list does may change whom it watches.
        for (int i = 0; i < _watched.Count; i++)
        {
            Watched watched = _watched[i];
            // The current player is looked up at each pass, so after a switch the new one inherits
            // WasInside: if the old one stood outside and the new one stands inside, that counts
            // as entering.
            GameObject? visitor = watched.PlayerID == CurrentPlayer ? KickStarter.player?.GameObject : watched.Object.OrNull();
            if (visitor == null)
                continue;

            // IsOn also proves that the collider exists. With the collider disabled nobody is
            // inside, so whoever was inside counts as leaving, unless TurnOff has rebuilt the
            // entries and so forgotten him.
            bool isInside = IsOn() && _collider!.Contains(visitor.Transform.Position.AsVector2()),
                wasInside = watched.WasInside;
            // Stored before the list runs and whether or not it may run: an entry that
            // IsObjectCorrect refuses is used up and does not fire later.
            watched.WasInside = isInside;
            // Going from outside to inside fires OnEnter once; staying inside fires only
            // Continuous; any other trigger type waits for the step out.
            bool isDue = triggerType switch
            {
                OnEnter => isInside && !wasInside,
                Continuous => isInside,
                _ => !isInside && wasInside,
            };
            if (isDue && IsObjectCorrect(visitor))
                Interact(visitor);
        }
    }

    public override void OnContact(in Contact contact)
    {
        int kind = contact.Phase switch
        {
            ContactPhase.Began => OnEnter,
            ContactPhase.Stays => Continuous,
            _ => OnExit,
        };
        if (detectionMethod != TriggerDetectionMethod.RigidbodyCollision || kind != triggerType)
            return;
        if (IsObjectCorrect(contact.Other.GameObject))
            Interact(contact.Other.GameObject);
    }

    /// <summary>
    /// Null, dead and already listed objects are ignored. The new entry starts as outside, so an
    /// object already standing in the collider counts as entering at the next pass.
    /// </summary>
    public void AddObjectToDetect(GameObject? newObject)
    {
        if (!newObject.Alive() || obsToDetect.Contains(newObject))
            return;
        obsToDetect.Add(newObject);
        _watched.Add(new Watched(newObject, NoPlayer));
    }

    public void RemoveObjectToDetect(GameObject oldObject)
    {
        obsToDetect.Remove(oldObject);
        // Dropped from both lists; if it stayed in obsToDetect, the next Watch would bring it
        // back.
        _watched.RemoveAll(watched => watched.Object == oldObject);
    }

    /// <summary>Begins anew to watch: whoever is there now counts as coming.</summary>
    private void Watch()
    {
        KickStarter.Optional.stateHandler?.Register(this);
        _collider = GameObject.Get<Collider2D>();
        // The trigger goes on without a collider, but IsOn is then false and no position counts as
        // inside.
        if (_collider == null)
            TLWDebug.LogWarning($"Trigger '{Name} cannot detect collisions because it has no Collider!", this);

        _watched.Clear();
        foreach (GameObject watched in obsToDetect)
        {
            if (watched.Alive())
                _watched.Add(new Watched(watched, NoPlayer));
        }
        if (!detectsPlayer)
            return;

        // If the settings do not allow switching, one entry that follows the current player takes
        // the place of one per player.
        bool watchesAll = detectsAllPlayers && KickStarter.Optional.settingsManager is { playerSwitching: PlayerSwitching.Allow };
        if (!watchesAll)
            _watched.Add(new Watched(null, CurrentPlayer));
        else
            foreach (Player? player in KickStarter.settingsManager.GetAllPlayerInstances())
                OnPlayerSpawn(player!);
    }

    private void OnPlayerSpawn(Player player)
    {
        bool isWatched = detectionMethod == TriggerDetectionMethod.TransformPosition && detectsPlayer && detectsAllPlayers;
        // A player may be reported here by Watch and by the spawn event; a second entry would run
        // the list twice for one visit.
        if (isWatched && !_watched.Exists(watched => watched.PlayerID == player.ID))
            _watched.Add(new Watched(player.GameObject, player.ID));
    }

    private void OnPlayerRemove(Player player)
    {
        // An ID of -1 would match the entry for the current player, and -2 those of all fixed
        // objects.
        if (player.ID >= 0)
            _watched.RemoveAll(watched => watched.PlayerID == player.ID);
    }

    /// <summary>Whether that one's coming and going counts now.</summary>
    private bool IsObjectCorrect(GameObject visitor)
    {
        StateHandler? state = KickStarter.Optional.stateHandler;
        if (state is null || state.gameState == GameState.Paused || state.AreTriggersDisabled())
            return false;
        if (KickStarter.saveSystem.loadingGame != LoadingGame.No)
            return false;
        if (triggerReacts == TriggerReacts.OnlyDuringGameplay && state.gameState != GameState.Normal)
            return false;
        if (triggerReacts == TriggerReacts.OnlyDuringCutscenes && state.IsInGameplay())
            return false;
        // The entries already say who is watched, so the detects filter applies only to contacts.
        if (detectionMethod == TriggerDetectionMethod.TransformPosition)
            return true;

        // Split at first use and then kept, so later changes to detectComponent are not seen.
        // "A;;B" gives two names; spaces around a name are not trimmed.
        _names ??= detectComponent.Split(';', StringSplitOptions.RemoveEmptyEntries);
        return detects switch
        {
            TriggerDetects.Player => visitor == KickStarter.player?.GameObject,
            TriggerDetects.SetObject => visitor == obToDetect.OrNull(),
            TriggerDetects.AnyObjectWithComponent => Array.Exists(_names, name => visitor.Get(name) != null),
            TriggerDetects.AnyObjectWithTag => Array.Exists(_names, name => visitor.Tag == name),
            _ => true,
        };
    }

    /// <summary>
    /// A class, so that setting WasInside through a local variable changes the entry in the list; a
    /// struct would change only a copy. Object is null in the entry for the current player.
    /// </summary>
    private sealed class Watched(GameObject? watched, int playerID)
    {
        public GameObject? Object { get; } = watched;
        public int PlayerID { get; } = playerID;
        public bool WasInside { get; set; }
    }
}
