/*
 * Tests the commands that change scene or player, load, save, restart and end the game. A test
 * plays or starts lines through Run, waits until the change has gone through, and then often lets
 * a character speak, which shows that the story, the scene and the player fit together again. Play
 * is used where the section can finish; Start with Until is used where the line ends the section
 * or replaces the scene. Autosaving and the unlisted scene depend on the settings made in
 * Configure.
 */
namespace Corvel.Tests;

public sealed class GameCommandTests() : CommandTest(Configure)
{
    /// <summary>
    /// Must be the slot named in the "$load(5)" cases below.
    /// </summary>
    private const int ManualSlot = 5;

    /// <summary>
    /// Each target breaks in its own way, and the reason is the part of the error that names it: a
    /// file, a scene or a missing knot.
    /// </summary>
    [Theory]
    [InlineData("$nextScene(_Attic)", "Art/Trnk")]
    [InlineData("$nextScene(_Shed)", "Shed.scene.json")]
    [InlineData("$nextScene(_Unlisted)", "game.json")]
    [InlineData("$nextScene(_Bare)", "Bare")]
    [InlineData("$nextScene(_Nowhere)", "Nowhere")]
    [InlineData("$nextScene(_Cellar)", "no knot", "Cellar")]
    [InlineData("$nextPlayer(_Cy, true)", "no knot", "Cellar")]
    [InlineData("$nextPlayer(_Bo, true)", "Art/Trnk")]
    public void A_scene_that_cannot_open_gives_the_old_place_back(string line, string reason, string? sceneWithoutKnot = null)
    {
        Run.AllowsErrors = true;
        // With no scene given this compares names with null, so the knots stay as they are.
        SettingsResolver.GameMetadata.Story!.Knots.RemoveAll(knot => knot.Name == sceneWithoutKnot);
        // Bo starts in the Yard, so he must first be put into the broken scene for a switch to him
        // to fail.
        if (line.Contains("Bo"))
            Run.Play("$teleportInactivePlayer(Bo, _Attic)");

        // The camera is faded out and the scene marked as being left first, so the checks below
        // can tell that a failed change undoes both.
        Run.Play("$leavingScene()", "$fadeCam(out, 0)", line, "$log(meant for the next scene)");
        Run.Frames(3);

        Assert.Contains(Run.Errors, error => error.Contains(reason));
        // The rest of the section was written for the new scene and must not be played in the old
        // one.
        Assert.DoesNotContain("meant for the next scene", Run.Messages);
        Assert.Equal(("Yard", "Ann"), (SettingsResolver.CurrentSceneName, Run.Player.Name));
        Assert.Equal(0, KickStarter.mainCamera!.GetFadeAlpha());
        Assert.Equal(AudioMixerSnapshotName.Standard, RuntimeGameState.CurrentAudioSnapshot);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
        Assert.True(SaveUtils.CanSave);
        Run.Play("p: Still here.");
        Assert.Equal(["Ann: Still here."], Run.Spoken);
    }

