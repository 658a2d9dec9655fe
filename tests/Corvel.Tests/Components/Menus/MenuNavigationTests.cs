/*
 * Drives the modal menus held in RuntimeMenu, whose static members are imported here, by clicks,
 * key inputs and direct calls. Modal menus form a stack, navHistory, and its first entry pauses
 * the game while leaving the last resumes it. Each test opens its own StoryRun first, because the
 * menus, RuntimeGameState and KickStarter it touches are static and belong to the running game.
 * Time passes only through the run's Frames, Seconds and Until calls, so a test must let frames go
 * by before it checks anything that fades, saves or changes scene.
 */
using TLW;
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class MenuNavigationTests
{
    [Fact]
    public void The_first_modal_menu_pauses_and_leaving_the_last_one_resumes()
    {
        using var run = StoryRun.Open();
        ShowInGameUI();
        List<string> events = [];
        // IsPaused is read inside the handler, so the log also proves that the event comes before
        // the flag changes.
        OnPauseChange += isPause => events.Add($"pause {isPause}, was {IsPaused}");
        OnNavigatedTo += (menu, depth) => events.Add($"to {menu.title} {depth}");
        // The menu is null once the last one is left. Its title then prints as nothing, which
        // explains the two spaces in "back  0".
        OnNavigatedBack += (menu, depth) => events.Add($"back {menu?.title} {depth}");

        run.ClickOn(inGameMenuButton);
        run.ClickOn(pauseMenuOptionsButton);
        // The history now holds Pause and Options, but just the top one is shown.
        Assert.True(OptionsMenu.IsOn() && PauseMenu.IsOff() && InGameMenu.IsOff() && InventoryMenu.IsOff());
        Assert.Equal(GameState.Paused, KickStarter.stateHandler.gameState);
        run.ClickOn(optionsMenuBackButton);
        run.ClickOn(pauseMenuResumeButton);

        // Depth is the size of the history after the step: Pause makes it 1, Options 2, and the
        // two steps back 1 and 0. Pausing is announced before the first menu opens, and resuming
        // after the last has gone.
        Assert.Equal(
            ["pause True, was False", "to Pause 1", "to Options 2", "back Pause 1", "back  0", "pause False, was True"],
            events
        );
        Assert.True(KickStarter.stateHandler.IsInGameplay() && InGameMenu.IsOn() && InventoryMenu.IsOn());
    }

    [Fact]
    public void Clicks_and_inputs_during_a_fade_are_ignored()
    {
        using var run = StoryRun.Open(configure: _ => MenuDriver.UseFades(1));
        HandleInput(KnownInput.Menu);
        // Ten frames end well inside the fade, so the click and the second key press must both be
        // lost. Otherwise the history would hold Options too, or be empty.
        run.Frames(10);
        run.ClickOn(pauseMenuOptionsButton);
        HandleInput(KnownInput.Menu);
        Assert.Equal([PauseMenu], navHistory);

        // With the fade over, the same key works again and closes the menu.
        run.Seconds(1);
        HandleInput(KnownInput.Menu);
        Assert.False(IsPaused);
    }

    [Fact]
    public void Random_input_never_leaves_the_game_paused_without_a_menu()
    {
        using var run = StoryRun.Open(configure: _ => MenuDriver.UseFades(0.1f));
        // The frame steps let fades end partly or wholly, while the other inputs can follow each
        // other within one frame.
        System.Action[] inputs =
        [
            () => HandleInput(KnownInput.Menu),
            () => HandleInput(KnownInput.NavigateBack),
            () => ToggleHelpDocument(),
            () => ToggleDocument("Journal"),
            () => run.Frames(),
            () => run.Frames(8),
        ];
        // The fixed seed repeats the same sequence, so a failure can be reproduced.
        Random random = new(3);
        for (int step = 0; step < 1000; step++)
        {
            inputs[random.Next(inputs.Length)]();
            Assert.Equal(navHistory.Count > 0, IsPaused);
            // An empty history doesn't match the pattern, so the check passes without looking at a
            // menu.
            Assert.True(navHistory is not [.., var top] || MenuUtils.IsShowing(top));
            Assert.True(navHistory is not [.., { title: "Document" }] || RuntimeGameState.CurrentDocument is not null);
        }
    }

    [Fact]
    public void Misuse_is_reported_by_name()
    {
        using var run = StoryRun.Open();
        // Record.Exception returns null if nothing is thrown, and the missing message then fails
        // the comparison.
        Assert.Equal(
            "Menu \"Inventory\" isn't registered as a modal menu",
            Record.Exception(() => NavigateTo(InventoryMenu))?.Message
        );
        Assert.Equal("No document found with the title \"Map\"", Record.Exception(() => ToggleDocument("Map"))?.Message);
        Assert.Equal("Invalid player id: -1", Record.Exception(() => SwitchToPlayer(-1))?.Message);
        // An unsupported key is treated more mildly than the calls above: it logs a warning and
        // doesn't throw.
        HandleInput(KnownInput.Run);
        Assert.Equal(["Unsupported menu input: Run"], run.Warnings);
    }

    [Fact]
    public void A_pause_puts_the_item_in_hand_back()
    {
        using var run = StoryRun.Open();
        KickStarter.runtimeInventory.Add(0, selectAfter: true);
        NavigateTo(PauseMenu);
        run.Frames();
        Assert.Null(KickStarter.runtimeInventory.SelectedItem);
    }

    [Theory]
    [InlineData("<< 1")]
    [InlineData("$nextScene(_Cellar)", "<< 1")]
    public void The_pause_menu_offers_saving_and_leaving_only_while_the_story_rests(params string[] section)
    {
        using var run = StoryRun.Open("Play");
        // One line stays in the Yard, while two lines mean that the section has first moved to the
        // Cellar.
        string place = section.Length > 1 ? "Cellar" : "Yard";
        run.Start(section);
        // The scene change has to be over, so that the short menu below is due to the running
        // section and not to loading.
        run.Until(() => Scenes.Active.Name == place && !KickStarter.sceneChanger.IsLoading());
        run.Frames(5);
        NavigateTo(PauseMenu);
        run.Frames();
        Assert.Equal(["ResumeButton", "OptionsButton"], PauseMenu.ShownElements());

        // The menu is closed while the story comes to rest and then opened afresh, which brings
        // the list from two elements to seven.
        NavigateBack();
        run.Until(() => SaveUtils.CanSave);
        NavigateTo(PauseMenu);
        run.Frames();
        Assert.Equal(7, PauseMenu.ShownElements().Length);
        run.ClickOn(pauseMenuHintButton);
        run.UntilStoryRests();
        Assert.Equal(["_onHintMenuShow"], run.Notes);
    }

    [Fact]
    public void Going_to_the_main_menu_autosaves_and_leaves_the_bars_behind()
    {
        using var run = StoryRun.Open(configure: settings =>
        {
            settings.SaveSettings.IsAutoSaveEnabled = true;
            settings.IsFeedbackUIVisible = true;
        });
        // A stored language keeps the language menu from opening first and holding back the title
        // screen's section.
        SettingsResolver.SaveOptionsState(options => options.SelectedInitialLanguageId = 0);
        // Hides the feedback menu, so that finding it on at the end shows that the way to the
        // title brought it back.
        run.Play("$menu(Hide, Feedback)");
        ShowInGameUI();
        run.ClickOn(inGameMenuButton);
        run.ClickOn(pauseMenuToMainMenuButton);
        run.Until(() => run.Notes.Contains("_onTitleScreenShow"));
        // The callout comes some time after the title screen's note.
        run.Seconds(1.5f);

        Assert.Equal(["_onBackToTitleScreenFromPauseMenu", "_onTitleScreenShow"], run.Notes);
        Assert.NotNull(SaveUtils.GetLatestSaveFile());
        // The lock on the pause menu is what keeps the menu key from pausing at the title.
        Assert.True(InGameMenu.IsOff() && PauseMenu.isLocked && !IsPaused);
        Assert.True(FeedbackMenu.IsOn());
        Assert.Equal("Callout AutosaveCompleted", Scenes.Find<CalloutUILogic>()!.calloutText.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_key_in_any_frame_of_the_way_to_the_title_leaves_it_running_and_without_the_bars(bool isGameCompleted)
    {
        using var run = StoryRun.Open(configure: _ => MenuDriver.UseFades(0.1f));
        SettingsResolver.SaveOptionsState(options => options.SelectedInitialLanguageId = 0);
        ShowInGameUI();
        // There are two ways to the title: the story's own ending and the call behind leaving the
        // game.
        if (isGameCompleted)
            run.Start("$endGame(completed)");
        else
            ToMainMenu();
        // The key is pressed once before each frame, fades and scene change included. After 300
        // frames the test fails with the scene and the open menus in its message, instead of
        // running on without end.
        for (int frame = 0; !run.Notes.Contains("_onTitleScreenShow"); frame++)
        {
            Assert.True(
                frame < 300,
                $"Stuck in {Scenes.Active.Name} with {string.Join(", ", navHistory.Select(menu => menu.title))}"
            );
            HandleInput(KnownInput.Menu);
            run.Frames();
        }
        Assert.True(!IsPaused && navHistory.Count == 0 && InGameMenu.IsOff() && InventoryMenu.IsOff());
    }

    [Fact]
    public void The_game_does_not_pause_while_the_pause_menu_is_locked()
    {
        using var run = StoryRun.Open();
        PauseMenu.isLocked = true;
        HandleInput(KnownInput.Menu);
        Assert.True(!IsPaused && navHistory.Count == 0);
    }

    [Fact]
    public void The_title_screen_waits_for_an_autosave_that_is_still_being_written_before_it_mentions_it()
    {
        using var run = StoryRun.Open(scene: "TitleScreen", configure: settings =>
            settings.SaveSettings.IsAutoSaveEnabled = true
        );
        // Opening the run at the title makes this the first scene of the app. Clearing the flag
        // makes it count as a return from a game.
        RuntimeGameState.IsFirstAppScene = false;
        SaveSystem.SaveGame(1);
        // No frame has passed since the save began, so the callout is requested while the file is
        // still under way.
        Scenes.Find<RuntimeMenu>()!.ShowTitleScreenCallout();
        run.Until(() => CalloutMenu.IsOn());
        run.Seconds(1.5f);
        Assert.Equal("Callout AutosaveCompleted", Scenes.Find<CalloutUILogic>()!.calloutText.Text);
    }

    /// <summary>
    /// A pending sync has a standard text, and a message from the host is shown as it is. A failure
    /// without a message shows no callout, not even the autosave reminder.
    /// </summary>
    [Theory]
    [InlineData(CloudSyncStatus.SyncPending, null, "Callout CloudSyncPending")]
    [InlineData(CloudSyncStatus.SyncCompleted, "Uploaded", "Uploaded")]
    [InlineData(CloudSyncStatus.SyncFailed, "No network", "No network")]
    [InlineData(CloudSyncStatus.SyncFailed, null, null)]
    public void After_a_cloud_sync_the_title_screen_shows_its_status_instead_of_the_autosave_reminder(
        CloudSyncStatus status,
        string? hostMessage,
        string? callout
    )
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        SettingsResolver.SaveOptionsState(options => options.SelectedInitialLanguageId = 0);
        ToMainMenu();
        // The autosave made on leaving must be finished before the status is set, so that the
        // callout depends on the status alone.
        run.Until(() => run.Notes.Contains("_onTitleScreenShow") && !KickStarter.saveSystem.IsSaveUnderWay);

        // What a host with cloud saves leaves behind.
        RuntimeGameState.CloudSyncStatus = status;
        RuntimeGameState.HiddenLastSyncMessage = hostMessage;
        run.Seconds(1.5f);

        Assert.Equal(callout, CalloutMenu.IsOn() ? Scenes.Find<CalloutUILogic>()!.calloutText.Text : null);
    }

    [Fact]
    public void A_first_start_asks_for_the_language_and_then_opens_the_title_screen()
    {
        using var run = StoryRun.Open(scene: "TitleScreen", configure: settings => settings.IsQuitButtonVisible = true);
        // No language has been chosen yet, so the language menu comes first and the title's
        // section has to wait for it.
        Assert.Equal([LanguageMenu], navHistory);
        Assert.DoesNotContain("_onTitleScreenShow", run.NotesOfStart);

        // The second button stands for language id 1, which must reach both the current language
        // and the stored options.
        run.ClickOn(LanguageSelectorUILogic.buttons[1]);
        run.UntilStoryRests();
        Assert.Equal(1, TranslationUtils.CurrentLanguageId);
        Assert.Equal(1, VariableUtils.GetExtendedOptionsState().SelectedInitialLanguageId);
        Assert.Equal(["_onTitleScreenShow"], run.Notes);

        NavigateTo(MainMenu);
        run.Frames();
        // The main menu enters the history like other modal menus but doesn't pause.
        Assert.False(IsPaused);
        Assert.Equal(["NewGame", "Options", "Quit"], MainMenu.ShownElements());
        run.ClickOn(mainMenuNewGameButton);
        run.UntilStoryRests();
        Assert.Equal(["_onTitleScreenCommand NewGame"], run.Notes);
        Assert.Equal(StartNewGameReason.NewGameStartedFromTitleScreen, RuntimeGameState.StartNewGameState);
    }

    [Theory]
    [InlineData("NewGame")]
    [InlineData("Playthrough")]
    public void A_game_that_stays_in_its_first_scene_can_be_paused_and_left(string command)
    {
        using var run = StoryRun.Open(scene: "TitleScreen");
        SettingsResolver.SaveOptionsState(options => options.SelectedInitialLanguageId = 0);
        HandleMainMenuCommand(MainMenu.elements.Single(element => element.title == command));
        run.UntilStoryRests();
        // Empties the history of title menus, so that the pause menu is its single entry later on.
        ClearNavigation();
        KickStarter.sceneChanger.ChangeScene("Yard", saveRoomData: false);
        run.Until(() => RuntimeGameState.ScenePhase == ScenePhase.Playable && SaveUtils.CanSave);

        HandleInput(KnownInput.Menu);
        run.Frames();
        Assert.Equal([PauseMenu], navHistory);
        run.ClickOn(pauseMenuToMainMenuButton);
        run.Until(() => run.Notes.Contains("_onTitleScreenShow"));
        // Both commands must leave the title usable again, with interaction on and automation off.
        Assert.True(InteractionUtils.InteractionEnabled && !RuntimeGameState.IsAutomated);
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard, false)]
    [InlineData(InputMethod.TouchScreen, true)]
    public void Going_back_from_the_first_title_menu_quits_only_on_a_phone(InputMethod method, bool quits)
    {
        using var run = StoryRun.Open(scene: "TitleScreen");
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(method);
        HandleInput(KnownInput.NavigateBack);
        Assert.Equal(quits, RuntimeGameState.IsQuitting);
        // The menu stays in the history on both devices: going back either quits or does nothing.
        Assert.Single(navHistory);
    }
}
