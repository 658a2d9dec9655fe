/*
 * Keeps the enabled flag of the object's collider, and sets it from startState when the scene is
 * initialised. A missing collider is saved as off and ignored on load.
 */
namespace TLW;

/// <summary>Saves whether the object's collider is enabled.</summary>
public class RememberCollider : Remember
{
    public TLW_OnOff startState;

    private Component? Collider => GameObject.GetCollider();

    public override string SaveData() => Write(new ColliderData { isOn = Collider?.Enabled == true });

    public override void LoadData(string stringData)
    {
        if (Read<ColliderData>(stringData) is { } data)
            Collider?.Enabled = data.isOn;
    }

    protected override void OnInitialiseScene() => Collider?.Enabled = startState == TLW_OnOff.On;
}
