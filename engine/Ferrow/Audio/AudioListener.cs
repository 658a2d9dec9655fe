namespace Ferrow;

/// <summary>The position from which spatial sounds are heard. The first enabled listener is used.</summary>
public class AudioListener : Component
{
    internal override void EngineEnable() => GameRun.Current.Sound.Listeners.Join(this);

    internal override void EngineDisable() => GameRun.Current.Sound.Listeners.Leave(this);
}
