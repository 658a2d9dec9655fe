/*
 * Covers journals, documents, portraits and draggable elements by running real menus and looking
 * at what they draw. Journal tests change pages through direct shifts or through action lists,
 * then compare the visible texts and the pictures of the last frame. The drag test moves a
 * simulated mouse frame by frame and reads the offsets of the menu and its handle. Frames must
 * pass between a change and its check, which Shown takes care of for texts.
 */
namespace TLW.Tests;

public class JournalAndDragTests : ActionListTest
{
    public static TheoryData<MenuSource> Sources => TestMenus.Sources;

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_spread_shows_two_pages_and_the_picture_of_the_left_one(MenuSource source)
    {
        Texture picture = new(7, 7);
        MenuJournal definition = NewJournal();
        // The picture sits on page "c", so it may appear only once that page is the left one.
        definition.pages[2].texture = picture;
        Menu menu = Run.ShowMenu(
            source,
            definition,
            new MenuJournal
            {
                journalType = JournalType.DisplayExistingJournal,
                otherJournalTitle = "Left",
                pageOffset = 1,
            },
            new MenuGraphic { graphicType = TLW_GraphicType.PageTexture, linkedJournalElementName = "Left" }
        );
        var journal = (MenuJournal)menu.elements[0];
        Assert.Equal(("a b", false), (Shown(), LastFrame.Shows(picture)));
        // Five steps from the first page would run past the end. Without looping the shift stops
        // at "c", and the right-hand journal, one page further on, has nothing to show.
        journal.Shift(TLW_ShiftInventory.ShiftNext, false, 5);
        Assert.Equal(("c", true), (Shown(), LastFrame.Shows(picture)));
        // With looping on, one step beyond the last page leads back to the first spread.
        journal.Shift(TLW_ShiftInventory.ShiftNext, true, 1);
        Assert.Equal(("a b", false), (Shown(), LastFrame.Shows(picture)));
    }

