/*
 * Copies a character's state into an NPCData and back. Save fills the record group by group. Load
 * first halts the character and forgets its last path, then applies the groups, so that earlier
 * movement doesn't mix with the restored state. Scene objects are stored by Constant ID, with 0
 * for none, and assets by a string identifier. An object without an ID, or a path that can't be
 * found, costs only that reference: the rest of the record is still handled. Following, the hand
 * IK controllers and spriteDirectionData read and write their own parts.
 */
namespace TLW;

/// <summary>
/// Saves and restores what NPCs and players have in common: appearance, path, follow target, head turning and hand IK.
/// The animation engine writes its own part of the record.
/// </summary>
/// <param name="npc">The character.</param>
/// <param name="owner">What warnings call the character.</param>
internal sealed class CharacterRecord(NPC npc, string owner)
{
    /// <summary>Also works on a template that was never in a scene.</summary>
    public void Save(NPCData data)
    {
        // Load doesn't apply these angles, so its caller has to set the rotation, as PlayerRecord
        // does with the Y angle.
        Vector3 angles = Maths.Angles(npc.TransformRotation);
        data.RotX = angles.X;
        data.RotY = angles.Y;
        data.RotZ = angles.Z;
        // The custom state only counts when the animator's object also has a RememberAnimator. In
        // all other cases this is false, and Load puts the character in Idle.
        data.inCustomCharState =
            npc.charState == CharState.Custom && npc.GetAnimator()?.GameObject.Get<RememberAnimator>() != null;
        SaveAppearance(data);
        SavePath(data);
        npc.Following.SaveData(data);
        SaveHeadTurning(data);
        SaveSortingMap(data);
        data.leftHandIKState = npc.LeftHandIKController.CreateSaveData();
        data.rightHandIKState = npc.RightHandIKController.CreateSaveData();
        data.spriteDirectionData = npc.spriteDirectionData.SaveData();
    }

    public void Load(NPCData data, bool followsAcrossScenes = false)
    {
        // LoadPath sets a path only if the record has one. Without these two calls, a character
        // whose record has none would go on along the path it was on before loading.
        npc.Halt(haltTurning: true);
        npc.ForgetLastPath();
        npc.charState = data.inCustomCharState ? CharState.Custom : CharState.Idle;
        LoadAppearance(data);
        npc.Following.LoadData(data, followsAcrossScenes);
        LoadPath(data);
        LoadHeadTurning(data);
        LoadSortingMap(data);
        // Save writes both hand states in any case, but they are applied only when there is an
        // animation engine and it has IK enabled.
        if (npc.GetAnimEngine() is { IKEnabled: true })
        {
            npc.LeftHandIKController.LoadData(data.leftHandIKState);
            npc.RightHandIKController.LoadData(data.rightHandIKState);
        }
        npc.spriteDirectionData.LoadData(data.spriteDirectionData);
    }

    private void SaveAppearance(NPCData data)
    {
        data.walkSound = AssetLoader.GetAssetInstanceID(npc.walkSound);
        data.runSound = AssetLoader.GetAssetInstanceID(npc.runSound);
        data.portraitGraphic = AssetLoader.GetAssetInstanceID(npc.portraitIcon.texture);
        data.speechLabel = npc.GetName(0);
        data.displayLineID = npc.displayLineID;
        data.walkSpeed = npc.walkSpeedScale;
        data.runSpeed = npc.runSpeedScale;

        data.lockDirection = npc.lockDirection;
        data.spriteDirection = npc.GetSpriteDirectionToSave();
        data.lockScale = npc.lockScale;
        data.spriteScale = npc.spriteScale;
        // A character without a FollowSortingMap counts as unlocked, and LoadAppearance then
        // releases its sorting.
        data.lockSorting = FindSortingFollower() is { lockSorting: true };

        // Looks from the sprite child if it is alive, otherwise from the character itself. A
        // SortingGroup goes before a Renderer, since it decides the order for the renderers below
        // it. If neither is found, order and layer keep what the record already held.
        GameObject shown = (npc.spriteChild.OrNull() ?? npc.Transform).GameObject;
        if (shown.Get<SortingGroup>(Scope.AllChildren) is { } group)
        {
            data.sortingOrder = group.Order;
            data.sortingLayer = group.SortingLayer;
        }
        else if ((shown.Get<Renderer>(Scope.AllChildren) ?? npc.GameObject.Get<Renderer>()) is { } renderer)
        {
            data.sortingOrder = renderer.Order;
            data.sortingLayer = renderer.SortingLayer;
        }
    }

    private void LoadAppearance(NPCData data)
    {
        npc.walkSound = LoadAsset(npc.walkSound, data.walkSound);
        npc.runSound = LoadAsset(npc.runSound, data.runSound);
        npc.portraitIcon.ReplaceTexture(LoadAsset(npc.portraitIcon.texture, data.portraitGraphic));
        // An empty label leaves the character's present name and line ID alone.
        if (data.speechLabel.Length > 0)
            npc.SetName(data.speechLabel, data.displayLineID);
        npc.walkSpeedScale = data.walkSpeed;
        npc.runSpeedScale = data.runSpeed;

        npc.lockDirection = data.lockDirection;
        // Direction and scale are taken over only when they are locked. Otherwise the saved values
        // are ignored and the character keeps its present ones.
        if (npc.lockDirection)
        {
            npc.spriteDirection = data.spriteDirection;
            npc.UpdateFrameFlipping(true);
        }
        npc.lockScale = data.lockScale;
        if (npc.lockScale)
            npc.spriteScale = data.spriteScale;

        // Order and layer are saved even for an unlocked character, but read only here, when the
        // lock was on.
        if (data.lockSorting)
        {
            npc.SetSorting(data.sortingOrder);
            npc.SetSorting(data.sortingLayer);
        }
        else
            npc.ReleaseSorting();
    }

