/*
 * Saves the NPC's hotspot state and world transform, and leaves the remaining fields to the NPC's
 * own SaveData and LoadData. On load the character is scaled, teleported and turned before it
 * reads the rest of the record.
 */
namespace TLW;

/// <summary>Saves an NPC's transform, appearance, path, follow target and head turning, and whether its own hotspot is on.</summary>
public class RememberNPC : Remember
{
    /// <summary>The start state of the NPC's own hotspot.</summary>
    public TLW_OnOff startState;

    private NPC? NPC => GameObject.Get<NPC>();

    private Hotspot? OwnHotspot => GameObject.Get<Hotspot>();

    public override string SaveData()
    {
        if (NPC is not { } npc)
            return "";

        NPCData data = new() { isOn = OwnHotspot?.IsOn() == true };
        Transform.Position.Split(out data.LocX, out data.LocY, out data.LocZ);
        Transform.Angles.Split(out data.RotX, out data.RotY, out data.RotZ);
        Transform.LocalScale.Split(out data.ScaleX, out data.ScaleY, out data.ScaleZ);
        return Write(npc.SaveData(data));
    }

    public override void LoadData(string stringData)
    {
        if (NPC is not { } npc || Read<NPCData>(stringData) is not { } data)
            return;

        SwitchHotspot(data.isOn);
        Transform.LocalScale = new Vector3(data.ScaleX, data.ScaleY, data.ScaleZ);
        npc.Teleport(new Vector3(data.LocX, data.LocY, data.LocZ));
        // Goes through the character, not the Transform, because a sprite character can face a
        // direction without its transform being rotated.
        npc.SetRotation(Maths.Rotation(new Vector3(data.RotX, data.RotY, data.RotZ)));
        npc.LoadData(data);
    }

    protected override void OnInitialiseScene() => SwitchHotspot(startState == TLW_OnOff.On);

    private void SwitchHotspot(bool isOn)
    {
        // A RememberHotspot on the same object restores the hotspot from its own record, so this
        // component must not switch it too.
        if (GameObject.Get<RememberHotspot>() != null)
            return;

        if (isOn)
            OwnHotspot?.TurnOn();
        else
            OwnHotspot?.TurnOff();
    }
}
