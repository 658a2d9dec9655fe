namespace Corvel;

/// <summary><c>$state(name, on|off)</c> announces a game state to the components that listen for it.</summary>
public sealed class StateCommand : InkCommand
{
    private string _state = "";
    private bool _isActive;

    static StateCommand() => GameRun.RegisterReset(static () => StateChanged = null);

    /// <summary>A state's name and whether it is now active. Listeners ignore the names that they do not know.</summary>
    public static event Action<string, bool>? StateChanged;

    public static void RaiseGameState(string state, bool isActive) => StateChanged?.Invoke(state, isActive);

    public static void RaiseGameState(KnownGameState state, bool isActive) => RaiseGameState(state.ToString(), isActive);

    protected override void BindInk()
    {
        _state = NextString();
        _isActive = NextOnOff();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RaiseGameState(_state, _isActive);
        return defaultPauseTime;
    }
}
