/*
 * Plays quick time events with a simulated gamepad. Some tests run an ActionQTE in an action list
 * through Start and read the note of the branch it took; others start the event on PlayerQTE and
 * read its state and progress. Hold presses a control for a stretch of game time and lets go.
 */
namespace TLW.Tests;

public class QuickTimeEventTests : ActionListTest
{
    private static PlayerQTE QTE => KickStarter.playerQTE;

    /// <summary>
    /// When the wrong button is tolerated, nothing is noted until the time limit of 1 s passes and
    /// the event is lost. An event already decided must add no second note.
    /// </summary>
    [Theory]
    [InlineData("buttonSouth", true, "won")]
    [InlineData("buttonWest", true, "lost")]
    [InlineData("buttonWest", false, "")]
    public void A_single_press_must_be_the_right_button(string pressed, bool wrongKeyFails, string result)
    {
        Start(ActionQTE.CreateNew_SingleKeypress("InteractionA", 1, wrongKeyFails));
        Hold(0.1f, pressed);
        Assert.Equal(result, TakeNotes());
        Run.Seconds(1);
        Assert.Equal(result.Length == 0 ? "lost" : "", TakeNotes());
    }

    /// <summary>
    /// The key is held for 0.6 s, released for 0.3 s and held for 0.5 s, with 1 s needed. Reset
    /// counts only the last 0.5, Cooldown gives 0.6 - 0.3 + 0.5 = 0.8, and Preserve reaches 1.1 and
    /// wins. Fail loses at the release.
    /// </summary>
    [Theory]
    [InlineData(QTEHoldReleaseBehaviour.Reset, QTEState.Running, 0.5f)]
    [InlineData(QTEHoldReleaseBehaviour.Cooldown, QTEState.Running, 0.8f)]
    [InlineData(QTEHoldReleaseBehaviour.Preserve, QTEState.Win, 1)]
    [InlineData(QTEHoldReleaseBehaviour.Fail, QTEState.Lose, 1)]
    public void Releasing_a_held_key_costs_what_the_event_says(QTEHoldReleaseBehaviour behaviour, QTEState state, float progress)
    {
        QTE.StartHoldKeyQTE("InteractionA", -1, 1, behaviour);
        Hold(0.6f);
        Run.Seconds(0.3f);
        Hold(0.5f);
        Assert.Equal(state, QTE.GetState());
        Assert.Equal(progress, QTE.GetProgress(), 0.05f);
    }

    [Fact]
    public void A_hold_longer_than_the_time_limit_is_won_by_holding_throughout()
    {
        QTE.StartHoldKeyQTE("InteractionA", 1, 5, QTEHoldReleaseBehaviour.Reset);
        Hold(1.1f);
        Assert.Equal(QTEState.Win, QTE.GetState());
    }

    /// <summary>
    /// Six short presses take about 0.9 s with the short pause. With the long one they take about
    /// 9.3 s, beyond the limit of 8 s, and each press has decayed before the next.
    /// </summary>
    [Theory]
    [InlineData(0.1f, "won")]
    [InlineData(1.5f, "lost")]
    public void Mashed_presses_decay(float pause, string result)
    {
        Start(ActionQTE.CreateNew_ButtonMash("InteractionA", 8, 5, cooldownTime: 1));
        for (int i = 0; i < 6; i++)
        {
            Hold(0.05f);
            Run.Seconds(pause);
        }
        Assert.Equal(result, TakeNotes());
    }

    /// <summary>
    /// Angles grow anticlockwise, so negative degrees are clockwise. A turn of 350 degrees is not
    /// yet a full round, 380 is, and 70 degrees the wrong way already loses.
    /// </summary>
    [Theory]
    [InlineData(true, -350, QTEState.Running)]
    [InlineData(true, -380, QTEState.Win)]
    [InlineData(false, 380, QTEState.Win)]
    [InlineData(true, 70, QTEState.Lose)]
    public void A_stick_must_go_round_in_the_asked_direction(bool isClockwise, int degrees, QTEState state)
    {
        QTE.StartThumbstickRotationQTE("Horizontal", "Vertical", 5, 1, isClockwise, null, true);
        for (int angle = 0; Math.Abs(angle) <= Math.Abs(degrees); angle += 10 * Math.Sign(degrees))
        {
            Input.Gamepad.Set("leftStick/x", MathF.Cos(float.DegreesToRadians(angle)));
            Input.Gamepad.Set("leftStick/y", MathF.Sin(float.DegreesToRadians(angle)));
            Frames(1);
        }
        Assert.Equal(state, QTE.GetState());
    }

    [Fact]
    public void An_unlimited_event_waits_and_one_that_cannot_start_does_not_inherit_its_win()
    {
        ActionQTE unlimited = ActionQTE.CreateNew_SingleAxis("Horizontal", 0, -0.5f);
        unlimited.runIndefinitely = true;
        Start(unlimited);
        Run.Seconds(3);
        Hold(0.1f, "leftStick/x", -1);
        Assert.Equal("won", TakeNotes());

        // PlayerQTE has just won, so a start that fails must take the losing output and not report
        // the earlier win.
        Start(ActionQTE.CreateNew_SingleKeypress("", 1));
        Frames(2);
        Assert.Equal("lost", TakeNotes());
    }

    /// <summary>
    /// The action's two outputs lead to list indices 1 and 2. The "won" note has its own ending, or
    /// the list would run on into "lost".
    /// </summary>
    private static void Start(ActionQTE action) =>
        NewList(To(action, 1, 2), new ActionNote("won") { endings = [new ActionEnd(true)] }, new ActionNote("lost")).Interact();

    /// <summary>
    /// No frame is stepped after the release, so the game sees it in the next frame the caller
    /// steps.
    /// </summary>
    private void Hold(float seconds, string control = "buttonSouth", float value = 1)
    {
        Input.Gamepad.Set(control, value);
        Run.Seconds(seconds);
        Input.Gamepad.Set(control, 0);
    }
}
