/*
 * Opens documents such as help, journal and credits through the menu navigation and checks which
 * page is shown, what it says, and whether the game is paused. Each test opens its own story run
 * and disposes of it at the end. The navigation and its history are static, so the tests call them
 * directly and read the result from the document menu's canvas or from the current document.
 */
using TLW;
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class DocumentPageTests
{
    /// <summary>
    /// Help has one page for each way of input, while QuickTravel has a single page that is shown
    /// under its own title.
    /// </summary>
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard, "Help", "Help_Mouse", "Help Mouse Body")]
    [InlineData(InputMethod.TouchScreen, "Help", "Help_Touch", "Help Touch Body")]
    [InlineData(InputMethod.KeyboardOrController, "Help", "Help_Gamepad", "Help Gamepad Header")]
    [InlineData(InputMethod.MouseAndKeyboard, "QuickTravel", "QuickTravel", "QuickTravel Instructions")]
    public void Only_the_matching_page_shows_and_closing_it_resumes(InputMethod method, string title, string page, string text)
    {
        using var run = StoryRun.Open();
        // Has to be set before navigating, since the page is chosen when the document opens.
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(method);
        NavigateToDocument(new Document { title = title });
        Assert.Equal(page, Assert.Single(ShownPages()).DocumentTitle);
        Assert.Equal(text, Texts()[0].Text);
        Assert.True(IsPaused && !SaveUtils.CanSave);

        run.ClickOn(documentBackButton);
        Assert.True(!IsPaused && SaveUtils.CanSave && InGameMenu.IsOn());
    }

    [Theory]
    [InlineData(0, "Help", "Journal")]
    [InlineData(0.1f, "Help", "Journal")]
    [InlineData(0.1f, "Journal", "Help")]
    public void A_blocking_document_cannot_be_left_but_the_story_may_replace_it(float fade, string first, string second)
    {
        using var run = StoryRun.Open(configure: _ => MenuDriver.UseFades(fade));
        NavigateToDocument(new Document { title = first }, DocumentBlockingType.PausingAndBlocking);
        // Longer than the longest fade of 0.1 seconds, so the clicks below meet a fully opened
        // page.
        run.Seconds(0.2f);
        // Three ways out are tried: the background, another menu and clearing the navigation. All
        // must leave the document menu as the only entry in the history.
        run.ClickOn(documentBackgroundButton);
        NavigateTo(PauseMenu);
        ClearNavigation();
        Assert.Equal([DocumentMenu], navHistory);
        Assert.Equal(["BackgroundButton"], DocumentMenu.ShownElements());

        // Opened without a blocking type, so the second document falls back to pausing only, and
        // the block of the first does not carry over.
        NavigateToDocument(new Document { title = second });
        run.Seconds(0.2f);
        Assert.StartsWith(second, Assert.Single(ShownPages()).DocumentTitle);
        Assert.Equal(DocumentBlockingType.Pausing, RuntimeGameState.CurrentDocumentBlockingType);
        Assert.True(IsPaused);
    }

    [Fact]
    public void Closing_a_document_over_the_pause_menu_keeps_the_game_paused()
    {
        using var run = StoryRun.Open();
        // The pause menu lies below the document in the history, so going back lands there and the
        // pause has to stay.
        NavigateTo(PauseMenu);
        ToggleHelpDocument(evenIfInCutscene: true);
        run.ClickOn(documentBackButton);
        Assert.True(PauseMenu.IsOn() && IsPaused);
    }

    [Fact]
    public void The_menu_shows_no_page_without_a_document()
    {
        using var run = StoryRun.Open();
        NavigateTo(DocumentMenu);
        Assert.Empty(ShownPages());
    }

    [Fact]
    public void The_journal_lists_the_objectives_anew_on_each_showing()
    {
        using var run = StoryRun.Open();
        ToggleDocument("Journal");
        Assert.Equal(["Journal Header", "Journal NothingRightNow"], Texts().Select(text => text.Text));
        Assert.IsType<UiScrollbar>(documentBackButton.uiButton!.Neighbours.Right);
        // Closes the journal again. Only the next showing can pick up the objectives added below,
        // as the list is built on opening.
        ToggleDocument("Journal");

        ObjectiveUtils.AddValue(0, ObjectiveStateValue.Started);
        ObjectiveUtils.AddValue(1, ObjectiveStateValue.Started);
        // Objective 1 was started and then completed, so it is struck through, while objective 0
        // stays plain.
        ObjectiveUtils.AddValue(1, ObjectiveStateValue.Completed);
        ToggleDocument("Journal");
        Assert.Equal(
            ["Underline Journal Header", "None * Find the key", "Strike * Open the door!"],
            Texts().Select(text => $"{text.Style.Marks} {text.Text}")
        );
    }

    [Fact]
    public void Backers_are_sorted_among_the_jokes_and_follow_the_credits()
    {
        using var run = StoryRun.Open();
        run.Service.CustomStrings["BackersList"] = ["Zed", " ", "bea"];
        run.Service.CustomStrings["Credits"] = ["Us"];
        NavigateToDocument(new Document { title = "BackersList" });
        string[] lines = Texts()[0].Text.TrimEnd().Split('\n');
        Assert.Equal(["<uppercase><u>BackersList Header</u></uppercase>", ""], lines[..2]);
        // Three characters are enough to tell a struck joke from a name. The blank backer is
        // dropped here, and "bea" comes before "Zed" despite its small letter.
        Assert.Equal(["<s>", "bea", "<s>", "<s>", "<s>", "<s>", "Zed"], lines[2..].Select(line => line[..3]));

        NavigateToDocument(new Document { title = "Credits" });
        // After the credits the backers keep the order of the service's list, and the blank entry
        // stays as a line.
        Assert.Equal("Us\nZed\n \nbea", Texts()[0].Text);
    }

    /// <summary>
    /// Without throwOnFail set to false, the test that expects no page could not get an empty list.
    /// </summary>
    private static List<DocumentBehaviour> ShownPages() =>
        Find.ComponentsInChildren<DocumentBehaviour>(DocumentMenu.runtimeCanvas!.GameObject, throwOnFail: false);

    /// <summary>
    /// Needs an open document; with none there is no object to search.
    /// </summary>
    private static List<UiText> Texts() => Find.ComponentsInChildren<UiText>(RuntimeGameState.CurrentDocument!.GameObject);
}
