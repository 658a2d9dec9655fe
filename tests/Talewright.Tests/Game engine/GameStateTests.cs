/*
 * Checks how the game state is decided, and when its changes are announced. The state is worked
 * out from conditions such as enforced modes and an open conversation, so asking for it gives the
 * current answer at once. The enter and exit events follow only as frames run. Tests therefore
 * change a condition, let some frames pass and compare the events with the state.
 */
namespace TLW.Tests;

public class GameStateTests
{
    [Fact]
    public void A_pause_stops_time_and_sound_until_the_game_goes_on_at_its_own_speed()
    {
        using var run = TestRun.Open("Yard");
        // A speed other than 1 shows that leaving the pause restores the game's own speed and not
        // merely the normal one.
        KickStarter.playerInput.SetTimeScale(0.5f);
        List<string> announced = [];
        EventManager.OnExitGameState += state => announced.Add($"-{state}");
        EventManager.OnEnterGameState += state => announced.Add($"+{state}");

        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Frames(2);
        Assert.True(Audio.IsPaused);
        Assert.Equal(0, Time.Scale);

        KickStarter.stateHandler.EnforcePauseMode = false;
        // Both changes are made between two frames, so the state goes straight from paused to
        // cutscene and normal is not announced in between.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        run.Frames(2);
        Assert.False(Audio.IsPaused);
        Assert.Equal(0.5f, Time.Scale);
        Assert.Equal(["-Normal", "+Paused", "-Paused", "+Cutscene"], announced);
    }

    [Fact]
    public void A_state_that_comes_and_goes_within_a_frame_is_not_announced()
    {
        using var run = TestRun.Open("Yard");
        int announced = 0;
        EventManager.OnEnterGameState += _ => announced++;
        UpdateCounter counter = new GameObject("UpdateCounter").Add<UpdateCounter>();
        // Runs inside a frame: the pause is visible as soon as it is set, but it is gone again
        // before the change would be announced.
        counter.Updating = () =>
        {
            KickStarter.stateHandler.EnforcePauseMode = true;
            Assert.True(KickStarter.stateHandler.IsPaused());
            KickStarter.stateHandler.EnforcePauseMode = false;
        };
        run.Frames(3);
        Assert.Equal(0, announced);
    }

    [Fact]
    public void A_listener_that_throws_is_notified_of_a_change_once()
    {
        using var run = TestRun.Open("Yard");
        // Without this the listener's exception would end the run before later frames could notify
        // it again.
        run.GoesOnAfterExceptions = true;
        int announced = 0;
        EventManager.OnEnterGameState += _ =>
        {
            announced++;
            throw new InvalidOperationException("No time");
        };
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        // The cutscene stays in force for all five frames, so a change not marked as announced
        // because of the exception would be counted again.
        run.Frames(5);
        Assert.Equal(1, announced);
    }

    [Fact]
    public void The_first_condition_that_holds_decides_the_state()
    {
        using var run = TestRun.Open("Yard");
        StateHandler state = KickStarter.stateHandler;
        // The conditions are added from the weakest to the strongest and none is taken back, so
        // each new state shows that it outranks those before it: conversation, then cutscene, then
        // pause.
        KickStarter.playerInput.activeConversation = new GameObject("Talk").Add<Conversation>();
        Assert.Equal(GameState.DialogOptions, state.gameState);
        Assert.False(state.IsInGameplay());
        // Changes only what counts as gameplay; the conversation remains active.
        KickStarter.settingsManager.allowGameplayDuringConversations = true;
        Assert.True(state.IsInGameplay());

        KickStarter.playerInteraction.inPreInteractionCutscene = true;
        Assert.Equal(GameState.Cutscene, state.gameState);
        state.EnforcePauseMode = true;
        Assert.Equal(GameState.Paused, state.gameState);

        // The enforced pause is still set, but switching the framework off overrides it.
        state.SetTLWState(false);
        Assert.False(state.IsPaused());
    }
}
