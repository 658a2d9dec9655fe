namespace Corvel;

/// <summary><c>$_newGame(seed, language)</c> gives the story the random seed of the recorded game.</summary>
public sealed class AutomateStartNewGame : AutomationCommand
{
    public const string CommandName = "_newGame";

    private int _seed;

    protected override void BindInk()
    {
        _seed = NextInt();
        NextInt();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeAutomation.RecordStartNewGame(_seed, CurrentPlayer.Name, SettingsResolver.CurrentSceneName);
        RuntimeInk.InvokeSeedRandom(_seed);
        return defaultPauseTime;
    }
}
