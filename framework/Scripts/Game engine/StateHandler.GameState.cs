using System.Collections;

namespace TLW;

/// <summary>The game state. It is always computed; only the last announced value is stored.</summary>
public partial class StateHandler
{
    private GameState _announcedState;

    /// <summary>Blocks gameplay without an action list. Cleared at the start of every scene.</summary>
    public bool EnforceCutsceneMode { get; set; }

    /// <summary>Pauses the game without a menu. It persists across scenes.</summary>
    public bool EnforcePauseMode { get; set; }

    /// <summary>The first condition that holds decides the state.</summary>
    public GameState gameState
    {
        get
        {
            if (EnforcePauseMode)
                return GameState.Paused;
            if (KickStarter.playerMenus.ArePauseMenusOn())
            {
                return KickStarter.actionListManager.IsGameplayBlockedAndUnfrozen() ? GameState.Cutscene : GameState.Paused;
            }
            if (
                EnforceCutsceneMode
                || KickStarter.mainCamera is { } mainCamera && mainCamera.IsShowingForcedOverlay()
                || KickStarter.playerInteraction.inPreInteractionCutscene
                || KickStarter.actionListManager.IsGameplayBlocked()
            )
                return GameState.Cutscene;
            return KickStarter.playerInput.IsInConversation(true) ? GameState.DialogOptions : GameState.Normal;
        }
    }

    public bool IsInGameplay()
    {
        if (!IsTLWEnabled())
            return false;
        return gameState switch
        {
            GameState.Normal => true,
            GameState.DialogOptions => KickStarter.settingsManager.allowGameplayDuringConversations,
            _ => false,
        };
    }

    public bool IsPaused() => IsTLWEnabled() && gameState == GameState.Paused;

    public bool IsInCutscene() => IsTLWEnabled() && gameState == GameState.Cutscene;

    public void OnInitialiseScene()
    {
        AnnounceGameState();
        EnforceCutsceneMode = false;
    }

    /// <summary>Once a frame: a state that is entered and left within a frame is not announced.</summary>
    internal void AnnounceGameState()
    {
        GameState state = gameState;
        if (state == _announcedState)
            return;
        EventManager.Call_OnChangeGameState(_announcedState, state);
        _announcedState = state;
    }

    private void OnEnterGameState(GameState state)
    {
        StopRoutines();
        if (state == GameState.Paused)
        {
            if (Time.Now > 0)
                StopTime();
            else
                StartRoutine(StopTimeNextFrame());
        }
        else if (Time.Scale <= 0)
        {
            Audio.IsPaused = false;
            Time.Scale = KickStarter.playerInput.timeScale;
        }
    }

    private static void StopTime()
    {
        Audio.IsPaused = true;
        Time.Scale = 0;
    }

    /// <summary>Time must run for the very first frame, or what starts in it would never be shown.</summary>
    private static IEnumerator StopTimeNextFrame()
    {
        yield return null;
        StopTime();
    }
}
