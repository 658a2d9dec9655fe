/*
 * Checks which cursor texture ends up on screen as settings, the pointer, clicks and the selected
 * item change, and that the example scripts can drive clicks. The constructor gives every cursor
 * state a named 7 by 7 texture, and Drawn turns the last frame back into those names, so
 * expectations read as plain strings. The tests set Settings or Cursors first, then hover or
 * click, run frames and compare. Anything that needs a picture must go through NewTexture, or
 * Drawn will not see it.
 */
namespace TLW.Tests;

public class CursorChoiceTests : InteractionTest
{
    public CursorChoiceTests()
    {
        Cursors.allowMainCursor = Cursors.allowInteractionCursor = true;
        Cursors.pointerIcon.texture = NewTexture("pointer");
        Cursors.mouseOverIcon.texture = NewTexture("over");
        // Each verb icon is named after its own label, which is why the expected strings contain
        // texts such as Use and Talk to.
        foreach (CursorIcon icon in Cursors.cursorIcons)
            icon.texture = NewTexture(icon.label);
        InvItem key = KickStarter.inventoryManager.GetItem(KeyID)!;
        key.tex = NewTexture("key");
        key.activeTex = NewTexture("active key");
    }

    private static PlayerCursor PlayerCursor => KickStarter.playerCursor;

