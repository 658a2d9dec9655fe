/*
 * Checks the save and load menus: which rows can be used, which save a click refers to, and what
 * is left of menus and callouts after saving or loading. Row indexes count from 0 while save ids
 * count from 1, and scrolling adds its offset to the row. OpenWithSixSaves prepares lists long
 * enough to scroll, and UsableRows reads which visible rows accept a click.
 */
using TLW;
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class SaveScreenTests
{
    [Fact]
    public void The_save_menu_creates_and_protects_the_autosave_slots()
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        NavigateTo(PauseMenu);
        run.ClickOn(pauseMenuSaveButton);
        // The autosave slots are created over several frames with screenshots, so the rows are
        // only final once three exist and no screenshot is under way.
        run.Until(() => SaveSystem.GetNumSlots() == 3 && !KickStarter.saveSystem.IsTakingSaveScreenshot);
        run.Frames(5);
        Assert.True(SaveMenu.IsOn() && InGameMenu.IsOff());
        Assert.Equal([false, false, false, true], UsableRows().Take(4));

        // Row 3 is the fourth row, the first behind the three protected ones, so the click creates
        // save 4.
        run.ClickOn(saveMenuSavesList, 3);
        run.Until(() => SaveSystem.DoesSaveExist(4) && InGameMenu.IsOn());
        Assert.False(IsPaused);
    }

    [Fact]
    public void A_protected_row_is_freed_when_scrolling_shows_a_manual_save_in_it()
    {
        using StoryRun run = OpenWithSixSaves(isAutoSaveEnabled: true);
        GameObject? focus = null;
        SaveUILogic.OnShow += button => focus = button;
        NavigateTo(SaveMenu);
        run.Frames(2);
        Assert.Equal("Slot4", focus?.Name);

        // After a shift by two the first row shows save 3, still an autosave, and the second shows
        // save 4. Rows two and three held autosaves before and must be released.
        saveMenuSavesList.Shift(TLW_ShiftInventory.ShiftNext, 2);
        run.Frames(2);
        Assert.Equal([false, true, true, true, true], UsableRows());
    }

    [Fact]
    public void A_click_in_a_scrolled_load_list_asks_the_story_for_the_save_shown()
    {
        using StoryRun run = OpenWithSixSaves(isAutoSaveEnabled: false);
        NavigateTo(PauseMenu);
        run.ClickOn(pauseMenuLoadButton);
        loadMenuSavesList.Shift(TLW_ShiftInventory.ShiftNext, 1);
        // With the list shifted by one, row 1 shows save 3 (1 + 1, counted from 1), and that id
        // must reach the story.
        run.ClickOn(loadMenuSavesList, 1);
        run.UntilStoryRests();
        Assert.Equal(["_onLoadGameClicked 3"], run.Notes);
        Assert.Empty(navHistory);
    }

    [Fact]
    public void Loading_ends_the_navigation_and_closes_a_saved_callout()
    {
        using var run = StoryRun.Open();
        CalloutUILogic.QueueMessage("Hello");
        run.Save(1);
        // The save was made with the callout on show; it must be gone before loading, so that a
        // callout seen afterwards could only come from the save.
        run.Until(CalloutMenu.IsOff);
        NavigateTo(PauseMenu);

        SaveSystem.LoadGame(1);
        run.Until(() => run.Notes.Contains("_onGameLoaded"));
        run.Frames(2);
        Assert.Empty(navHistory);
        Assert.True(!IsPaused && CalloutMenu.IsOff() && InGameMenu.IsOn());
    }

    private static IEnumerable<bool> UsableRows() => saveMenuSavesList.uiSlots.Select(slot => slot.uiButton!.IsInteractable);

    /// <summary>
    /// Saves 1 to 3 are labelled "Autosave" and 4 to 6 "Mine". The caller owns the returned run and
    /// has to dispose it.
    /// </summary>
    private static StoryRun OpenWithSixSaves(bool isAutoSaveEnabled)
    {
        var run = StoryRun.Open(configure: settings =>
        {
            settings.SaveSettings.IsAutoSaveEnabled = isAutoSaveEnabled;
            KickStarter.settingsManager.maxSaves = 10;
        });
        for (int saveId = 1; saveId <= 6; saveId++)
            run.Save(saveId, saveId <= 3 ? "Autosave" : "Mine");
        return run;
    }
}
