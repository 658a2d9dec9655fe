/*
 * Plays lines that change what the player sees: state events, menus, texts, documents, player
 * buttons and title cards. Tests that only need the result use Run.Play; those that must look
 * while a menu or card is still open use Run.Start and then advance with Run.Seconds or Run.Until.
 * The constructor hands AddSprite to the base class, which gives the title data test a sprite it
 * can find by name.
 */
namespace Corvel.Tests;

public sealed class ScreenCommandTests() : CommandTest(_ => AddSprite())
{
    /// <summary>
    /// $state passes on whatever name it is given, as "Anything" shows. $inGameMenu has no event of
    /// its own and arrives as the state InGameMenuEnabled.
    /// </summary>
    [Theory]
    [InlineData("$state(ComDevice, on)", "ComDevice", true)]
    [InlineData("$state(Anything, off)", "Anything", false)]
    [InlineData("$inGameMenu(hide)", "InGameMenuEnabled", false)]
    public void A_state_reaches_its_listeners(string line, string state, bool isActive)
    {
        List<(string, bool)> heard = [];
        // Attached before the line plays, or the event would be missed. Comparing the whole list
        // also proves that the event is raised exactly once.
        StateCommand.StateChanged += (name, value) => heard.Add((name, value));
        Run.Play(line);
        Assert.Equal([(state, isActive)], heard);
    }

    /// <summary>
    /// Menu and action names are matched without regard to case. A locked menu ignores Show until
    /// it is unlocked, so the same Show that fails in the third case works in the fourth.
    /// </summary>
    [Theory]
    [InlineData(false, false, "$menu(Show, Inventory)", "$menu(Hide, Inventory)")]
    [InlineData(true, false, "$menu(Hide, Inventory)", "$menu(show, inventory, false, async)")]
    [InlineData(false, true, "$menu(Lock, Inventory)", "$menu(Show, Inventory)")]
    [InlineData(true, false, "$menu(Lock, Inventory)", "$menu(Unlock, Inventory)", "$menu(Show, Inventory)")]
    public void A_menu_is_shown_hidden_and_locked(bool isOn, bool isLocked, params string[] lines)
    {
        Run.Play(lines);
        Menu menu = MenuUtils.GetMenu(MenuName.Inventory);
        Assert.Equal((isOn, isLocked), (menu.IsOn(), menu.isLocked));
    }

    [Fact]
    public void A_text_widget_gets_a_system_text_in_the_current_language()
    {
        SettingsResolver.Settings.TranslationSettings.SystemTranslations =
        [
            new()
            {
                // The command looks the entry up by Key. LineId 2 then leads to the translation
                // "Ja.", while OriginalText is what language 0 would show.
                Key = "Help_Mouse_Body",
                OriginalText = "Yes.",
                LineId = 2,
            },
        ];
        // Switched before the line plays, because the text is fetched in the language that is
        // current at that moment.
        TranslationUtils.SetLanguage(1);
        Run.Play("$textKey(Sign, Help_Mouse_Body)");
        Assert.Equal("Ja.", Get<UiText>("Sign").Text);
    }

    [Fact]
    public void A_callout_shows_a_system_text()
    {
        SettingsResolver.Settings.TranslationSettings.SystemTranslations =
        [
            new()
            {
                // No language is set in this test, so the callout shows OriginalText itself.
                Key = "Help_Mouse_Body",
                OriginalText = "Yes.",
                LineId = 2,
            },
        ];
        Run.Play("$callout(Help_Mouse_Body, true)");
        // Waits relative to DisplayTime, so the test still holds if that constant is changed.
        Run.Seconds(CalloutUILogic.DisplayTime + 1);
        Assert.True(RuntimeMenu.CalloutMenu.IsOn(), "An error stays longer than an ordinary message.");
        Assert.Equal("Yes.", Scenes.Find<CalloutUILogic>()!.calloutText.Text);
    }

    [Theory]
    [InlineData("Load", "$navigateTo(Load)")]
    [InlineData("Document", "$document(Journal, None)")]
    public void A_modal_menu_holds_the_section_until_it_is_closed(string title, string line)
    {
        // Started rather than played to the end, since the story cannot come to rest while the
        // menu is open. One second is far more than the 0.1 pause, so the empty Spoken list proves
        // that the menu is what holds the line back. It is spoken only after NavigateBack.
        Run.Start(line, "<< 0.1", "p: Read.");
        Run.Seconds(1);
        Assert.True(MenuUtils.GetMenuByName(title)!.IsOn());
        Assert.Empty(Run.Spoken);
        RuntimeMenu.NavigateBack();
        Run.UntilStoryRests();
        Assert.Equal(["Ann: Read."], Run.Spoken);
    }

    [Fact]
    public void On_the_title_screen_the_story_goes_on_and_can_clear_the_navigation()
    {
        // Play returns here although the Load menu is still open, which is the difference from an
        // ordinary scene, where the same line holds the section.
        Run.Play("$nextScene(_TitleScreen)", "$navigateTo(Load)");
        Assert.True(RuntimeMenu.LoadMenu.IsOn());
        Run.Play("$navigateClear()");
        Assert.True(RuntimeMenu.LoadMenu.IsOff());
    }

    [Fact]
    public void An_automated_playthrough_opens_no_document()
    {
        RuntimeGameState.IsRunningAutomation = true;
        // Nobody would close the document in an automated run, so Play also has to return without
        // a NavigateBack.
        Run.Play("$document(Journal, Pausing)");
        Assert.True(RuntimeMenu.DocumentMenu.IsOff());
    }

    [Fact]
    public void The_player_buttons_follow_the_story_and_can_draw_attention()
    {
        Run.Play("$inGameMenu(show)", "$playerButton(Bo, attention)");
        // Bo's button is the second of three, and the two others must stay still.
        Assert.Equal(
            [false, true, false],
            RuntimeMenu.playerButtons.Select(button => button.LogicComponent!.attentionTimeline!.IsPlaying)
        );

        RuntimeInk.SetVar("playersEnabled", false);
        // The buttons are read after this command, which makes them take over the changed
        // variable.
        Run.Play("$updatePlayerButtons()");
        Assert.DoesNotContain(RuntimeMenu.playerButtons, button => button.IsPlayerEnabled);
    }

    [Fact]
    public void Title_data_waits_for_the_next_card()
    {
        Run.Play("$nextTitleData(English, 40)");
        // Compares with a newly built value, so NextTitleData has to keep its equality by value.
        // The sprite "English" is the one AddSprite registers.
        Assert.Equal(new NextTitleData(SettingsResolver.GetSprite("English"), 40), RuntimeGameState.NextTitleData);
    }

    // A real address would start a browser; the engine's warning proves that it received the link.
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
        // The stricter settings apply only during the card, so they are read once its text has
        // been spoken and again after the story rests: skipping goes from false to true, the
        // minimum time from 0.5 back to 0.2.
        Run.Until(() => Run.Spoken.Count > 0);
        Assert.Equal((false, 0.5f), (speech.allowSpeechSkipping, speech.minimumDisplayTime));
        Run.UntilStoryRests();
        Assert.Equal((true, 0.2f), (speech.allowSpeechSkipping, speech.minimumDisplayTime));
    }

    /// <summary>
    /// Puts the sprite into the reference list of the template, so that it can be asked for as
    /// "English". The title data test fails without it.
    /// </summary>
    private static void AddSprite() =>
        Assets
            .Find<GameObject>("Templates/ExtendedPersistentLogic")!
            .Get<GameAssetReferences>()!
            .sprites.Add(Assets.Find<Sprite>("Menus/English")!);
}
