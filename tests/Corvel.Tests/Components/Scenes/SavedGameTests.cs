/*
 * Saves the small game of PlayTest at various moments, loads it again and checks what comes back
 * and what must not. LoadFrom returns when the loaded game has come to rest. Walks that should be
 * under way during a save or load are therefore started with RunUseInteraction, since UseIcon
 * would wait for their end.
 */
namespace Corvel.Tests;

public sealed class SavedGameTests : PlayTest
{
    /// <summary>
    /// Lies above the autosave slots 1 to 3.
    /// </summary>
    private const int FirstSlot = 10;

    [Fact]
    public void A_game_saved_between_any_two_sections_goes_on_identically_after_loading()
    {
        KickStarter.settingsManager.maxSaves = Steps.Length;
        for (int step = 0; step < Steps.Length; step++)
        {
            // Slot 10 + n holds the game before step n, so the twelve steps fill slots 10 to 21.
            Run.Save(FirstSlot + step);
            Steps[step]();
        }
        string[] outcome = Outcome();
        string[] recorded = RecordedCommands();

        for (int step = 0; step < Steps.Length; step++)
        {
            LoadFrom(FirstSlot + step);
            // Plays the rest of the game: slot 13 goes on with Steps[3..]. The outcome includes
            // all notes and commands since the start, so those from before the save must come back
            // with it.
            Array.ForEach(Steps[step..], play => play());
            Assert.Equal(outcome, Outcome());
            Assert.Equal(recorded, RecordedCommands());
        }
    }

    [Fact]
    public void The_end_of_the_opening_fills_the_autosave_slots_instead_of_autosaving()
    {
        SettingsResolver.Settings.SaveSettings.IsAutoSaveEnabled = true;
        List<int> saved = [];
        EventManager.OnFinishSaving += file => saved.Add(file!.saveID);
        Run.Play("$autosave()", "$firstGameplayStarted()");
        Run.Until(() => saved.Count >= 3, atMostSeconds: 30);
        // Gives a fourth save time to show itself, had the requested autosave been made as well.
        Run.Seconds(1);
        Assert.Equal([1, 2, 3], saved);
        Assert.False(RuntimeGameState.IsAutoSavePending);
    }

    [Fact]
    public void A_walk_that_was_under_way_is_not_resumed()
    {
        Spot("Gate").RunUseInteraction(Exit);
        // Saves with the player between the start and the Gate. If the walk went on after loading,
        // the three seconds below would bring both a note and a different position.
        Run.Seconds(0.5f);
        float x = Run.Player.Transform.Position.X;
        Run.Save(FirstSlot);
        LoadFrom(FirstSlot);
        Run.Seconds(3);
        Assert.Equal(["_onGameLoaded"], Run.Notes);
        Assert.Equal(x, Run.Player.Transform.Position.X, tolerance: 0.5f);
    }

    [Fact]
    public void A_hotspot_reached_while_a_game_is_being_loaded_does_not_act_in_that_game()
    {
        Run.Save(FirstSlot);
        UseIcon("Gate", Exit);
        // The player is now in the Cellar and on the way to the Stairs when the load begins.
        Spot("Stairs").RunUseInteraction(Exit);
        Run.Frames(10);
        LoadFrom(FirstSlot);
        Assert.Equal(["_onGameLoaded"], Run.Notes);
    }

    [Fact]
    public void A_walking_speed_outlasts_a_load_and_a_door_although_controllers_use_the_same_one()
    {
        Run.Play("$walkSpeed(Keeper, 1.4)");
        // The resulting scale is read back instead of assuming 1.4, as the comparison is about the
        // value staying the same.
        float speed = Find.Component<NPC>("Keeper").walkSpeedScale;
        Run.Save(FirstSlot);
        LoadFrom(FirstSlot);
        Assert.Equal(speed, Find.Component<NPC>("Keeper").walkSpeedScale);

        UseIcon("Gate", Exit);
        UseIcon("Stairs", Exit);
        Assert.Equal(speed, Find.Component<NPC>("Keeper").walkSpeedScale);
    }

    [Fact]
    public void The_player_buttons_are_those_of_the_loaded_game()
    {
        Run.Save(FirstSlot);
        RuntimeInk.SetVar("playersEnabled", false);
        // Switches the buttons off on screen too. The load must then restore the variable and also
        // refresh the buttons.
        RuntimeMenu.UpdatePlayerButtons();
        Assert.DoesNotContain(RuntimeMenu.playerButtons, button => button.IsPlayerEnabled);
        LoadFrom(FirstSlot);
        Assert.All(RuntimeMenu.playerButtons, button => Assert.True(button.IsPlayerEnabled));
    }

    [Fact]
    public void Only_the_loaded_players_own_hotspot_is_off()
    {
        Run.Save(FirstSlot);
        Act(() => Run.Start("$nextPlayer(_Bo, false)"));
        // A player's own hotspot is off while that player is active: first Bo's, and after loading
        // Ann's.
        Assert.Equal((true, false), (Spot("AnnHotspot").IsOn(), Spot("BoHotspot").IsOn()));
        LoadFrom(FirstSlot);
        Assert.Equal((false, true), (Spot("AnnHotspot").IsOn(), Spot("BoHotspot").IsOn()));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ damaged")]
    public void A_save_without_a_readable_story_state_is_refused_and_the_running_game_goes_on(string state)
    {
        // Replaces the story state just before it is written, so the file holds empty or broken
        // text.
        EventManager.OnBeforeSaving += _ => VariableUtils.SetInkState(state);
        Run.Save(FirstSlot);
        UseIcon("Bench", Use);
        int failures = 0;
        EventManager.OnFailLoading += _ => failures++;

        // LoadFrom can't be used here, as it waits for a load that succeeds.
        SaveSystem.LoadGame(FirstSlot);
        Run.Seconds(1);

        Assert.Equal(1, failures);
        // This note was made after the save, so it shows that the running game was left as it was.
        Assert.Contains("Bench_Use", Run.Notes);
        Assert.Contains(Run.Warnings, warning => warning.Contains("is damaged"));
    }
}