    /// <summary>
    /// Bo starts in the Yard and Cy in the Cellar, so switching to Cy changes the scene as well,
    /// and switching on to Bo leads back. Scene names are matched without regard to case, as
    /// "_cellar" shows.
    /// </summary>
    [Theory]
    [InlineData("Cellar", "Ann", "$nextScene(_Cellar)")]
    [InlineData("Cellar", "Ann", "$nextScene(_cellar)")]
    [InlineData("Yard", "Ann", "$nextScene(_Cellar)", "$nextScene(_Yard)", "<< phase Playable")]
    [InlineData("Yard", "Bo", "$nextPlayer(_Bo, false)")]
    [InlineData("Yard", "Bo", "$nextPlayer(_Bo, true)")]
    [InlineData("Cellar", "Cy", "$nextPlayer(_Cy, true)")]
    [InlineData("Yard", "Bo", "$nextPlayer(_Cy, true)", "$nextPlayer(_Bo, true)")]
    [InlineData("Cellar", "Bo", "$teleportInactivePlayer(Bo, _Cellar)", "$nextPlayer(_Bo, true)")]
    public void The_section_goes_on_in_the_new_scene_with_the_new_player(string scene, string player, params string[] lines)
    {
        // "p" stands for the current player, so the spoken name tells who that is once the lines
        // before have run.
        Run.Play([.. lines, "p: Here."]);
        Run.Frames(3);
        Assert.Equal([$"{player}: Here."], Run.Spoken);
        Assert.Equal((scene, ScenePhase.Playable), (SettingsResolver.CurrentSceneName, RuntimeGameState.ScenePhase));
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    /// <summary>
    /// A start is written as scene, object and constant id. Cy has to be brought in from another
    /// scene, while Bo is already there.
    /// </summary>
    [Theory]
    [InlineData("Cy", "Yard:BackDoor:26", 6, 3)]
    [InlineData("Bo", "Yard:BackDoor:26", 6, 3)]
    [InlineData("Cy", "[CurrentScenePlayerStart]", 0, 0)]
    public void A_player_brought_into_the_scene_can_speak_at_once(string player, string start, float x, float y)
    {
        Run.Play($"$teleportPlayerStart({player}, {start})", $"{player}: Here.");
        Assert.Equal([$"{player}: Here."], Run.Spoken);
        AssertAt(player, x, y);
        Assert.Equal(3, Get<Char>(player).walkSpeedScale);
        // A player who arrives must also have the hotspot registered, or it would be missing from
        // the scene's list.
        Assert.Contains(Get<Hotspot>(player + "Hotspot"), RuntimeGameState.SceneHotspots);
        Assert.Equal("RoomCamera", KickStarter.mainCamera!.attachedCamera!.Name);
    }

    [Fact]
    public void A_player_sent_away_is_gone_and_waits_at_the_named_start()
    {
        Run.Play("$teleportPlayerStart(Bo, Cellar:Stairs:30)");
        Assert.Equal(["Ann"], RuntimeGameState.ScenePlayers.Select(player => player.Name));
        // A destroyed hotspot left in the list would show up here.
        Assert.All(RuntimeGameState.SceneHotspots, hotspot => Assert.True(hotspot.Alive()));
        Run.Play("$nextScene(_Cellar)");
        AssertAt("Bo", -3, 1);
    }

    [Fact]
    public void A_player_can_be_sent_away_and_fetched_back_by_the_next_line()
    {
        // The two teleports follow directly on each other, so Bo is fetched back right after being
        // sent off. The walk to the Gate at (3, 0) shows that he can still move.
        Run.Play(
            "$teleportPlayerStart(Bo, Cellar:Stairs:30)",
            "$teleportPlayerStart(Bo, Yard:BackDoor:26)",
            "Bo: Back.",
            "$move(Bo, Gate)"
        );
        Assert.Equal(["Bo: Back."], Run.Spoken);
        AssertAt("Bo", 3, 0);
    }

    [Fact]
    public void Quitting_ends_the_program()
    {
        Run.Start("$endGame(QuitGame)");
        Run.Until(() => RuntimeGameState.IsQuitting);
    }

    [Fact]
    public void Resetting_the_data_only_warns()
    {
        Run.Play("$item(_Key, add)", "$endGame(ResetData)");
        // Player 1 is Ann and item 0 is the key; she still has it, so nothing was reset.
        Assert.True(PlayerUtils.CarriesItem(1, 0));
        Assert.EndsWith("End-game type \"ResetData\" has no effect in a story", Assert.Single(Run.Warnings));
    }

    [Fact]
    public void Sending_the_current_player_to_the_scenes_start_leaves_it_in_place()
    {
        // Ann is moved away first: staying put means (3, 0), whereas the scene's start is at (0,
        // 0).
        Run.Play("$teleport(Gate)", "$teleportPlayerStart(p, [CurrentScenePlayerStart])");
        AssertAt("Ann", 3, 0);
    }

    /// <summary>
    /// The line in front leaves a change of scene or player under way in some cases, and the load
    /// has to win over it.
    /// </summary>
    [Theory]
    [InlineData("$load(5)", "$nop()")]
    [InlineData("$load(5)", "$nextScene(_Cellar)")]
    [InlineData("$load(5)", "$nextPlayer(_Cy, true)")]
    [InlineData("$endGame(LoadAutosave)", "$nextScene(_TitleScreen)")]
    public void Loading_ends_the_section_and_brings_the_saved_game_back(string load, string meanwhile)
    {
        Run.Play("$item(_Key, add)", "$teleport(Gate)", "$hotspot(Door, Off)");
        Run.Save(ManualSlot);
        // Undoes all that was saved, so the checks at the end can hold only if the load restored
        // it.
        Run.Play("$item(_Key, remove)", "$teleport(Start)", "$hotspot(Door, On)");

        Run.Start(meanwhile, load, "$log(too far)");
        // The section is cut off by the load, so the test waits for the note of the loaded game,
        // not for the end of its own lines.
        Run.Until(() => Run.Notes.Contains("_onGameLoaded"));
        Run.UntilStoryRests();
        Run.Play("p: Back.");

        Assert.DoesNotContain("too far", Run.Messages);
        Assert.Equal(["Ann: Back."], Run.Spoken);
        Assert.True(PlayerUtils.CarriesItem(1, 0));
        Assert.False(Get<Hotspot>("Door").IsOn());
        AssertAt("Ann", 3, 0);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void Loading_a_missing_save_leaves_the_section_running()
    {
        Run.Play("$load(9)", "p: Still here.");
        Assert.Equal(["Ann: Still here."], Run.Spoken);
    }

    [Theory]
    [InlineData("$nop()")]
    [InlineData("$nextScene(_Cellar)")] // the player has not acted there when the section ends
    public void An_autosave_is_made_when_the_section_has_ended(string before)
    {
        Run.Start(before, "$autosave()", "<< 1");
        // The section is still inside its one-second pause, so no save may exist yet.
        Run.Seconds(0.9f);
        Assert.Null(SaveUtils.GetLatestSaveFile());
        Run.Until(() => SaveUtils.GetLatestSaveFile() is not null, atMostSeconds: 30);
    }

    [Fact]
    public void A_completed_game_plays_its_closing_section_and_returns_to_the_title_screen()
    {
        RuntimeInk.SetVar(KnownInkVar._act, 3);
        Run.Start("$endGame(Completed)");
        // Waits for the flag to be seen as true first; otherwise the check for false at the end
        // would also pass if it had never been set.
        Run.Until(() => RuntimeInk.GetVar<bool>(KnownInkVar._isGameCompleted));
        Run.Until(() => SettingsResolver.IsInTitleScreenScene);
        Run.Frames(10);
        Assert.Equal("_onBackToTitleScreenAfterCompleted", Run.Notes[0]);
        Assert.Equal(3, RuntimeGameState.ExtendedOptionsState.LastCompletedAct);
        Assert.False(RuntimeInk.GetVar<bool>(KnownInkVar._isGameCompleted));
    }

    [Theory]
    [InlineData("$endGame(ResetScene)", "Yard")]
    [InlineData("$endGame(RestartGame, Yard)", "Yard")]
    [InlineData("$endGame(RestartGame, Cellar)", "Cellar")]
    [InlineData("$endGame(RestartGame, Bare)", "Yard")] // has no GameEngine, so the old place begins anew
    public void A_reset_or_restart_gives_a_fresh_scene_in_which_the_story_plays(string line, string scene)
    {
        // Only the Bare case falls back to the old place and reports an error.
        Run.AllowsErrors = line.Contains("Bare");
        Run.Play("$item(_Key, add)", "$posX(Box, 9)");
        // A reset leads from Yard to Yard, so the scene's name cannot show that it happened; the
        // death of an old object can.
        GameObject oldGround = Find.GameObject("Ground");
        Run.Start(line);
        Run.Until(() =>
            !oldGround.Alive()
            && SettingsResolver.CurrentSceneName == scene
            && RuntimeGameState.ScenePhase == ScenePhase.Playable
            && KickStarter.stateHandler.IsInGameplay()
        );
        Run.Play("p: Again.");

        Assert.Equal(["Ann: Again."], Run.Spoken);
        Assert.Equal((scene, false), (SettingsResolver.CurrentSceneName, PlayerUtils.CarriesItem(1, 0)));
        // The box had been moved to x = 9, so standing at x = 11 again proves that the scene was
        // built anew.
        if (scene == "Yard")
            AssertAt("Box", 11, 12);
    }

    private static void Configure(GameSettings settings)
    {
        settings.SaveSettings.IsAutoSaveEnabled = true;
        // Known to the settings but without a scene file, so it is absent from the scene list in
        // game.json, which is the fault its case looks for.
        settings.SceneInfos.Add(new SceneInfo { Name = "Unlisted", Players = ["Ann"] });
    }
}
