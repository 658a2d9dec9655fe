/*
 * Copies an NPC's runtime state into an NPCData record and back. SaveData and LoadData let the
 * animation engine handle its part first, then pass the same record to SaveState and LoadState,
 * which work through paired helpers for looks, path, following, head turning and sorting map.
 * Scene objects are stored as constant IDs, with 0 meaning none, and are looked up again on load.
 * The helpers share only the record and the character's own fields, so a field added to a save
 * helper needs its counterpart in the matching load helper.
 */
namespace TLW;

/// <summary>Saves and restores an NPC's appearance, path, follow target and head turning.</summary>
public partial class NPC
{
    /// <summary>The character's name in warnings about its record.</summary>
    protected virtual string RecordOwner => $"NPC {Name}";

    /// <summary>
    /// Callers must use the returned record: the engine may hand back a different object from the
    /// one passed in, and SaveState fills that one in place.
    /// </summary>
    public NPCData SaveData(NPCData npcData)
    {
        if (GetAnimEngine() is { } engine)
            npcData = engine.SaveNPCData(npcData, this);
        SaveState(npcData);
        return npcData;
    }

    /// <summary>
    /// The engine reads its part first, so where both set the same value, LoadState has the last
    /// word. Following across scenes is off after this call, because LoadState gets its default
    /// argument.
    /// </summary>
    public void LoadData(NPCData npcData)
    {
        GetAnimEngine()?.LoadNPCData(npcData, this);
        LoadState(npcData);
    }

    /// <summary>Everything but the animation engine's part. Also works on a template that was never in a scene.</summary>
    protected void SaveState(NPCData npcData)
    {
        Vector3 angles = Maths.Angles(TransformRotation);
        npcData.RotX = angles.X;
        npcData.RotY = angles.Y;
        npcData.RotZ = angles.Z;
        // The custom state is recorded only if the animator's object has a RememberAnimator.
        // Without an animator or that component the flag is false, and the character loads as
        // idle.
        npcData.inCustomCharState = charState == CharState.Custom && GetAnimator()?.GameObject.Get<RememberAnimator>() != null;
        SaveLooks(npcData);
        SavePath(npcData);
        SaveFollowing(npcData);
        SaveHeadTurning(npcData);
        SaveSortingMap(npcData);
        npcData.leftHandIKState = LeftHandIKController.CreateSaveData();
        npcData.rightHandIKState = RightHandIKController.CreateSaveData();
        npcData.spriteDirectionData = spriteDirectionData.SaveData();
    }

    /// <summary>
    /// Whether following crosses scenes is not in the record, so the caller supplies it;
    /// LoadFollowing accepts it only when the target is the player.
    /// </summary>
    protected void LoadState(NPCData npcData, bool followsAcrossScenes = false)
    {
        // LoadPath sets a path only if the record holds one, so the current movement has to be
        // halted before it.
        Halt(true);
        // LoadPath leaves the previous path alone when its saved ID is 0 or is not found, so an
        // old one would otherwise survive the load.
        ForgetLastPath();
        // A walk is not recorded as a state: a character saved while moving starts as idle here,
        // with its path restored separately.
        charState = npcData.inCustomCharState ? CharState.Custom : CharState.Idle;
        LoadLooks(npcData);
        LoadFollowing(npcData, followsAcrossScenes);
        LoadPath(npcData);
        LoadHeadTurning(npcData);
        LoadSortingMap(npcData);
        // Hand IK is saved in every case but applied only when the current engine has IK enabled.
        if (GetAnimEngine() is { IKEnabled: true })
        {
            LeftHandIKController.LoadData(npcData.leftHandIKState);
            RightHandIKController.LoadData(npcData.rightHandIKState);
        }
        spriteDirectionData.LoadData(npcData.spriteDirectionData);
    }

