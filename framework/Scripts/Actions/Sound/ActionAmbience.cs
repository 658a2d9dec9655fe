/*
 * Binds ActionSoundtrack to the ambience engine; the base class does the playing, queueing,
 * waiting and skipping.
 */
namespace TLW;

/// <summary>Controls the ambience.</summary>
public class ActionAmbience : ActionSoundtrack<ActionAmbience>
{
    public override string Title => "Play ambience";
    public override string Description => "Plays, queues, stops or resumes ambience.";

    protected override Soundtrack GetSoundtrack() => KickStarter.stateHandler.GetAmbienceEngine();
}
