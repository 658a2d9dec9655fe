namespace TLW;

/// <summary>
/// Saves a <see cref="Moveable"/>'s transform and whether it can be clicked. A move under way is saved as finished.
/// Not built yet: a draggable's on state, its track, track value and revolutions, and letting go of it on loading.
/// </summary>
public class RememberMoveable : Remember
{
    public TLW_OnOff startState;
    public Space saveTransformInSpace;

    private Moveable? Moveable => GameObject.Get<Moveable>();

    private bool IsLocal => saveTransformInSpace == Space.LocalSpace;

    public override string SaveData()
    {
        if (Moveable is not { } moveable)
            return "";

        MoveableData data = new() { isOn = GameObject.Layer == Layers.Find(KickStarter.settingsManager.hotspotLayer) };
        (IsLocal ? Transform.LocalPosition : Transform.Position).Split(out data.LocX, out data.LocY, out data.LocZ);
        (IsLocal ? Transform.LocalAngles : Transform.Angles).Split(out data.RotX, out data.RotY, out data.RotZ);
        Transform.LocalScale.Split(out data.ScaleX, out data.ScaleY, out data.ScaleZ);
        return Write(moveable.SaveData(data));
    }

    public override void LoadData(string stringData)
    {
        if (Moveable is not { } moveable || Read<MoveableData>(stringData) is not { } data)
            return;

        SetInteractive(data.isOn);
        if (GameObject.Get<Player>() == null && GameObject.Get<RememberNPC>() == null)
            Place(new Vector3(data.LocX, data.LocY, data.LocZ), new Vector3(data.RotX, data.RotY, data.RotZ));
        Transform.LocalScale = new Vector3(data.ScaleX, data.ScaleY, data.ScaleZ);
        moveable.LoadData(data);
    }

    protected override void OnInitialiseScene()
    {
        if (Moveable != null)
            SetInteractive(startState == TLW_OnOff.On);
    }

    private void SetInteractive(bool isOn) =>
        GameObject.MoveToLayer(isOn ? KickStarter.settingsManager.hotspotLayer : KickStarter.settingsManager.deactivatedLayer);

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

public enum Space
{
    WorldSpace,
    LocalSpace,
}
