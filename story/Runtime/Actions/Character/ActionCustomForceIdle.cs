namespace Corvel;

/// <summary>Returns a character to its idle animation at once, as after a timeline.</summary>
public class ActionCustomForceIdle : Action
{
    public Char? character;
    public bool skipNextMixDuration;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Force idle (Pellwick)";
    public override string Description => "Forces a character to play the idle annimation.";

    public override float Run()
    {
        if (isRunning)
            return defaultPauseTime;
        ForceIdleCommand.ForceIdle(character, skipNextMixDuration);
        return 0;
    }
}
