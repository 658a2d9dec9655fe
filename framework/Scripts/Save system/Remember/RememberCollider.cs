namespace TLW;

/// <summary>Saves whether the object's collider is enabled. Not built yet: a 3D collider, which takes precedence.</summary>
public class RememberCollider : Remember
{
    public TLW_OnOff startState;

    private Collider2D? Collider => GameObject.Get<Collider2D>();

    public override string SaveData() => Write(new ColliderData { isOn = Collider?.Enabled == true });

    public override void LoadData(string stringData)
    {
        if (Read<ColliderData>(stringData) is { } data)
            Collider?.Enabled = data.isOn;
    }

    protected override void OnInitialiseScene() => Collider?.Enabled = startState == TLW_OnOff.On;
}
