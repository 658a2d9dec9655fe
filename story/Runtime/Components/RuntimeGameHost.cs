namespace Corvel;

/// <summary>Forwards the engine's life cycle to the platform host, once one has been resolved.</summary>
public sealed class RuntimeGameHost : Component
{
    public override void OnEnable() => SettingsResolver.GameHost?.OnComponentEnable();

    public override void OnUpdate() => SettingsResolver.GameHost?.OnComponentUpdate();

    public override void OnDestroy() => SettingsResolver.GameHost?.OnComponentDestroy();
}
