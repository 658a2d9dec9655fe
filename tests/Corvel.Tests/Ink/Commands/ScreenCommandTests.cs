namespace Corvel.Tests;

public sealed class ScreenCommandTests : CommandTests
{
    [Theory]
    [InlineData("$state(ComDevice, on)", "ComDevice", true)]
    [InlineData("$state(Anything, off)", "Anything", false)]
    [InlineData("$inGameMenu(hide)", "InGameMenuEnabled", false)]
    public void A_state_reaches_its_listeners(string line, string state, bool isActive)
    {
        List<(string, bool)> heard = [];
        StateCommand.StateChanged += (name, value) => heard.Add((name, value));
        Run.Play(line);
        Assert.Equal([(state, isActive)], heard);
    }

    [Theory]
    [InlineData(false, false, "$menu(Hide, Inventory)")]
    [InlineData(true, false, "$menu(Hide, Inventory)", "$menu(show, inventory, false, async)")]
    [InlineData(false, true, "$menu(Lock, Inventory)", "$menu(Show, Inventory)")]
    [InlineData(true, false, "$menu(Lock, Inventory)", "$menu(Unlock, Inventory)")]
    public void A_menu_is_shown_hidden_and_locked(bool isOn, bool isLocked, params string[] lines)
    {
        Run.Play(lines);
        Menu menu = MenuUtils.GetMenu(MenuName.Inventory);
        Assert.Equal((isOn, isLocked), (menu.IsOn(), menu.isLocked));
    }

    [Fact]
    public void A_text_widget_gets_a_system_text_in_the_current_language()
    {
        SettingsResolver.Settings.TranslationSettings.SystemTranslations = [new() { Key = "Help_Mouse_Body", OriginalText = "Yes.", LineId = 2 }];
        TranslationUtils.SetLanguage(1);
        Run.Play("$textKey(Sign, Help_Mouse_Body)");
        Assert.Equal("Ja.", Get<UiText>("Sign").Text);
    }

    // A real address would start a browser; the engine's refusal shows that the link got that far.
    [Fact]
    public void A_link_is_handed_to_the_engine()
    {
        Run.Play("$url(httpx:nowhere)");
        Assert.Equal(["Not a web address: \"httpx:nowhere\"."], Run.Warnings);
    }

    [Fact]
    public void A_title_card_cannot_be_skipped_and_leaves_the_speech_settings_as_they_were()
    {
        SpeechManager speech = KickStarter.speechManager;
        Run.Start("Title: Act one");
        Run.Until(() => Run.Spoken.Count > 0);
        Assert.Equal((false, 0.5f), (speech.allowSpeechSkipping, speech.minimumDisplayTime));
        Run.UntilStoryRests();
        Assert.Equal((true, 0.2f), (speech.allowSpeechSkipping, speech.minimumDisplayTime));
    }
}
