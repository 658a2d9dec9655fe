using System.Collections;

namespace TLW;

/// <summary>A character that the player can control. Only one is active at a time; the others behave as NPCs.</summary>
public partial class Player : NPC
{
    /// <summary>The ID of its entry in the player list; -1 for none, and below that for a scene's local player.</summary>
    public int id = -1;

    /// <summary>The jump clip of the legacy animation engine.</summary>
    public Clip? jumpAnim;

    public DetectHotspots? hotspotDetector; // none: the first one among the children
    public bool autoSyncHotspotState = true; // the character's hotspots are off while it is the active player

    public Player()
    {
        Jumping = new PlayerJump(this);
        PathLock = new PathLock(this);
    }

    /// <summary>Setting the ID applies the saved record of that player.</summary>
    public int ID
    {
        get => id;
        set => StartRoutine(SetID(value));
    }

    public override bool IsPlayer => true;

    /// <summary>The transform of the first-person camera, if there is one.</summary>
    public Transform? FirstPersonCamera { get; set; }

    public FirstPersonCamera? FirstPersonCameraComponent
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>Whether the player is being removed from the scene.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>The player's own items, or the inventory that all players share.</summary>
    public InvCollection Inventory =>
        AllowsSwitching && !IsActivePlayer()
            ? KickStarter.saveSystem.GetItemsFromPlayer(id)
            : KickStarter.runtimeInventory.PlayerInvCollection;

    internal PlayerJump Jumping { get; }
    internal PathLock PathLock { get; }

    private static bool AllowsSwitching => KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;

    public bool IsLocalPlayer() => id < -1;

    public override bool IsActivePlayer() => KickStarter.player == this;

    public bool IsFollowingActivePlayerAcrossScenes() => followAcrossScenes && followTargetIsPlayer;

    public bool IsMovingToHotspot() => KickStarter.Optional.playerInteraction?.hotspotMovingTo.Alive() == true;

    public override void _Awake()
    {
        audioSource = soundChild.OrNull()?.GameObject.Get<AudioSource>() ?? audioSource;
        hotspotDetector ??= GameObject.Get<DetectHotspots>(Scope.Children);
        FindFirstPersonCamera();
        base._Awake();
        CheckHotspotDetector();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnSetPlayer += OnSetPlayer;
        AutoSyncHotspot();
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnSetPlayer -= OnSetPlayer;
    }

    public override void OnDestroy() => PathLock.Release();

    public IEnumerator SetID(int value)
    {
        id = value;
        if (IsLocalPlayer() && AllowsSwitching)
        {
            TLWDebug.LogWarning(
                "The use of 'in-scene' local Players is not recommended when Player-switching is enabled - consider using the 'Player: Switch' Action to change Player instead.",
                this
            );
        }
        yield return KickStarter.saveSystem.AssignPlayerData(this);
    }

    /// <summary>Fills the player's record, which also holds its place while it is in no open scene.</summary>
    public PlayerData SaveData(PlayerData playerData) => PlayerRecord.Save(this, playerData);

    /// <summary>Safe to repeat: a spawned player is given its record twice.</summary>
    public IEnumerator LoadData(PlayerData playerData) => PlayerRecord.Load(this, playerData);

    /// <summary>Turns the character's hotspots off while it is the active player, and on otherwise.</summary>
    public void AutoSyncHotspot()
    {
        if (!autoSyncHotspotState || !AllowsSwitching)
            return;
        List<Hotspot> hotspots = [];
        GameObject.GetAll(hotspots, Scope.Children);
        foreach (Hotspot hotspot in hotspots)
        {
            if (IsActivePlayer())
                hotspot.TurnOff();
            else
                hotspot.TurnOn();
        }
    }

    /// <summary>Makes the player invisible, intangible and silent, and destroys it now or at the end of the frame.</summary>
    public void RemoveFromScene(bool immediately = false)
    {
        IsLeaving = true;
        EventManager.Call_OnPlayerRemove(this);
        KickStarter.Optional.dialog?.EndSpeechByCharacter(this);

        List<Renderer> renderers = [];
        GameObject.GetAll(renderers, Scope.AllChildren);
        foreach (Renderer renderer in renderers)
            renderer.Enabled = false;

        List<Collider2D> colliders = [];
        GameObject.GetAll(colliders, Scope.AllChildren);
        foreach (Collider2D collider in colliders)
            collider.IsTrigger = true;

        List<Collider3D> colliders3D = [];
        GameObject.GetAll(colliders3D, Scope.AllChildren);
        foreach (Collider3D collider in colliders3D)
            collider.IsTrigger |= collider is not WalkerBody3D;

        if (id >= 0 && KickStarter.settingsManager.GetPlayerPrefab(id) is { } entry)
            KickStarter.playerSpawner.ReleaseHandle(entry);
        if (immediately)
            GameObject.DestroyNow();
        else
            KickStarter.sceneChanger.ScheduleForDeletion(GameObject);
    }

    /// <summary>Hides the skinned models in the player's children. Sprites stay visible.</summary>
    public virtual void Hide() => SetSkinnedRenderersEnabled(false);

    public virtual void Show() => SetSkinnedRenderersEnabled(true);

    public override string ToString() => $"{(IsActivePlayer() ? "Active Player" : "Player")} {GetName()}";

    private void FindFirstPersonCamera()
    {
        FirstPersonCameraComponent = GameObject.Get<FirstPersonCamera>(Scope.Children);
        if (FirstPersonCameraComponent is { } camera)
            FirstPersonCamera = camera.Transform;
        else if (KickStarter.Optional.settingsManager?.movementMethod == MovementMethod.FirstPerson)
        {
            TLWDebug.LogWarning(
                "Could not find a FirstPersonCamera script on the Player - one is necessary for first-person movement.",
                this
            );
        }
    }

    private void SetSkinnedRenderersEnabled(bool isEnabled)
    {
        List<Renderer> renderers = [];
        GameObject.GetAll(renderers, Scope.Children);
        foreach (Renderer renderer in renderers)
            if (renderer is MeshRenderer { IsSkinned: true } or SkeletonAnimation)
                renderer.Enabled = isEnabled;
    }

    private void OnSetPlayer(Player player) => AutoSyncHotspot();

    /// <summary>Warns about a vicinity detector that would not turn with the character, because the root object never rotates.</summary>
    private void CheckHotspotDetector()
    {
        bool hasFixedRoot =
            animEngine is { isSpriteBased: true }
            && !turn2DCharactersIn3DSpace
            && KickStarter.settingsManager.hotspotDetection == HotspotDetection.PlayerVicinity;
        if (!hasFixedRoot || !hotspotDetector.Alive() || hotspotDetector.Transform == spriteChild)
            return;

        bool isOnRoot = hotspotDetector.Transform == Transform;
        if (!isOnRoot && hotspotDetector.Transform.Parent != Transform)
            return;
        string place = isOnRoot ? "on the root" : "a direct child of a 2D root";
        TLWDebug.LogWarning(
            $"The Player '{Name}' has a Hotspot Detector assigned, but it is {place}.  Either parent it to the 'sprite child' instead, or check 'Turn root object in 3D space?' in the Player Inspector.",
            this
        );
    }
}
