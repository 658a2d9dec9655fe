using System.Collections;

namespace Veskar;

/// <summary>The game's menu. While it is open, the harbour holds its breath.</summary>
public class PauseMenu : Component
{
    public GameObject? page;
    public GameObject? firstButton; // for those who steer, and have no pointer

    private static StateHandler State => KickStarter.stateHandler;

    public override void OnUpdate()
    {
        if (Input.WasPressed("Menu") && !KickStarter.sceneChanger.IsLoading()) Toggle();
    }

    public void Toggle() => StartRoutine(ToggleNextFrame());

    /// <summary>The click that closes the menu must not send anybody walking as well.</summary>
    private IEnumerator ToggleNextFrame()
    {
        yield return null;
        bool opens = !State.EnforcePauseMode;
        State.EnforcePauseMode = opens;
        page!.IsActive = opens;
        if (EventSystem.Current is not { } events) yield break;
        bool isSteered = KickStarter.settingsManager.movementMethod == MovementMethod.Direct;
        events.Selected = opens && isSteered ? firstButton : null;
    }
}
