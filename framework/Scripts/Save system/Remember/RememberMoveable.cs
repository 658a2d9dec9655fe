/*
 * Saves and restores an object that can be moved or dragged. The component handles the clickable
 * state, transform and track itself, then lets the Moveable complete the record on saving and read
 * it last on loading. Objects derived from DragBase are switched through TurnOn and TurnOff,
 * others by their layer.
 */
namespace TLW;

/// <summary>
/// Saves a <see cref="Moveable"/>'s transform, whether it can be clicked, and a draggable's place on its track. A move under
/// way is saved as finished.
/// </summary>
public class RememberMoveable : Remember
{
    public TLW_OnOff startState;
    /// <summary>
    /// Positions and angles are written and read in this space, so changing it makes older saves
    /// place the object wrongly. Scale is local in both cases.
    /// </summary>
    public Space saveTransformInSpace;

    private Moveable? Moveable => GameObject.Get<Moveable>();

    private bool IsLocal => saveTransformInSpace == Space.LocalSpace;

    public override string SaveData()
    {
        if (Moveable is not { } moveable)
            return "";

        // Objects other than DragBase have no on state of their own, so their layer stands for it,
        // matching SetInteractive.
        MoveableData data = new() { isOn = (moveable as DragBase)?.IsOn() ?? GameObject.Layer == HotspotLayers.Active };
        if (moveable is Moveable_Drag draggable)
        {
            data.trackID = Serializer.GetConstantID(draggable.ActiveTrack?.GameObject, reportMissing: false);
            data.trackValue = draggable.trackValue;
            data.revolutions = draggable.revolutions;
            data.isAutoMoving = draggable.IsAutoMoving();
        }
        (IsLocal ? Transform.LocalPosition : Transform.Position).Split(out data.LocX, out data.LocY, out data.LocZ);
        (IsLocal ? Transform.LocalAngles : Transform.Angles).Split(out data.RotX, out data.RotY, out data.RotZ);
        Transform.LocalScale.Split(out data.ScaleX, out data.ScaleY, out data.ScaleZ);
        // Called after the transform is filled in, so that the Moveable can replace those values
        // with the end of a running move.
        return Write(moveable.SaveData(data));
    }

    public override void LoadData(string stringData)
    {
        if (Moveable is not { } moveable || Read<MoveableData>(stringData) is not { } data)
            return;

        SetInteractive(data.isOn);
        // A player or an NPC with a RememberNPC is not placed here; RememberNPC teleports its
        // character itself. The scale below is still applied.
        if (GameObject.Get<Player>() == null && GameObject.Get<RememberNPC>() == null)
            Place(new Vector3(data.LocX, data.LocY, data.LocZ), new Vector3(data.RotX, data.RotY, data.RotZ));
        Transform.LocalScale = new Vector3(data.ScaleX, data.ScaleY, data.ScaleZ);
        // A held object is released before it is put back on its track, without running its
        // interactions.
        if (moveable is DragBase { IsHeld: true } held)
            held.LetGo(ignoreInteractions: true);
        if (moveable is Moveable_Drag { dragMode: DragMode.LockToTrack } draggable)
            RestoreTrack(draggable, data);
        // Velocities are not saved, and those of the game that was being played must not carry over.
        moveable.Rigidbody?.Halt();
        moveable.LoadData(data);
    }

    protected override void OnInitialiseScene()
    {
        if (Moveable != null)
            SetInteractive(startState == TLW_OnOff.On);
    }

    private static void RestoreTrack(Moveable_Drag draggable, MoveableData data)
    {
        // If the saved ID finds no track, the one the draggable is on now is used; with neither,
        // nothing is restored.
        if ((ConstantID.GetComponent<DragTrack>(data.trackID) ?? draggable.ActiveTrack) is { } track)
            draggable.RestoreOnTrack(track, data.trackValue, data.revolutions, data.isAutoMoving);
    }

    private void SetInteractive(bool isOn)
    {
        if (Moveable is not DragBase draggable)
            GameObject.MoveToLayer(
                isOn ? KickStarter.settingsManager.hotspotLayer : KickStarter.settingsManager.deactivatedLayer
            );
        else if (isOn)
            draggable.TurnOn();
        else
            draggable.TurnOff();
    }

    private void Place(Vector3 position, Vector3 angles)
    {
        if (IsLocal)
        {
            Transform.LocalPosition = position;
            Transform.LocalAngles = angles;
        }
        else
        {
            Transform.Position = position;
            Transform.Angles = angles;
        }
    }
}

/// <summary>
/// WorldSpace is the first member, so it is what an unset field holds.
/// </summary>
public enum Space
{
    WorldSpace,
    LocalSpace,
}
