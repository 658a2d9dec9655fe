namespace Ferrow;

/// <summary>The ear: sources with a place are heard from here, by the first listener that is on.</summary>
public class AudioListener : Component
{
    internal override void EngineEnable() => GameRun.Current.Sound.Listeners.Join(this);

    internal override void EngineDisable() => GameRun.Current.Sound.Listeners.Leave(this);
}
