/*
 * Drives the log console and the feedback form through keys, story commands and menus, and checks
 * how they share the pause with the pause menu. Both objects are reached through
 * CustomGameLogic.Instance, so they can be used only while the run opened by the base class is
 * alive. Press steps frames, whereas Form.Show, Submit and Hide are called directly, so a test
 * steps a frame itself where it needs one. Reports are read back from disk at the path that the
 * form displays.
 */
using Veskar;

namespace Corvel.Tests;

public sealed class ConsoleAndFeedbackTests : GameLayerTest
{
    private static LogConsole Console => CustomGameLogic.Instance.debugLogManager!;
    private static FeedbackForm Form => CustomGameLogic.Instance.feedbackForm!;

    [Fact]
    public void The_console_shows_the_log_and_pauses_the_game_while_it_is_open()
    {
        Play("$log(before)");
        // Clearing between the two lines means that only "after" may remain in the window. The
        // action log names the scene in front of the message, and Yard is the scene that a run
        // opens by default.
        Play("$state(ClearConsole, on)");
        Play("$warning(after)");
        Press(Key.F3);
        Assert.True(RuntimeMenu.IsPaused);
        Assert.Contains("after", Console.logText!.Text);
        Assert.DoesNotContain("before", Console.logText.Text);
        Assert.Contains("Warning: Yard: after", RuntimeAutomation.GetActionLog());

        Press(Key.F3);
        Assert.False(RuntimeMenu.IsPaused);
    }

    [Fact]
    public void The_game_stays_paused_until_both_the_console_and_the_pause_menu_are_closed()
    {
        // The console holds the pause first, so going into the pause menu and back must not lift
        // it. The extra frame gives a late unpause the chance to show.
        Press(Key.F3);
        RuntimeMenu.NavigateTo(RuntimeMenu.PauseMenu);
        RuntimeMenu.NavigateBack();
        Run.Frames();
        Assert.True(RuntimeMenu.IsPaused);

        // Now the order is reversed: F3 closes the console while the menu is still open, and only
        // leaving the menu ends the pause.
        RuntimeMenu.NavigateTo(RuntimeMenu.PauseMenu);
        Press(Key.F3);
        Assert.True(RuntimeMenu.IsPaused);

        RuntimeMenu.NavigateBack();
        Assert.False(RuntimeMenu.IsPaused);
    }

