/*
 * Checks how menu state is written into the main save data as text and read back from it. The
 * tests save or hand-write such strings, load them and look at the live menus and journals.
 * Entries are joined by "|", and their parts by ":". Loading has to cope with ids that no longer
 * exist and with pieces that cannot be read.
 */
namespace TLW.Tests;

public class MenuSaveStateTests
{
    [Fact]
    public void Locks_and_visibility_are_written_and_restored()
    {
        using var run = TestRun.Open("Yard");
        TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuLabel(), new MenuLabel { isVisible = false }));
        TestMenus.Add(new Menu { id = 1, isLocked = true });
        TestMenus.Add(new Menu { id = 4, appearType = AppearType.DuringGameplay });
        List<Menu> menus = PlayerMenus.GetMenus();
        menus[0].TurnOn();

        MainData saved = KickStarter.playerMenus.SaveMainData(new MainData());
        Assert.Equal("0:False|1:True|4:False", saved.menuLockData);
        // Menu 4 is left out because its appearType, not the player, decides when it is on.
        Assert.Equal("0:True|1:False", saved.menuVisibilityData);
        Assert.Equal("0:0=True+1=False", saved.menuElementVisibilityData);

        // Turns each saved value around, so that the checks after loading can only pass if the
        // load put them back.
        menus[0].TurnOff();
        menus[0].elements[1].IsVisible = true;
        menus[1].isLocked = false;
        menus[1].TurnOn();
        // Adds an unknown element, an unreadable piece, an unknown menu and an empty entry.
        // Loading has to skip them and still apply the valid parts.
        saved.menuElementVisibilityData += "+9=True+junk|77:0=False|:";
        KickStarter.playerMenus.LoadMainData(saved);

        Assert.True(menus[0].IsOn());
        Assert.Single(menus[0].visibleElements);
        Assert.True(menus[1].isLocked);
        // Menu 1 was on and unlocked just before loading, so both its lock and its off state come
        // from the save.
        Assert.False(menus[1].IsEnabled());
    }

    [Fact]
    public void A_menu_with_a_saves_list_is_closed_by_loading_without_running_its_list()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(MenuSource.Talewright, new MenuSavesList());
        menu.actionListOnTurnOff = Assets.Find<ActionListAsset>("Lists/Cutscene");

        // The menu is saved while it is on, yet loading has to leave it closed, and a warning
        // takes the place of its turn-off list.
        KickStarter.playerMenus.LoadMainData(KickStarter.playerMenus.SaveMainData(new MainData()));

        Assert.False(menu.IsEnabled());
        Assert.False(KickStarter.actionListAssetManager.IsListRunning(menu.actionListOnTurnOff));
        Assert.Contains("(Cutscene) was not run", run.Logged(LogKind.Warning).Last());
    }

    /// <summary>
    /// Each string holds menu, element, line ids joined by "~", and the page on show. Page 9 of two
    /// becomes 2, and page 0 becomes 1 if there are pages. Line -1 is skipped, while 5*Given brings
    /// its own text. An empty list clears the journal, but 3 (not a journal entry) and 77 (unknown)
    /// give no usable page, so the designed one stays.
    /// </summary>
    [Theory]
    [InlineData("0:0:2~1:9", "Second,First", 2)]
    [InlineData("0:0:1~-1~5*Given:0", "First,Given", 1)]
    [InlineData("0:0::0", "", 0)]
    [InlineData("0:0:3~77:2", "Designed", 1)]
    public void A_journal_is_rebuilt_from_its_lines(string saved, string pages, int showPage)
    {
        using var run = TestRun.Open("Yard");
        KickStarter.speechManager.lines =
        [
            new SpeechLine
            {
                lineID = 1,
                text = "First",
                textType = TLW_TextType.JournalEntry,
            },
            new SpeechLine
            {
                lineID = 2,
                text = "Second",
                textType = TLW_TextType.JournalEntry,
            },
            new SpeechLine { lineID = 3, text = "Spoken" },
        ];
        Texture picture = new(2, 2);
        MenuJournal definition = new()
        {
            pages =
            [
                new JournalPage
                {
                    lineID = 1,
                    text = "Designed",
                    texture = picture,
                },
            ],
        };
        var journal = (MenuJournal)run.ShowMenu(MenuSource.Talewright, definition).elements[0];

        KickStarter.playerMenus.LoadMainData(new MainData { menuJournalData = saved });

        Assert.Equal(pages, string.Join(',', journal.pages.Select(page => page.text)));
        Assert.Equal(showPage, journal.showPage);
        Assert.All(journal.pages, page => Assert.Equal(page.lineID == 1, page.texture == picture));
    }
}
