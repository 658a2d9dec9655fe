/*
 * Binds ActionSoundtrack to the music engine; the base class holds the rest of the behaviour.
 */
namespace TLW;

/// <summary>Controls the music.</summary>
public class ActionMusic : ActionSoundtrack<ActionMusic>
{
    public override string Title => "Play music";
    public override string Description => "Plays, queues, stops or resumes music.";

    protected override Soundtrack GetSoundtrack() => KickStarter.stateHandler.GetMusicEngine();
}
