/*
 * Raises InGameMenuEnabled through StateCommand and touches no menu itself, so the effect depends
 * on the listeners of StateChanged; without one, nothing happens.
 */
namespace Corvel;

/// <summary><c>$inGameMenu(show|hide)</c> shows or hides the in-game bar.</summary>
public sealed class InGameMenuCommand : InkCommand
{
    private bool _isShow;

    protected override void BindInk() => _isShow = NextShowHide();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        StateCommand.RaiseGameState(KnownGameState.InGameMenuEnabled, _isShow);
        return defaultPauseTime;
    }
}
