/*
 * Checks the bars shown during play: the player buttons and shortcuts, the inventory with its
 * paging and touch toggle, and the quick save button. Each test opens a story run, usually shows
 * the bars with ShowInGameUI, then clicks or calls a shortcut and lets frames or the story run on.
 * Switching players and handing over items are recognised by the notes the story writes, so an
 * empty note list means that nothing happened. Settings that shape the bars are passed to Open,
 * before the game starts.
 */
using System.Numerics;
using TLW;
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class InGameBarTests
{
    [Fact]
    public void A_player_button_first_stops_a_walk_and_then_switches()
    {
        using var run = StoryRun.Open();
        ShowInGameUI();
        // The target is far enough away for Ann to be still walking ten frames later, when the
        // button is clicked.
        run.Player.MoveToPoint(run.Player.Transform.Position + new Vector3(5, 0, 0));
        run.Frames(10);

        run.ClickOn(playerButtons[2].MenuButton);
        // Gives a wrongly started switch time to write its note; only the second click may do so.
        run.Seconds(0.5f);
        Assert.Empty(run.Notes);
        run.ClickOn(playerButtons[2].MenuButton);
        run.UntilStoryRests();
        Assert.Equal(["_onSwitchPlayer 4"], run.Notes);
    }

    [Fact]
    public void A_player_button_clicked_with_an_item_hands_it_over_instead_of_switching()
    {
        using var run = StoryRun.Open();
        ShowInGameUI();
        // The item must be selected, not just carried, for the click to mean handing it over.
        KickStarter.runtimeInventory.Add(0, selectAfter: true);
        run.ClickOn(playerButtons[2].MenuButton);
        run.UntilStoryRests();
        Assert.StartsWith("_onItemTransfer", Assert.Single(run.Notes));
    }

    [Fact]
    public void The_debug_toggle_hides_and_shows_the_bars_with_the_feedback_button()
    {
        // The feedback button has to be turned on, or its menu could not be expected to come back
        // with the other two.
        using var run = StoryRun.Open(configure: settings => settings.IsFeedbackUIVisible = true);
        ShowInGameUI();
        foreach (bool isShown in new[] { false, true })
        {
            ToggleMenus();
            run.Frames(2);
            Assert.All([InGameMenu, InventoryMenu, FeedbackMenu], menu => Assert.Equal(isShown, menu.IsOn()));
        }
    }

    [Fact]
    public void A_shortcut_counts_only_the_enabled_players()
    {
        using var run = StoryRun.Open();
        // With one player disabled, shortcut 3 points past the last enabled one and does nothing,
        // while 2 now leads to the player who would otherwise be third. So just one switch is
        // noted.
        playerButtons[1].IsPlayerEnabled = false;
        SwitchToPlayerByInputId(3);
        SwitchToPlayerByInputId(2);
        run.UntilStoryRests();
        Assert.Equal(["_onSwitchPlayer 4"], run.Notes);
    }

    [Fact]
    public void The_game_is_saved_before_another_player_takes_over()
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        List<int> savedNotes = [];
        // Stores how many notes existed at each save. Zero means that the save began before the
        // story noted the switch.
        EventManager.OnBeforeSaving += _ => savedNotes.Add(run.Notes.Length);
        SwitchToPlayerByInputId(3);
        run.UntilStoryRests();
        Assert.Equal(["_onSwitchPlayer 4"], run.Notes);
        // Needed because Assert.All passes on an empty list, which would hide a save that never
        // happened.
        Assert.NotEmpty(savedNotes);
        Assert.All(savedNotes, notes => Assert.Equal(0, notes));
    }

    [Fact]
    public void No_shortcut_switches_players_while_the_game_is_paused()
    {
        using var run = StoryRun.Open();
        ShowInGameUI();
        NavigateTo(PauseMenu);
        run.Frames(5);
        SwitchToPlayerByInputId(3);
        NavigateBack();
        // The wait after leaving the menu shows that the shortcut was dropped and not put off
        // until the pause ended.
        run.Seconds(1);
        Assert.Empty(run.Notes);
    }

    [Fact]
    public void The_inventory_bar_shows_filled_slots_and_pages_only_when_it_overflows()
    {
        // Adds a fifth kind of item, so that the loop below can carry ids 0 to 4 and overflow the
        // four slots by one.
        using var run = StoryRun.Open(configure: _ =>
            KickStarter.inventoryManager.items.Add(new InvItem { id = 4, label = "Map" })
        );
        ShowInGameUI();
        UiImage panel = InventoryUILogic.Instance!.itemsPanelImage;
        // A slot counts as shown when the parent of its button is active, since that parent is
        // what gets hidden.
        int ShownSlots() => inventoryBox.uiSlots.Count(slot => slot.uiButton!.Transform.Parent!.GameObject.IsActive);
        Assert.Equal((0, 0), (ShownSlots(), panel.Color.A));

        for (int count = 1; count <= 5; count++)
        {
            KickStarter.runtimeInventory.Add(count - 1);
            run.Frames();
            // The fourth item fills the bar without paging; the fifth leaves four slots shown and
            // brings the button for the next page.
            Assert.Equal((Math.Min(count, 4), 1), (ShownSlots(), panel.Color.A));
            Assert.Equal(count > 4, InventoryMenu.ShownElements().Contains("ShiftNext"));
        }
        ShowLastInventoryPage();
        // Five items in four slots leave an offset of 5 - 4 = 1, so the last page moves by one
        // item and not by a full page.
        Assert.Equal(1, inventoryBox.GetOffset());
        run.ClickOn(inventoryPreviousButton);
        Assert.Equal(0, inventoryBox.GetOffset());
    }

    [Fact]
    public void The_touch_toggle_moves_the_inventory_bar_off_screen_and_back()
    {
        using var run = StoryRun.Open(configure: _ => KickStarter.settingsManager.inputMethod = InputMethod.TouchScreen);
        ShowInGameUI();
        run.Frames(2);
        RectTransform bar = InventoryUILogic.Instance!.container;
        GameObject toggle = Scenes.Find<InventoryToggleUILogic>()!.button.GameObject;
        Assert.Equal(new Vector2(640, 15), bar.ScreenPoint);

        EventSystem.Current!.Click(toggle);
        // Hiding and showing the bars must not undo the toggle: the inventory stays below the
        // screen until the second click.
        HideInGameUI();
        run.Frames(2);
        ShowInGameUI();
        run.Frames(2);
        Assert.True(bar.ScreenPoint.Y < -720);
        EventSystem.Current.Click(toggle);
        Assert.Equal(new Vector2(640, 15), bar.ScreenPoint);
    }

    [Fact]
    public void A_quick_save_is_confirmed_until_the_game_is_paused()
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(InputMethod.KeyboardOrController);
        ShowInGameUI();
        run.ClickOn(inGameSaveButton);
        InGameUILogic bar = InGameUILogic.Instance!;
        Assert.True(bar.savedTimeline!.IsPlaying);
        // The confirmation already plays before the save file exists, so the file is waited for
        // separately.
        run.Until(() => SaveUtils.GetLatestSaveFile() is not null);

        UiImage check = bar.checkImage!;
        // Made visible by hand, so that the zero below can only come from opening the pause menu.
        check.SetAlpha(1);
        NavigateTo(PauseMenu);
        Assert.Equal((false, 0), (bar.savedTimeline!.IsPlaying, check.Color.A));
    }

    /// <summary>
    /// Autosaves count as missing in two ways: switched off although there are slots, or switched
    /// on with no slot to write to.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0)]
    public void The_quick_save_button_opens_the_save_menu_in_a_game_without_autosaves(bool isEnabled, int slotCount)
    {
        using var run = StoryRun.Open(configure: settings =>
            settings.SaveSettings = new() { IsAutoSaveEnabled = isEnabled, AutoSaveSlotCount = slotCount }
        );
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(InputMethod.KeyboardOrController);
        ShowInGameUI();
        run.ClickOn(inGameSaveButton);
        Assert.True(SaveMenu.IsOn());
    }

    [Fact]
    public void The_quick_save_button_works_again_when_a_line_that_was_paused_has_ended()
    {
        using var run = StoryRun.Open();
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(InputMethod.KeyboardOrController);
        ShowInGameUI();
        run.Frames(2);
        UiButton button = InGameUILogic.Instance!.saveButton!;
        run.Start("Ann: A line that takes its time.");
        run.Frames(10);
        // The button is locked while the line is being spoken; the pause below falls into that
        // time.
        Assert.False(button.Enabled);

        // Pausing in the middle of the line must not lose its end, which is what unlocks the
        // button.
        NavigateTo(PauseMenu);
        run.Frames(2);
        NavigateBack();
        run.UntilStoryRests();
        run.Frames(2);
        Assert.True(button.Enabled);
    }

    [Fact]
    public void A_steady_frame_with_the_bars_open_allocates_nothing()
    {
        using var run = StoryRun.Open();
        KickStarter.runtimeInventory.Add(0);
        ShowInGameUI();
        // Lets the one-time allocations of opening the bars pass, so that only the steady frames
        // are measured.
        run.Seconds(3);
        Assert.Equal(0, Allocated.By(() => run.Frames(100)));
    }
}