    [Fact]
    public void A_console_that_is_switched_off_ends_its_pause_and_can_be_switched_on_again()
    {
        Press(Key.F3);
        StateCommand.RaiseGameState("DebugToggleMenus", false);
        // Were the key still live after the switch-off, this press would open the console again
        // and pause the game.
        Press(Key.F3);
        Assert.False(RuntimeMenu.IsPaused);

        Play("$state(DebugToggleMenus, on)");
        Press(Key.F3);
        Assert.True(Console.IsWindowVisible);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_form_blocks_shortcuts_and_leaves_the_pause_as_it_found_it(bool wasPaused)
    {
        // Set before the form opens, because this is the value that closing it must bring back:
        // true stays true, false returns to false, although the game is paused in both cases while
        // the form is open.
        RuntimeMenu.IsPaused = wasPaused;
        StateCommand.RaiseGameState("ShowFeedbackForm", false);
        Press(Key.F3);
        Assert.Equal((true, true, false), (RuntimeMenu.IsPaused, RuntimeGameState.IsInTextInputMode, Console.IsWindowVisible));
        Assert.False(CustomGameLogic.Instance.knownIssuesButton!.GameObject.IsActive);

        Press(Key.Escape);
        Assert.Equal((wasPaused, false, false), (RuntimeMenu.IsPaused, RuntimeGameState.IsInTextInputMode, Form.IsOpen));
    }

    [Fact]
    public void Tab_moves_between_the_forms_fields_and_the_buttons_that_can_be_pressed()
    {
        Form.Show();
        Run.Frames();
        // The third press arrives at Summary, so the cycle has three stops and passes over Submit.
        // Filling in the details adds Submit between Details and Close.
        Assert.Equal(["Details", "Close", "Summary"], PressTab(3));
        Form.detailsField.Value = "It sticks";
        Run.Frames();
        Assert.Equal(["Details", "Submit", "Close"], PressTab(3));
        // Shift stays down for the presses that follow, so from Close the focus walks backwards to
        // Submit and then Details.
        Input.Keyboard.Press(Key.LeftShift);
        Assert.Equal(["Submit", "Details"], PressTab(2));
        Assert.True(Form.detailsField.IsEditing);

        string[] PressTab(int times) =>
            [
                .. Enumerable
                    .Range(0, times)
                    .Select(_ =>
                    {
                        Press(Key.Tab);
                        return EventSystem.Current!.Selected!.Name;
                    }),
            ];
    }

    [Fact]
    public void Each_report_is_a_folder_of_its_own_beside_the_saves_and_the_form_says_where()
    {
        ObjectiveUtils.AddValue(0, ObjectiveStateValue.Started);
        // The summary holds a path separator and a non-ASCII letter. It must not lead the folder
        // out of the storage, yet it appears unchanged in the report. The line break in the
        // details is kept in report.txt but becomes a space in the action log.
        string first = Submit("../Tür", "It\nsticks");
        Assert.Equal(Path.GetFullPath(Storage.Folder).TrimEnd('/'), Path.GetDirectoryName(first));
        Assert.Equal(
            ["../Tür", "", "It", "sticks", "", "Additional Info", "Version: 1.0"],
            File.ReadAllLines(Path.Combine(first, "report.txt"))
        );
        Assert.Equal("Find the key: Active", File.ReadAllText(Path.Combine(first, "objectives.txt")));
        Assert.Contains("Submitting feedback (../Tür): \"It sticks\"", File.ReadAllText(Path.Combine(first, "actions.txt")));

        Assert.NotEqual(first, Submit("Again", ""));
    }

    [Fact]
    public void A_report_has_no_attachments_without_objectives_and_action_logging()
    {
        // No objective has been started here, so objectives.txt is absent too and only the report
        // itself remains.
        SettingsResolver.Settings.IsActionLoggingEnabled = false;
        Assert.Equal(["report.txt"], Directory.GetFiles(Submit("Nice", "")).Select(Path.GetFileName));
    }

    [Fact]
    public void A_report_that_cannot_be_written_says_so_and_keeps_the_text()
    {
        Run.AllowsErrors = true;
        string folder = Path.TrimEndingDirectorySeparator(Directory.CreateDirectory(Storage.Folder).FullName);
        Directory.Delete(folder, recursive: true);
        // A file now has the name of the storage folder, so no report folder can be created
        // beneath it. The directory is restored before the asserts, so it is back even if one of
        // them fails.
        File.WriteAllText(folder, "");

        Form.Show();
        Form.summaryField.Value = "Stuck";
        Form.Submit();
        File.Delete(folder);
        Directory.CreateDirectory(folder);

        Assert.Equal((true, false, "Stuck"), (Form.failedMessage.IsActive, Form.savedMessage.IsActive, Form.summaryField.Value));
        Assert.Single(Run.Errors);
    }

    [Fact]
    public void Closing_the_form_does_not_run_the_game_under_a_menu_that_has_opened_meanwhile()
    {
        Form.Show();
        RuntimeMenu.NavigateTo(RuntimeMenu.PauseMenu);
        // The menu opened after the form, so hiding the form must leave the pause to the menu,
        // which ends it on NavigateBack.
        Form.Hide();
        Assert.True(RuntimeMenu.IsPaused);

        RuntimeMenu.NavigateBack();
        Assert.False(RuntimeMenu.IsPaused);
    }

    /// <summary>
    /// Sends a report and returns the text that the form shows, which callers use as the folder's
    /// path. Asserting the saved message first makes a failed save surface here and not later as a
    /// missing file.
    /// </summary>
    private static string Submit(string summary, string details)
    {
        Form.Show();
        Form.summaryField.Value = summary;
        Form.detailsField.Value = details;
        Form.Submit();
        Assert.True(Form.savedMessage.IsActive);
        return Form.resultText.Text;
    }
}
