/*
 * Opens the options screen and checks its keyboard navigation, the effect and storage of changed
 * options, the language choice and the use of stored options at the start. Settings that must be
 * in place before the game starts go in through the configure callback, while the cursor speed row
 * is switched on by an OnShow handler, which must be attached before NavigateTo. Values are
 * checked twice where possible, in the running game and in the ExtendedOptionsState kept in a
 * story variable.
 */
using TLW;
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class OptionsScreenTests
{
    [Theory]
    [InlineData(false, false, "LanguageButton Between BackButton")]
    [InlineData(true, false, "LanguageButton CursorSpeed Between BackButton")]
    [InlineData(true, true, "LanguageButton CursorSpeed Between VSync BackButton")]
    public void Navigation_passes_exactly_the_rows_shown(bool showsSpeed, bool showsVSync, string expected)
    {
        using var run = StoryRun.Open(configure: settings => settings.OptionsSettings.IsVSyncOptionVisible = showsVSync);
        OptionsUILogic.OnShow += display => display.ShowCursorSpeed = showsSpeed;
        NavigateTo(OptionsMenu);

        Assert.Equal(expected.Split(), Walk(optionsMenuLanguageButton.uiButton, MoveDirection.Down));
        // The way up must mirror the way down, so a hidden row may not be left in the links of its
        // neighbours in either direction.
        Assert.Equal(expected.Split().Reverse(), Walk(optionsMenuBackButton.uiButton, MoveDirection.Up));
    }

    [Fact]
    public void Changed_options_are_applied_and_stored()
    {
        using var run = StoryRun.Open(configure: settings => settings.OptionsSettings.IsVSyncOptionVisible = true);
        OptionsUILogic.OnShow += display => display.ShowCursorSpeed = true;
        NavigateTo(OptionsMenu);
        run.Frames();
        OptionsUILogic options = OptionsUILogic.Instance!;
        // Kept so that the test asks for a change from the initial state, whatever that state is.
        bool wasVSyncOn = OptionsUILogic.IsVsyncOn;

        run.ClickOn(options.vSyncToggle);
        // The slider value 2 gives a cursor speed of 5.1, the same pair that the test of stored
        // options expects at the start.
        options.cursorSpeedSlider.Value = 2;
        run.ClickOn(optionsMenuLanguageButton);
        run.ClickOn(LanguageSelectorUILogic.buttons[1]);

        ExtendedOptionsState stored = VariableUtils.GetExtendedOptionsState();
        Assert.Equal((!wasVSyncOn, !wasVSyncOn), (OptionsUILogic.IsVsyncOn, stored.IsVSyncEnabled));
        Assert.Equal(5.1f, KickStarter.settingsManager.simulatedCursorMoveSpeed, 0.001f);
        Assert.Equal(2, stored.CursorSpeed);
        Assert.Equal("German", options.languageImage.Sprite?.Name);
    }

    [Fact]
    public void A_first_language_chosen_outside_the_title_screen_leads_back_to_the_options()
    {
        using var run = StoryRun.Open();
        NavigateTo(OptionsMenu);
        run.ClickOn(optionsMenuLanguageButton);
        run.ClickOn(LanguageSelectorUILogic.buttons[1]);
        run.Frames(5);

        // The language selector must not stay in the history, or going back would lead into it
        // again.
        Assert.Equal([OptionsMenu], navHistory);
        Assert.Equal(1, VariableUtils.GetExtendedOptionsState().SelectedInitialLanguageId);
    }

    [Fact]
    public void Stored_options_are_applied_at_the_start()
    {
        using var run = StoryRun.Open(configure: _ =>
        {
            // The state is stored as JSON in the text of a variable found by its label, so it has
            // to be written there before the start reads it.
            string name = VariableUtils.GetLibraryVarName(LibraryVariable.ExtendedOptionsState);
            ExtendedOptionsState stored = new() { CursorSpeed = 2, IsVSyncEnabled = false };
            KickStarter.variablesManager.vars.Find(variable => variable.label == name)!.textVal = JsonUtils.Serialize(
                stored,
                JsonUtils.Usage.ExtendedOptionsState
            );
        });

        Assert.False(OptionsUILogic.IsVsyncOn);
        Assert.Equal(5.1f, KickStarter.settingsManager.simulatedCursorMoveSpeed, 0.001f);
    }

    /// <summary>
    /// Yields the starting control first and then follows Next in one direction until it gives
    /// null, so the chain must have an end.
    /// </summary>
    private static IEnumerable<string> Walk(UiControl? from, MoveDirection direction)
    {
        for (UiControl? control = from; control is not null; control = control.Next(direction))
            yield return control.Name;
    }
}