    private void SavePath(NPCData data)
    {
        // LoadPath tells from these three whether there is a path, so they are reset even when the
        // character has none. The node numbers are not reset, as they are read only together with
        // a path.
        data.pathID = 0;
        data.pathData = "";
        data.lastPathID = 0;
        if (npc.activePath is { } path)
        {
            data.targetNode = npc.targetNode;
            data.prevNode = npc.prevNode;
            data.isRunning = npc.isRunning;
            data.pathAffectY = path.affectY;
            // A pathfinding route is written out whole, any other path by its Constant ID. So at
            // most one of pathData and pathID is filled, and LoadPath tests pathData first.
            if (npc.IsPathfinding())
                data.pathData = Serializer.CreatePathData(path);
            else
                data.pathID = GetPathID(path, "path");
        }
        if (npc.GetLastPath() is { } lastPath)
        {
            data.lastTargetNode = npc.GetLastTargetNode();
            data.lastPrevNode = npc.GetLastPrevNode();
            data.lastPathID = GetPathID(lastPath, "previous path", reportMissing: !npc.IsPlayer);
        }
    }

    private int GetPathID(Paths path, string kind, bool reportMissing = true)
    {
        // The serializer's own report is turned off so that the warning below can name the
        // character. The 0 for a missing ID is still saved, and LoadPath reads it as no path.
        int id = Serializer.GetConstantID(path.GameObject, reportMissing: false);
        if (id == 0 && reportMissing)
            TLWDebug.LogWarning($"Want to save {kind} data for {npc.Name} but path has no ID!", npc);
        return id;
    }

    private void LoadPath(NPCData data)
    {
        if (data.pathData.Length > 0)
        {
            // The saved route is rebuilt in the path that the character's RoutePlanner owns, so no
            // path object in the scene has to match it.
            npc.SetPath(
                Serializer.RestorePathData(npc.RoutePlanner.OwnPath, data.pathData),
                data.targetNode,
                data.prevNode,
                data.pathAffectY
            );
            npc.isRunning = data.isRunning;
        }
        else if (data.pathID != 0)
        {
            npc.SetPath(FindPath(data.pathID, "a path"), data.targetNode, data.prevNode);
        }
        // A player who changes scenes leaves that path behind.
        if (data.lastPathID != 0 && FindPath(data.lastPathID, "the previous path", reportMissing: !npc.IsPlayer) is { } lastPath)
        {
            npc.SetLastPath(lastPath, data.lastTargetNode, data.lastPrevNode);
        }
    }

    private Paths? FindPath(int id, string kind, bool reportMissing = true)
    {
        Paths? path = ConstantID.GetComponent<Paths>(id);
        if (path == null && reportMissing)
            TLWDebug.LogWarning($"Trying to assign {kind} for {owner}, but the path was not found - was it deleted?", npc);
        return path;
    }

    private void SaveHeadTurning(NPCData data)
    {
        // Only a manual turn towards a target that is still alive is saved. Otherwise the ID is 0
        // and the offset zero, and loading clears the head turn target.
        data.isHeadTurning = npc.headFacing == HeadFacing.Manual && npc.headTurnTarget.Alive();
        data.headTargetID = data.isHeadTurning ? GetID(npc.headTurnTarget!, "head-turning target Transform") : 0;
        Vector3 offset = data.isHeadTurning ? npc.headTurnTargetOffset : default;
        data.headTargetX = offset.X;
        data.headTargetY = offset.Y;
        data.headTargetZ = offset.Z;
    }

    private void LoadHeadTurning(NPCData data)
    {
        // The target stays null when no turn was saved or its object can't be found, and both
        // cases end in clearing the present target.
        Transform? target = data.isHeadTurning ? ConstantID.GetComponent(data.headTargetID)?.Transform : null;
        Vector3 offset = new(data.headTargetX, data.headTargetY, data.headTargetZ);
        if (target != null)
            npc.SetHeadTurnTarget(target, offset, true);
        else
            npc.ClearHeadTurnTarget(true);
    }

    private void SaveSortingMap(NPCData data)
    {
        FollowSortingMap? follower = FindSortingFollower();
        // A map of its own matters only while the follower doesn't follow the scene's. No follower
        // gives false and 0, a following one true and 0, one with its own map false and that map's
        // ID.
        SortingMap? ownMap = follower is { followSortingMap: false } ? follower.customSortingMap.OrNull() : null;
        data.followSortingMap = follower is { followSortingMap: true };
        data.customSortingMapID = ownMap != null ? GetID(ownMap, "SortingMap") : 0;
    }

    private void LoadSortingMap(NPCData data) =>
        npc.SetSortingMap(data.followSortingMap ? null : ConstantID.GetComponent<SortingMap>(data.customSortingMapID));

    /// <summary>
    /// The sorting lock and the sorting map are both saved from this component, so they describe
    /// the same follower.
    /// </summary>
    private FollowSortingMap? FindSortingFollower() => npc.GameObject.Get<FollowSortingMap>(Scope.AllChildren);

    private int GetID(Component target, string kind)
    {
        int id = Serializer.GetConstantID(target.GameObject, reportMissing: false);
        if (id == 0)
            TLWDebug.LogWarning($"The {owner}'s {kind}, {target.Name}, was not saved because it has no Constant ID", npc);
        return id;
    }

    /// <summary>Checks the current asset first: it usually matches, and a search by saved name can scan every asset.</summary>
    private static T? LoadAsset<T>(T? current, string identifier)
        where T : FerrowObject =>
        identifier == AssetLoader.GetAssetInstanceID(current) ? current : AssetLoader.RetrieveAsset(current, identifier);
}
