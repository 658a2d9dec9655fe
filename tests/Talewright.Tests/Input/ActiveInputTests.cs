/*
 * Checks when an ActiveInput runs its action list and how saved on/off states are applied. Add
 * registers inputs with the settings manager, the tests then step frames with a key or stick held,
 * and TakeNotes tells whether the list ran. TakeNotes also clears the notes, so each assertion
 * covers only what ran since the one before.
 */
namespace TLW.Tests;

public class ActiveInputTests : ActionListTest
{
    /// <summary>
    /// The sign of the threshold sets the direction: at -0.5 a value of -0.6 counts, while 0.6 does
    /// not.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.6f, "given")]
    [InlineData(0.5f, 0.4f, "")]
    [InlineData(-0.5f, -0.6f, "given")]
    [InlineData(-0.5f, 0.6f, "")]
    public void An_axis_counts_beyond_its_threshold(float threshold, float value, string noted)
    {
        Add(
            new ActiveInput(1)
            {
                inputName = "Horizontal",
                inputType = SimulateInputType.Axis,
                axisThreshold = threshold,
            }
        );
        Input.Gamepad.Set("leftStick/x", value);
        Frames(1);
        Assert.Equal(noted, TakeNotes());
    }

    [Fact]
    public void An_input_runs_its_list_only_in_the_game_states_it_is_meant_for()
    {
        ActiveInput input = Add(new ActiveInput(1) { inputName = "Run", gameState = GameState.Cutscene });
        ActiveInput.Upgrade();
        Run.Press(Key.LeftShift);
        Assert.Equal("", TakeNotes());

        // Press releases the key without stepping a frame, so the game needs these frames to see
        // it up before the next press.
        Frames(2);
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Run.Press(Key.LeftShift);
        Assert.Equal("given", TakeNotes());

        Frames(2);
        // Cutscene mode is still on here, so only IsEnabled can stop the list.
        input.IsEnabled = false;
        Run.Press(Key.LeftShift);
        Assert.Equal("", TakeNotes());
    }

    [Fact]
    public void Saved_states_reach_the_inputs_they_name_and_damaged_entries_are_skipped()
    {
        foreach (int id in (int[])[3, 0, 7])
            Add(new ActiveInput(id) { inputName = "Run", enabledOnStart = id != 3 });
        // Turns 3 on and 7 off; 0 is not named and stays on. The result keeps the order of
        // registration.
        ActiveInput.LoadSaveData("3:1|junk|7:0");
        Assert.Equal("3:1|0:1|7:0", ActiveInput.CreateSaveData(KickStarter.settingsManager.activeInputs));
    }

    private static ActiveInput Add(ActiveInput input)
    {
        input.actionListAsset = NewAsset(new ActionNote("given"));
        input.actionListAsset.actionListType = ActionListType.RunInBackground;
        // Comes after the initialiser, because it applies enabledOnStart.
        input.SetDefaultState();
        KickStarter.settingsManager.activeInputs.Add(input);
        return input;
    }
}
