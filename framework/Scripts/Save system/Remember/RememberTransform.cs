namespace TLW;

/// <summary>
/// Saves an object's position, rotation and scale, and optionally its parent and whether it exists at all. It writes no save
/// text: the level storage asks it directly, because its object may have to be re-created first.
/// </summary>
public class RememberTransform : ConstantID
{
    public bool saveParent;

    /// <summary>A deleted object stays deleted, and a spawned one is spawned again from its template.</summary>
    public bool saveScenePresence;

    /// <summary>For a template that is spawned more than once: the template's own constant ID.</summary>
    public int linkedPrefabID;
    public GlobalLocal transformSpace;

    /// <summary>Lower orders are restored first; a spawned parent must come before its children.</summary>
    public int loadOrder;

    /// <summary>The template's address, for games that load saved assets by address.</summary>
    public string addressableName = "";

    public bool SavePrevented { get; set; }

    private Char? Character => GameObject.Get<Char>();

    /// <summary>Gives a new copy of a linked template an ID of its own.</summary>
    public void OnSpawn()
    {
        if (linkedPrefabID == 0)
            return;

        Renumber(GameObject, FindUnusedID());
        TLWDebug.Log($"Spawned new instance of {Name}, given new ID: {constantID}", this);
    }

    public TransformData SaveTransformData()
    {
        bool isLocal = transformSpace == GlobalLocal.Local;
        bool bringsBack = saveScenePresence && GameObject.Get<RememberSceneItem>() == null;
        Vector3 position = isLocal ? Transform.LocalPosition : Transform.Position;
        Vector3 angles = isLocal ? Transform.LocalAngles : Maths.Angles(Character?.TransformRotation ?? Transform.Rotation);
        TransformData data = new()
        {
            objectID = constantID,
            savePrevented = SavePrevented,
            loadOrder = loadOrder,
            bringBack = bringsBack,
            addressableName = bringsBack ? addressableName : "",
            linkedPrefabID = bringsBack ? linkedPrefabID : 0,
        };
        position.Split(out data.LocX, out data.LocY, out data.LocZ);
        angles.Split(out data.RotX, out data.RotY, out data.RotZ);
        Transform.LocalScale.Split(out data.ScaleX, out data.ScaleY, out data.ScaleZ);

        if (saveParent && Transform.Parent is { } parent && !SaveHolder(data, parent))
            SaveParent(data, parent);
        return data;
    }

    public void LoadTransformData(TransformData? data)
    {
        if (data == null)
            return;
        SavePrevented = data.savePrevented;
        if (SavePrevented)
            return;

        LoadParent(data);
        if (Character is NPC && GameObject.Get<RememberNPC>() != null)
            return;

        Vector3 position = new(data.LocX, data.LocY, data.LocZ);
        Vector3 angles = new(data.RotX, data.RotY, data.RotZ);
        if (transformSpace == GlobalLocal.Local)
        {
            Transform.LocalPosition = position;
            Transform.LocalAngles = angles;
        }
        else if (Character is { } character)
        {
            // A sprite character faces a direction without its transform being rotated.
            character.Teleport(position);
            character.SetRotation(Maths.Rotation(angles));
        }
        else
        {
            Transform.Position = position;
            Transform.Angles = angles;
        }
        Transform.LocalScale = new Vector3(data.ScaleX, data.ScaleY, data.ScaleZ);
    }

    /// <summary>False unless the parent is the hand bone of a character that can be found again.</summary>
    private static bool SaveHolder(TransformData data, Transform parent)
    {
        Char? holder = parent.Parent?.GameObject.Get<Char>(Scope.Parents);
        if (holder == null || (parent != holder.leftHandBone && parent != holder.rightHandBone))
            return false;

        if (holder is Player player)
        {
            bool isInactive = KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow && !player.IsActivePlayer();
            data.parentIsPlayer = true;
            data.parentPlayerID = isInactive ? player.ID : -1;
        }
        else
        {
            data.parentID = Serializer.GetConstantID(holder.GameObject, reportMissing: false);
            data.parentIsNPC = data.parentID != 0;
        }
        data.heldHand = parent == holder.leftHandBone ? Hand.Left : Hand.Right;
        return data.parentIsPlayer || data.parentIsNPC;
    }

    private void SaveParent(TransformData data, Transform parent)
    {
        if (parent.GameObject.Get<ConstantID>() is { } parentID)
            data.parentID = parentID.constantID;
        else
            TLWDebug.LogWarning($"Could not save {Name}'s parent since it has no Constant ID", this);
    }

    private void LoadParent(TransformData data)
    {
        if (data.parentIsPlayer)
        {
            Player? holder =
                data.parentPlayerID >= 0
                    ? KickStarter.settingsManager.GetPlayerPrefab(data.parentPlayerID)?.GetSceneInstance()
                    : KickStarter.player;
            holder?.ResumeHolding(GameObject, data.heldHand);
        }
        else if (data.parentID != 0)
        {
            GameObject? parent = GetComponent(data.parentID)?.GameObject;
            if (data.parentIsNPC && parent?.Get<NPC>() is { IsPlayer: false } holder)
                holder.ResumeHolding(GameObject, data.heldHand);
            else if (parent != null)
                MoveUnder(parent.Transform);
        }
        else if (saveParent)
        {
            Transform.SetParent(null);
        }
    }

    private void MoveUnder(Transform parent)
    {
        // Since the game was saved, the parent has come to hang below this object.
        if (parent.IsUnder(Transform))
            parent.SetParent(Transform.Parent);
        Transform.SetParent(parent);
    }
}
