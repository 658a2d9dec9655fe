using System.Collections;

namespace Veskar;

/// <summary>The game's menu: a board that swings down into the picture. While it hangs there, the harbour holds its breath.</summary>
public class PauseMenu : Component
{
    private const float OpeningTime = 0.3f;
    private const float Drop = 60;

    public GameObject? knob; // opens it with the pointer
    public GameObject? page;
    public RectTransform? board;
    public GameObject? firstButton; // for those who steer, and have no pointer

    private float _openness;

    private static StateHandler State => KickStarter.stateHandler;

    public override void OnUpdate()
    {
        if (Input.WasPressed("Menu") && !KickStarter.sceneChanger.IsLoading())
            Toggle();
        if (!page!.IsActive)
            return;
        if (_openness < 1)
            Open(_openness + Time.RealDelta / OpeningTime);
        KeepSelection();
    }

    public void Toggle() => StartRoutine(ToggleNextFrame());

    /// <summary>For what can only happen while the game goes on.</summary>
    public void CloseAndRun(ActionListAsset list) => StartRoutine(RunAfterwards(list));

    /// <summary>The click that closes the menu must not send anybody walking as well.</summary>
    private IEnumerator ToggleNextFrame()
    {
        yield return null;
        bool opens = !State.EnforcePauseMode;
        State.EnforcePauseMode = opens;
        page!.IsActive = opens;
        knob!.IsActive = !opens;
        if (opens)
            Open(0);
    }

    private IEnumerator RunAfterwards(ActionListAsset list)
    {
        yield return ToggleNextFrame();
        list.Interact();
    }

    /// <summary>Keys and sticks need something to begin with, and a pointer needs nothing.</summary>
    private void KeepSelection()
    {
        if (EventSystem.Current is not { } events)
            return;
        if (KickStarter.settingsManager.movementMethod != MovementMethod.Direct)
            events.Selected = null;
        else if (events.Selected == null)
            events.Selected = firstButton;
    }

    /// <summary>Shows it fading in and sinking to its place, ever more slowly.</summary>
    private void Open(float openness)
    {
        _openness = Math.Min(openness, 1);
        float left = (1 - _openness) * (1 - _openness);
        page!.Get<CanvasGroup>()!.Alpha = 1 - left;
        board!.Offset = new Vector2(0, Drop * left);
    }
}
