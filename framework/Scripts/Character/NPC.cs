namespace TLW;

/// <summary>
/// A character that the player does not control. It can follow another character and step out of the player's way;
/// both happen before the base frame update.
/// </summary>
public class NPC : Char
{
    public bool moveOutOfPlayersWay;
    public float minPlayerDistance = 1;

    public NPC()
    {
        Following = new NPCFollowing(this);
        Evasion = new NPCEvasion(this);
    }

    public bool isEvadingPlayer => Evasion.IsEvading;

    /// <summary>Follows the active player, also after a player switch.</summary>
    public bool followTargetIsPlayer => Following.Order.TargetIsPlayer;

    /// <summary>Seconds between path recalculations.</summary>
    public float followFrequency => Following.Order.Frequency;

    /// <summary>The distance at which the follower stops.</summary>
    public float followDistance => Following.Order.Distance;

    /// <summary>The distance beyond which the follower runs.</summary>
    public float followDistanceMax => Following.Order.DistanceMax;

    public bool followFaceWhenIdle => Following.Order.FacesWhenIdle;

    /// <summary>Walks to random points around the target.</summary>
    public bool followRandomDirection => Following.Order.HasRandomDirection;

    /// <summary>Follows the active player into other scenes. Only playable characters can.</summary>
    public bool followAcrossScenes => Following.Order.CrossesScenes;

    internal NPCFollowing Following { get; }
    internal NPCEvasion Evasion { get; }

    private CharacterRecord Record => new(this, owner: $"NPC {Name}");

    public override void _Update()
    {
        UpdateBehaviour();
        base._Update();
    }

    public Char? GetFollowTarget() => Following.Target;

    public void FollowAssign(
        Char? followTarget,
        bool followTargetIsPlayer,
        float followFrequency,
        float followDistance,
        float followDistanceMax,
        bool faceWhenIdle,
        bool followRandomDirection,
        bool followAcrossScenes = false
    )
    {
        Char? target = followTargetIsPlayer ? KickStarter.player : followTarget.OrNull();
        bool crossesScenes = followAcrossScenes && followTargetIsPlayer && this is Player { id: >= -1 };
        Following.Assign(
            new FollowOrder(
                target,
                followTargetIsPlayer,
                followFrequency,
                followDistance,
                followDistanceMax,
                faceWhenIdle,
                followRandomDirection,
                crossesScenes
            )
        );
    }

    /// <summary>Stops and clears the follow target.</summary>
    public void StopFollowing() => Following.Stop();

    /// <summary>Ends the current walk to the target, but keeps following.</summary>
    public void FollowStop()
    {
        if (GetFollowTarget() != null)
            EndPath();
    }

    public void TurnOn() => GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);

    /// <summary>Moves the character to the deactivated layer, where clicks do not find it.</summary>
    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    /// <summary>Teleports the character far out of view, optionally to make way for a player.</summary>
    public void HideFromView(Player? player = null)
    {
        Halt(true);
        Teleport(Transform.Position + new Vector3(100, -100, 100));
        if (player.Alive())
        {
            TLWDebug.Log(
                $"NPC '{GetName()}' was moved out of the way to make way for the associated Player '{player.GetName()}'.",
                this
            );
        }
    }

    public NPCData SaveData(NPCData npcData)
    {
        if (GetAnimEngine() is { } engine)
            npcData = engine.SaveNPCData(npcData, this);
        Record.Save(npcData);
        return npcData;
    }

    public void LoadData(NPCData npcData)
    {
        GetAnimEngine()?.LoadNPCData(npcData, this);
        Record.Load(npcData);
    }

    public override string ToString() => $"NPC {GetName()}";

    /// <summary>Chooses this frame's path and state.</summary>
    protected virtual void UpdateBehaviour()
    {
        Evasion.Update();
        Following.Update();
        WalkAlongPath();
    }

    /// <summary>Starts or continues the walk along the path, unless the character has to turn first.</summary>
    protected void WalkAlongPath(bool mayWalk = true)
    {
        if (!IsMovingAlongPath())
            return;
        if (IsTurningBeforeWalking())
        {
            if (charState == CharState.Custom)
                charState = CharState.Idle;
            else if (charState == CharState.Move)
                StartDecelerating();
        }
        else if (mayWalk)
            charState = CharState.Move;
    }
}