    [Fact]
    public void Adding_and_removing_pages_keeps_a_page_in_view()
    {
        var journal = (MenuJournal)Run.ShowMenu(MenuSource.Talewright, NewJournal()).elements[0];
        Assert.Equal("b", After(ActionMenuState.CreateNew_RemoveJournalPage("Test", "Left", pageIndexToRemove: 0)));
        // Inserting at index 0 pushes "b" from index 0 to 1, and the view has to move with it
        // instead of switching to "new".
        Assert.Equal("b", After(ActionMenuState.CreateNew_AddJournalPage("Test", "Left", "new", 9, 0)));
        // The ID 9 is already taken by "new", so this page is not added; the page list checked
        // below has no "twice".
        Assert.Equal("b", After(ActionMenuState.CreateNew_AddJournalPage("Test", "Left", "twice", 9)));
        // Index 5 lies outside the three pages, and the removal changes nothing.
        Assert.Equal("b", After(ActionMenuState.CreateNew_RemoveJournalPage("Test", "Left", pageIndexToRemove: 5)));
        Assert.Equal(["new", "b", "c"], journal.pages.Select(page => page.text));
        Assert.Equal("c", After(ActionMenuJournal.CreateNew("Test", "Left", -1)));
        // The open page was the last one, so after the removal the view falls back to "b" rather
        // than pointing past the end.
        Assert.Equal("b", After(ActionMenuState.CreateNew_RemoveJournalPage("Test", "Left")));
        Assert.Equal(
            "",
            After(ActionMenuState.CreateNew_RemoveJournalPage("Test", "Left", RemoveJournalPageMethod.RemoveAllPages))
        );
        // A page added to an emptied journal comes into view at once, without a shift.
        Assert.Equal("only", After(ActionMenuState.CreateNew_AddJournalPage("Test", "Left", "only", 4)));

        string After(Action action)
        {
            NewList(action).Interact();
            return Shown();
        }
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_document_reopens_at_its_last_page_and_keeps_its_definition_whole(MenuSource source)
    {
        Document letter = new(1)
        {
            pages = NewJournal().pages,
            rememberLastOpenPage = true,
            texture = new Texture(7, 7),
        };
        KickStarter.inventoryManager.documents.Add(letter);
        KickStarter.runtimeDocuments.AddToCollection(letter);
        Menu definition = TestMenus.Define(
            source,
            new MenuJournal { journalType = JournalType.DisplayActiveDocument },
            new MenuGraphic { graphicType = TLW_GraphicType.DocumentTexture }
        );
        // The menu opens because a document is viewed, so it is only added here and OpenDocument
        // brings it up.
        definition.appearType = AppearType.OnViewDocument;
        Menu menu = TestMenus.Add(definition);
        KickStarter.runtimeDocuments.OpenDocument(letter);
        Assert.Equal(("a", true), (Shown(), LastFrame.Shows(letter.texture)));

        var journal = (MenuJournal)menu.elements[0];
        journal.Shift(TLW_ShiftInventory.ShiftNext, 1);
        // Empties the journal element of the menu, not the document. The three pages counted at
        // the end show that the two do not share one list.
        journal.RemoveAllPages();
        menu.TurnOff(false);
        Frames(2);
        KickStarter.runtimeDocuments.OpenDocument(letter);
        Assert.Equal(("b", 3), (Shown(), letter.pages.Count));
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_portrait_shows_whoever_speaks(MenuSource source)
    {
        NPC speaker = new GameObject("Ben").Add<NPC>();
        Texture portrait = speaker.portraitIcon.texture = new Texture(7, 7);
        Run.ShowMenu(source, new MenuGraphic { graphicType = TLW_GraphicType.DialoguePortrait });
        // Checked before anyone speaks, so the later match can come only from the speech.
        Assert.False(LastFrame.Shows(portrait));
        NewList(ActionSpeech.CreateNew(speaker, "Hello")).Interact();
        Frames(3);
        Assert.True(LastFrame.Shows(portrait));
    }

    [Theory]
    [InlineData(DragElementType.EntireMenu, 960)]
    [InlineData(DragElementType.SingleElement, 400)]
    public void A_drag_follows_the_pointer_and_stops_at_the_limits(DragElementType type, float limit)
    {
        MenuDrag definition = new()
        {
            title = "Handle",
            elementName = "Handle",
            dragType = type,
            sizeType = TLW_SizeType.AbsolutePixels,
            positionType = TLW_PositionType2.AbsolutePixels,
            slotSize = new Vector2(100, 40),
            dragRect = new Rect(0, 0, limit, 720),
        };
        Menu menuDefinition = TestMenus.Define(MenuSource.Talewright, definition);
        menuDefinition.sizeType = TLW_SizeType.AbsolutePixels;
        menuDefinition.manualSize = new Vector2(500, 100);
        menuDefinition.positionType = TLW_PositionType.Aligned;
        menuDefinition.alignment = TextAlign.TopLeft;
        Menu menu = Run.ShowMenu(menuDefinition);
        MenuElement handle = menu.elements[0];
        Run.Seconds(0.2f);
        Run.PointAtSlot(handle);
        Input.Mouse.Press(0);
        // Lets the press register on the handle before the pointer starts to move.
        Frames(1);

        MoveRight(2);
        // Two steps of 20 pixels give 40. Adding both offsets lets one check serve both drag
        // types, whichever of the two the drag changes.
        Assert.Equal(new Vector2(40, 0), menu.dragOffset + handle.dragOffset);
        // Another 800 pixels lead past either limit. The offset stops where the dragged thing
        // touches the edge: 960 - 500 = 460 for the menu, 400 - 100 = 300 for the handle.
        MoveRight(40);
        float draggedWidth = type == DragElementType.EntireMenu ? 500 : 100;
        Assert.Equal(new Vector2(limit - draggedWidth, 0), menu.dragOffset + handle.dragOffset);
        // The mouse button is still down here, so it is not a release that ended the drag.
        Assert.Null(KickStarter.playerInput.activeDragElement);

        // An offset of 460 would push the 500 wide menu out of a 640 wide screen; it has to be
        // pulled back to 140 or less.
        Run.Resize(640, 480);
        Assert.InRange(menu.GetRect().X + menu.dragOffset.X, 0, 640 - 500);

        void MoveRight(int steps)
        {
            for (int i = 0; i < steps; i++)
            {
                Input.Mouse.MoveTo(Input.Mouse.Position + new Vector2(20, 0));
                Frames(1);
            }
        }
    }

    /// <summary>
    /// Builds new pages on each call, so a test may change or remove them without touching another
    /// journal.
    /// </summary>
    private static MenuJournal NewJournal() => new() { title = "Left", pages = [new(1, "a"), new(2, "b"), new(3, "c")] };

    private string Shown()
    {
        // Waits until the change has been drawn. Tuples are evaluated from left to right, so where
        // Shown comes first, LastFrame beside it already refers to the newest frame.
        Frames(3);
        return string.Join(' ', TestMenus.ShownTexts());
    }
}
