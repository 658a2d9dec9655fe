using System.Collections;

namespace TLW;

/// <summary>What the player may do right now. It is never stored, only worked out; what is stored is what was last announced.</summary>
public partial class StateHandler
{
    private GameState _announcedState;

    /// <summary>Blocks the game without an action list. Every scene begins without it.</summary>
    public bool EnforceCutsceneMode { get; set; }

    /// <summary>Pauses the game without a menu. It outlives scenes.</summary>
    public bool EnforcePauseMode { get; set; }

    /// <summary>The first reason that holds decides.</summary>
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
    private void AnnounceGameState()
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

    /// <summary>The very first frame must pass: what starts in it would else never show.</summary>
    private static IEnumerator StopTimeNextFrame()
    {
        yield return null;
        StopTime();
    }
}