    private void SaveLooks(NPCData npcData)
    {
        npcData.walkSound = AssetLoader.GetAssetInstanceID(walkSound);
        npcData.runSound = AssetLoader.GetAssetInstanceID(runSound);
        npcData.portraitGraphic = AssetLoader.GetAssetInstanceID(portraitIcon.texture);
        npcData.speechLabel = GetName(0);
        npcData.displayLineID = displayLineID;
        npcData.walkSpeed = walkSpeedScale;
        npcData.runSpeed = runSpeedScale;

        npcData.lockDirection = lockDirection;
        npcData.spriteDirection = GetSpriteDirectionToSave();
        npcData.lockScale = lockScale;
        npcData.spriteScale = spriteScale;
        // The order and layer below are saved even when this is false, but LoadLooks applies them
        // only when it is true.
        npcData.lockSorting = FindSortingFollower() is { lockSorting: true };

        GameObject shown = (spriteChild.OrNull() ?? Transform).GameObject;
        // A sorting group takes precedence over a renderer. With neither, the record keeps
        // whatever order and layer it already had.
        if (shown.Get<SortingGroup>(Scope.AllChildren) is { } group)
        {
            npcData.sortingOrder = group.Order;
            npcData.sortingLayer = group.SortingLayer;
        }
        else if ((shown.Get<Renderer>(Scope.AllChildren) ?? GameObject.Get<Renderer>()) is { } renderer)
        {
            npcData.sortingOrder = renderer.Order;
            npcData.sortingLayer = renderer.SortingLayer;
        }
    }

    private void LoadLooks(NPCData npcData)
    {
        walkSound = Load(walkSound, npcData.walkSound);
        runSound = Load(runSound, npcData.runSound);
        portraitIcon.ReplaceTexture(Load(portraitIcon.texture, npcData.portraitGraphic));
        // An empty label keeps the current name and its line ID.
        if (npcData.speechLabel.Length > 0)
            SetName(npcData.speechLabel, npcData.displayLineID);
        walkSpeedScale = npcData.walkSpeed;
        runSpeedScale = npcData.runSpeed;

        lockDirection = npcData.lockDirection;
        // The saved direction is used only while locked; otherwise the current one stays.
        if (lockDirection)
        {
            spriteDirection = npcData.spriteDirection;
            UpdateFrameFlipping(true);
        }
        lockScale = npcData.lockScale;
        if (lockScale)
            spriteScale = npcData.spriteScale;

        if (npcData.lockSorting)
        {
            SetSorting(npcData.sortingOrder);
            SetSorting(npcData.sortingLayer);
        }
        else
            ReleaseSorting();
    }

    private void SavePath(NPCData npcData)
    {
        // These three are cleared first because LoadPath decides by them alone. The node fields
        // may keep old values when there is no path, which does no harm as they are then not read.
        npcData.pathID = 0;
        npcData.pathData = "";
        npcData.lastPathID = 0;
        if (activePath is { } path)
        {
            npcData.targetNode = targetNode;
            npcData.prevNode = prevNode;
            npcData.isRunning = isRunning;
            npcData.pathAffectY = path.affectY;
            // A path made by pathfinding is stored whole, as its points; another path is stored by
            // the ID of its object. At most one of pathData and pathID is therefore filled.
            if (IsPathfinding())
                npcData.pathData = Serializer.CreatePathData(path);
            else
                npcData.pathID = GetPathID(path, "path");
        }
        if (GetLastPath() is { } lastPath)
        {
            npcData.lastTargetNode = GetLastTargetNode();
            npcData.lastPrevNode = GetLastPrevNode();
            npcData.lastPathID = GetPathID(lastPath, "previous path");
        }
    }

    /// <summary>
    /// Returns 0 after a warning if the path's object has no ID, so the load treats it as no path.
    /// </summary>
    private int GetPathID(Paths path, string kind)
    {
        int id = Serializer.GetConstantID(path.GameObject, reportMissing: false);
        if (id == 0)
            TLWDebug.LogWarning($"Want to save {kind} data for {Name} but path has no ID!", this);
        return id;
    }

    private void LoadPath(NPCData npcData)
    {
        if (npcData.pathData.Length > 0)
        {
            // The points are restored into the character's own path component, not into a path
            // found in the scene.
            SetPath(
                Serializer.RestorePathData(ownPath, npcData.pathData),
                npcData.targetNode,
                npcData.prevNode,
                npcData.pathAffectY
            );
            isRunning = npcData.isRunning;
        }
        else if (npcData.pathID != 0)
        {
            SetPath(FindPath(npcData.pathID, "a path"), npcData.targetNode, npcData.prevNode);
        }
        if (npcData.lastPathID != 0 && FindPath(npcData.lastPathID, "the previous path") is { } lastPath)
        {
            SetLastPath(lastPath, npcData.lastTargetNode, npcData.lastPrevNode);
        }
    }