    /// <summary>
    /// The columns hold what is drawn after hovering and then after a right click. Side by side
    /// icons join with a plus and do not cycle. With RightClickCyclesModes, Use becomes Look at.
    /// When the verb is chosen first, the hotspot shows only the mouse-over icon until the right
    /// click picks Use.
    /// </summary>
    [Theory]
    [InlineData(TLW_InteractionMethod.ContextSensitive, LookUseCursorAction.DisplayBothSideBySide, "Use+Look at", "Use+Look at")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, LookUseCursorAction.DisplayUseIcon, "Use", "Use")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, LookUseCursorAction.RightClickCyclesModes, "Use", "Look at")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, LookUseCursorAction.DisplayUseIcon, "over", "Use")]
    public void A_hotspot_changes_the_cursor_within_one_frame_and_a_right_click_cycles_it(
        TLW_InteractionMethod method,
        LookUseCursorAction lookUse,
        string first,
        string second
    )
    {
        Settings.interactionMethod = method;
        Cursors.lookUseCursorAction = lookUse;
        Cursors.cycleCursors = true;
        Run.Frames();
        // The plain pointer has to be seen first, so that the next difference can only come from
        // moving onto the door.
        Assert.Equal("pointer", Drawn());
        TestRun.PointAt(AtDoor);
        Run.Frames();
        Assert.Equal(first, Drawn());
        Click(1);
        Assert.Equal(second, Drawn());
    }

    [Fact]
    public void Cycling_passes_through_the_verbs_and_the_last_item_in_both_directions()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        // This icon drops out of the cycle, so both expected strings pass directly between Use and
        // Talk to.
        Cursors.cursorIcons[1].dontCycle = true;
        SelectKey();
        Run.Frames();
        // The key is selected at the start, so the first step forward wraps to the pointer and the
        // fifth reaches it again. Going back from there, the first step is the key, and the fifth
        // ends on the key once more.
        Assert.Equal("pointer Use Talk to key pointer", Cycle(PlayerCursor.CycleCursors));
        Assert.Equal("key Talk to Use pointer key", Cycle(PlayerCursor.CycleCursorsBack));

        // The backward cycle has left the key selected, so this also shows that choosing a verb by
        // ID clears the selected item.
        PlayerCursor.SetCursorFromID(Talk);
        Assert.Equal((null, Talk), (Inventory.SelectedInstance, PlayerCursor.GetSelectedCursorID()));

        // Join pulls the lazy sequence one element at a time, so each step is drawn and read
        // before the next one is taken. The names are parted by spaces, and Talk to counts as one
        // name.
        string Cycle(System.Action step) =>
            string.Join(
                ' ',
                Enumerable
                    .Range(0, 5)
                    .Select(_ =>
                    {
                        step();
                        Run.Frames();
                        return Drawn();
                    })
            );
    }

    /// <summary>
    /// Simple swaps the texture for the active one, while Pulse draws both in the same frame, hence
    /// the joined name.
    /// </summary>
    [Theory]
    [InlineData(InventoryActiveEffect.None, "key")]
    [InlineData(InventoryActiveEffect.Simple, "active key")]
    [InlineData(InventoryActiveEffect.Pulse, "key+active key")]
    public void A_selected_item_looks_active_over_a_hotspot(InventoryActiveEffect effect, string expected)
    {
        Settings.inventoryActiveEffect = effect;
        SelectKey();
        Hover(AtNothing);
        Assert.Equal("key", Drawn());
        Hover(AtDoor);
        Assert.Equal(expected, Drawn());
    }

    [Fact]
    public void The_interface_cursor_follows_the_pointer_on_a_scaled_canvas_and_is_sent_only_changes()
    {
        GameObject template = new("UI cursor") { IsActive = false };
        template.Add<Canvas>();
        // The odd reference size makes canvas units differ from screen pixels, so a pointer
        // position copied without conversion would miss the tolerance below.
        template.Add<CanvasScaler>().Reference = new Vector2(400, 1000);
        FerrowUICursor component = template.Add<FerrowUICursor>();
        component.rawImageToControl = new GameObject("Image", template.Transform).Add<UiImage>();
        component.rectTransformToPosition = (RectTransform)component.rawImageToControl.Transform;
        Cursors.cursorRendering = CursorRendering.FerrowUI;
        Cursors.uiCursorPrefab = template;
        List<string?> sent = [];
        // Records one entry for each event, with null for an event that carries no texture.
        EventManager.OnSetHardwareCursor += (texture, _) => sent.Add(texture?.Name);

        // Initialising twice must not leave two cursors, because Single below throws if the
        // pointer texture is drawn more than once.
        PlayerCursor.OnInitialiseScene();
        PlayerCursor.OnInitialiseScene();
        Hover(AtNothing);
        Rect area = LastFrame.Items.Single(item => item.Texture?.Name == "pointer").Area;
        Assert.Equal(0, Vector2.Distance(Input.Mouse.Position, area.Centre()), 0.5f);

        Cursors.pointerIcon.ReplaceTexture(NewTexture("other"));
        // Several frames pass after each change, so a cursor that was sent again in each frame
        // would show up as repeated entries in the list.
        Run.Frames(3);
        PlayerCursor.ForceOffCursor = true;
        Run.Frames(3);
        Assert.Equal(["pointer", "other", null], sent);
        Assert.Equal(("", false), (Drawn(), Cursor.IsVisible));
    }

    /// <summary>
    /// The sheet has four cells but three frames, so a value of 3 must not turn up. Looping gives 0
    /// 1 2 0 1, skipping the first frame gives 1 2 1 2 1 from the very start, and ending on the
    /// last holds 2.
    /// </summary>
    [Theory]
    [InlineData(false, false, "0 1 2 0 1")]
    [InlineData(true, false, "1 2 1 2 1")]
    [InlineData(false, true, "0 1 2 2 2")]
    public void An_animated_icon_runs_through_its_sheet(bool skipsFirst, bool endsOnLast, string expected)
    {
        CursorIconBase icon = new()
        {
            texture = new Texture(2, 2),
            isAnimated = true,
            numFrames = 3,
            numRows = 2,
            numCols = 2,
            skipFirstFrameWhenLooping = skipsFirst,
            endAnimOnLastFrame = endsOnLast,
        };
        // Each cell is a single pixel holding its own frame number, counted from the top left. The
        // top row 0 1 therefore comes second in the array.
        new uint[] { 2, 3, 0, 1 }.CopyTo(icon.texture.Pixels); // rows from the bottom
        List<uint> frames = [];
        for (int i = 0; i < 5; i++)
        {
            // Reads before time advances, so the first entry is the frame at the start, and each
            // later one lies a quarter of a second further on.
            frames.Add(icon.GetAnimatedTexture()!.Pixels[0]);
            Run.Frames(1, seconds: 0.25f);
        }
        Assert.Equal(expected, string.Join(' ', frames));
    }

    [Fact]
    public void Resting_on_a_hotspot_clicks_it_once()
    {
        new GameObject("Dwell").Add<ClickByHoveringCursorExample>();
        Hover(AtDoor);
        Run.Seconds(0.5f);
        // Leaving the door must restart the wait. The two half seconds would otherwise add up to a
        // click before the next check, whereas the second rest only yields one after another 0.6
        // seconds.
        Hover(AtNothing);
        Hover(AtDoor);
        Run.Seconds(0.5f);
        Assert.Equal("", TakeNotes());
        Run.Seconds(0.6f);
        Assert.Equal("use", TakeNotes());
    }

    [Fact]
    public void The_example_interface_selects_and_uses_a_hotspot()
    {
        Settings.interactionMethod = TLW_InteractionMethod.CustomScript;
        Settings.hotspotDetection = HotspotDetection.CustomScript;
        new GameObject("Example").Add<CustomInteractionSystemExample>();
        foreach (string button in (string[])["Next Hotspot", "Next item", "Use on selected Hotspot"])
        {
            // The button is looked up by its text in the last frame, so it has to be drawn before
            // Single can find exactly one.
            Run.Frames(2);
            Rect area = LastFrame.Items.Single(item => item.Text == button).Area;
            Input.Mouse.MoveTo(area.Centre());
            Settings.inventoryDisableLeft = false;
            Click();
        }
        // The note comes from the key's button and not from the plain use button, which proves
        // that the item step took effect as well.
        Assert.Equal("key", TakeNotes());
    }

    [Fact]
    public void Input_and_cursor_allocate_nothing_in_a_steady_frame()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        PlayerCursor.SetCursorFromID(Talk);
        Hover(AtDoor);
        // Ten frames run before the measurement, so that allocations made once on entering the
        // hotspot do not count.
        Run.Frames(10);
        Assert.Equal(0, Allocated.By(() => Run.Frames(10)));
    }

    private static Texture NewTexture(string name) => new(7, 7) { Name = name };

    /// <summary>
    /// Width 7 is the mark of this class's own textures. Other drawn items are left out, the names
    /// keep the order of the frame's items, and nothing drawn gives an empty string.
    /// </summary>
    private static string Drawn() =>
        string.Join('+', LastFrame.Items.Where(item => item.Texture?.Width == 7).Select(item => item.Texture!.Name));
}