    private Paths? FindPath(int id, string kind)
    {
        Paths? path = ConstantID.GetComponent<Paths>(id);
        if (path == null)
            TLWDebug.LogWarning($"Trying to assign {kind} for {RecordOwner}, but the path was not found - was it deleted?", this);
        return path;
    }

    private void SaveFollowing(NPCData npcData)
    {
        // Everything is cleared first, so that both early returns below leave a record that
        // follows nobody.
        npcData.followTargetID = 0;
        npcData.followTargetIsPlayer = false;
        npcData.followFrequency = 0;
        npcData.followDistance = 0;
        npcData.followDistanceMax = 0;
        npcData.followFaceWhenIdle = false;
        npcData.followRandomDirection = false;
        // The active player's follow order is not saved, even if it has a target.
        if (GetFollowTarget() is not { } target || IsActivePlayer())
            return;

        // A player target needs no ID, because GetFollowTarget looks up the active player on each
        // call. For example, following the player saves ID 0 with followTargetIsPlayer true.
        if (!followTargetIsPlayer)
        {
            npcData.followTargetID = Serializer.GetConstantID(target.GameObject, reportMissing: false);
            if (npcData.followTargetID == 0)
            {
                TLWDebug.LogWarning($"Want to save follow data for {Name} but {target.Name} has no ID!", this);
                return;
            }
        }
        npcData.followTargetIsPlayer = followTargetIsPlayer;
        npcData.followFrequency = followFrequency;
        npcData.followDistance = followDistance;
        npcData.followDistanceMax = followDistanceMax;
        npcData.followFaceWhenIdle = followFaceWhenIdle;
        npcData.followRandomDirection = followRandomDirection;
    }

    private void SaveHeadTurning(NPCData npcData)
    {
        // Only manual head turning towards a living target is saved; for other facings the ID and
        // offset become zero.
        npcData.isHeadTurning = headFacing == HeadFacing.Manual && headTurnTarget.Alive();
        npcData.headTargetID = npcData.isHeadTurning ? GetID(headTurnTarget!, "head-turning target Transform") : 0;
        Vector3 offset = npcData.isHeadTurning ? headTurnTargetOffset : default;
        npcData.headTargetX = offset.X;
        npcData.headTargetY = offset.Y;
        npcData.headTargetZ = offset.Z;
    }

    private void LoadHeadTurning(NPCData npcData)
    {
        Transform? target = npcData.isHeadTurning ? ConstantID.GetComponent(npcData.headTargetID)?.Transform : null;
        Vector3 offset = new(npcData.headTargetX, npcData.headTargetY, npcData.headTargetZ);
        // A target that can no longer be found is handled like no head turning, so an earlier
        // target does not remain.
        if (target != null)
            SetHeadTurnTarget(target, offset, true);
        else
            ClearHeadTurnTarget(true);
    }

    private void SaveSortingMap(NPCData npcData)
    {
        FollowSortingMap? follower = FindSortingFollower();
        // The custom map counts only when a follower exists and does not follow the default;
        // otherwise the ID saved is 0.
        SortingMap? ownMap = follower is { followSortingMap: false } ? follower.customSortingMap.OrNull() : null;
        npcData.followSortingMap = follower is { followSortingMap: true };
        npcData.customSortingMapID = ownMap != null ? GetID(ownMap, "SortingMap") : 0;
    }

    private void LoadSortingMap(NPCData npcData) =>
        SetSortingMap(npcData.followSortingMap ? null : ConstantID.GetComponent<SortingMap>(npcData.customSortingMapID));

    private FollowSortingMap? FindSortingFollower() => GameObject.Get<FollowSortingMap>(Scope.AllChildren);

    /// <summary>
    /// Returns 0 after a warning when the object has no ID; the rest of the record is still saved.
    /// </summary>
    private int GetID(Component target, string kind)
    {
        int id = Serializer.GetConstantID(target.GameObject, reportMissing: false);
        if (id == 0)
            TLWDebug.LogWarning($"The {RecordOwner}'s {kind}, {target.Name}, was not saved because it has no Constant ID", this);
        return id;
    }

    /// <summary>Checks the current asset first: it usually matches, and a search by saved name can scan every asset.</summary>
    private static T? Load<T>(T? current, string identifier)
        where T : FerrowObject =>
        identifier == AssetLoader.GetAssetInstanceID(current) ? current : AssetLoader.RetrieveAsset(current, identifier);
}
