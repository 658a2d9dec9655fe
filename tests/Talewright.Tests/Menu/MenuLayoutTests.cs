/*
 * Checks where menus, elements and slots end up, mostly as exact pixels. The expected numbers rest
 * on a screen of 1280 by 720, and sizes and gaps given to a menu's own layout are percentages of
 * it. Tests either read rectangles straight after showing a menu or move something, such as the
 * cursor or the player, and run frames until the menu has followed. Menus drawn by the engine and
 * menus on a canvas take their position from different settings, so tests that cover both set
 * both.
 */
namespace TLW.Tests;

public class MenuLayoutTests
{
    /// <summary>
    /// A button of 10 by 10 pixels at a pixel position, which keeps the expected rectangles easy to
    /// work out by hand.
    /// </summary>
    private static MenuButton Block(float x = 0, float y = 0) =>
        new()
        {
            sizeType = TLW_SizeType.AbsolutePixels,
            slotSize = new Vector2(10),
            positionType = TLW_PositionType2.AbsolutePixels,
            relativePosition = new Vector2(x, y),
        };

    [Fact]
    public void An_automatic_menu_wraps_its_elements_and_their_gaps()
    {
        using var run = TestRun.Open("Yard");
        MenuLabel row = new() { sizeType = TLW_SizeType.Manual, slotSize = new Vector2(25, 10) };
        Menu definition = TestMenus.Define(MenuSource.Talewright, row, new MenuLabel { isVisible = false }, row.DuplicateSelf());
        definition.spacing = 2.5f;
        Menu menu = run.ShowMenu(definition);

        // A gap of 2.5 percent is 32 pixels and a row is 320 by 72. The second visible row starts
        // at 32 + 72 + 32 = 136, so the hidden label between them takes up neither a row nor a
        // gap.
        Assert.Equal(new Rect(32, 136, 320, 72), menu.elements[2].relativeRect);
        // Width is 32 + 320 + 32 = 384 and height is 32 + 72 + 32 + 72 + 32 = 240. Centring gives
        // (1280 - 384) / 2 = 448 and (720 - 240) / 2 = 240.
        Assert.Equal(new Rect(448, 240, 384, 240), menu.GetRect());
    }

    /// <summary>
    /// Slots are 10 wide with gaps of 2, so three in a line take 34 and the third starts at 24.
    /// Seven slots in a grid fill rows of three, which puts the last one alone at the start of the
    /// third row, at (0, 24).
    /// </summary>
    [Theory]
    [InlineData(ElementOrientation.Grid, 7, 34, 34, 0, 24)]
    [InlineData(ElementOrientation.Grid, 2, 24, 10, 12, 0)]
    [InlineData(ElementOrientation.Horizontal, 3, 34, 10, 24, 0)]
    [InlineData(ElementOrientation.Vertical, 3, 10, 34, 0, 24)]
    public void Slots_flow_by_orientation(ElementOrientation flow, int slots, float width, float height, float lastX, float lastY)
    {
        using var run = TestRun.Open("Yard");
        MenuButton element = Block();
        element.orientation = flow;
        element.numSlots = slots;
        element.slotSpacing = 2;
        // The element belongs to no menu, so its size has to be worked out here, after the slot
        // count, spacing and orientation are set.
        element.RecalculateSize(MenuSource.Talewright);

        Assert.Equal(new Vector2(width, height), element.GetSize());
        Assert.Equal(new Rect(lastX, lastY, 10, 10), element.GetSlotRectRelative(slots - 1));
    }

    [Theory]
    [InlineData(TLW_PositionType.Manual)]
    [InlineData(TLW_PositionType.Aligned)]
    public void A_menu_in_the_corner_stays_inside_a_letterboxed_picture(TLW_PositionType positionType)
    {
        using var run = TestRun.Open("Yard", Pillarbox);
        Menu definition = TestMenus.Define(MenuSource.Talewright, Block());
        definition.positionType = positionType;
        // 100 percent both ways asks for the bottom right corner and serves the Manual row; the
        // alignment below serves the Aligned row.
        definition.manualPosition = new Vector2(100);
        definition.alignment = TextAlign.BottomRight;
        Rect rect = run.ShowMenu(definition).GetRect();

        // The 4:3 picture is 960 wide and has bars of 160 on both sides, so its right edge is at
        // 1280 - 160 = 1120, not at 1280.
        Assert.Equal(1120, rect.X + rect.Width, 1f);
        Assert.Equal(720, rect.Y + rect.Height, 1f);
    }

    [Fact]
    public void A_canvas_is_scaled_and_anchored_to_the_playable_area()
    {
        using var run = TestRun.Open("Yard", Pillarbox);
        Menu definition = TestMenus.Define(MenuSource.FerrowUiPrefab, new MenuLabel());
        definition.canvas!.GameObject.Add<CanvasScaler>().Reference = new Vector2(1920, 1080);
        definition.canvas.GameObject.Add<AutoCorrectUIDimensions>().minAnchorPoint = Vector2.Zero;
        Menu menu = run.ShowMenu(definition);

        // The picture is 960 of 1280 pixels wide, so the reference grows by 4/3, from 1920 to
        // 2560. The left anchor moves in by one bar: 160 / 1280 = 0.125.
        Assert.Equal(2560, menu.runtimeCanvas!.GameObject.Get<CanvasScaler>()!.Reference.X, 4f);
        Assert.Equal(0.125f, menu.rectTransform!.AnchorMin.X, 0.002f);
    }

    [Fact]
    public void A_canvas_menu_follows_the_cursor_but_not_off_the_screen()
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(MenuSource.FerrowUiPrefab, new MenuLabel());
        definition.uiPositionType = UIPositionType.FollowCursor;
        Menu menu = run.ShowMenu(definition);

        Input.Mouse.MoveTo(new Vector2(1270, 400));
        run.Frames();

        // The cursor is 10 pixels from the right edge, so the menu is held back at 150 pixels from
        // it. Vertically there is room, and it stays within a pixel of the cursor.
        Assert.Equal(new Vector2(1130, 401), menu.rectTransform!.ScreenPoint);
    }

    [Fact]
    public void A_direction_selects_the_slot_that_is_nearest_ahead()
    {
        using var run = TestRun.Open("Yard");
        // Ids follow the order given here. Seen from block 0, block 1 is straight to the right but
        // 100 away, block 2 is about 50 away and 30 degrees off, and block 3 is only 20 away but
        // 70 degrees off. Going right picks block 2.
        Menu menu = run.ShowMenu(MenuSource.Talewright, Block(), Block(100, 0), Block(43, 25), Block(7, 19));
        menu.AutoSelect();

        // With scrolling locked the call still reports true, but the selection stays on block 0.
        Assert.True(menu.GetNextSlot(Vector2.UnitX, scrollingLocked: true));
        Assert.Equal(0, menu.selected_element!.ID);
        menu.GetNextSlot(Vector2.UnitX, scrollingLocked: false);
        Assert.Equal(2, menu.selected_element.ID);

        // Once the selected element is hidden, selecting again must move to a visible one, here
        // block 3.
        menu.selected_element.IsVisible = false;
        menu.AutoSelect();
        Assert.Equal(3, menu.selected_element.ID);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_menu_above_the_player_keeps_up_with_the_player(MenuSource source)
    {
        using var run = TestRun.OpenWithPlayers(1);
        Menu definition = TestMenus.Define(source, new MenuLabel());
        definition.positionType = TLW_PositionType.AbovePlayer;
        definition.uiPositionType = UIPositionType.AbovePlayer;
        definition.manualPosition = new Vector2(50, 50);
        definition.positionSmoothing = true;
        Menu menu = run.ShowMenu(definition);

        run.Player.Teleport(new Vector3(2, -2, 0));
        // Smoothing makes the menu trail behind the teleported player, so it gets a second to
        // catch up.
        run.Seconds(1);

        // Both points are brought into screen pixels before they are compared, with two pixels of
        // leeway.
        Vector2 head = KickStarter.CameraMain!.WorldToScreen(run.Player.GetSpeechWorldPosition()).AsVector2();
        Assert.InRange(Vector2.Distance(head, MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[0], 0))), 0, 2);
    }

    [Fact]
    public void A_canvas_in_the_world_stands_above_the_player_and_is_clicked_there()
    {
        using var run = TestRun.OpenRoom3D();
        Menu definition = TestMenus.Define(MenuSource.FerrowUiPrefab, new MenuToggle());
        definition.canvas!.Mode = CanvasMode.World;
        // Canvas units become world units here: at this scale, 200 of them span one unit of the
        // room.
        definition.canvas.Transform.LocalScale = new Vector3(0.005f);
        definition.uiPositionType = UIPositionType.AbovePlayer;
        Menu menu = run.ShowMenu(definition);
        // Kept to show that the click is taken by the toggle and does not also send the player
        // walking.
        Vector3 start = run.Player.Transform.Position;
        Assert.InRange(Vector3.Distance(run.Player.GetSpeechWorldPosition(), menu.rectTransform!.Position), 0, 0.05f);

        run.ClickSlot(menu.elements[0]);

        Assert.True(((MenuToggle)menu.elements[0]).isOn);
        Assert.InRange(Vector3.Distance(start, run.Player.Transform.Position), 0, 0.05f);
    }

    /// <summary>
    /// On a 1280 by 720 screen this leaves a picture of 720 * 4 / 3 = 960 pixels. The float divisor
    /// matters, since 4 / 3 in whole numbers would be 1.
    /// </summary>
    private static void Pillarbox(SettingsManager settings)
    {
        settings.aspectRatioEnforcement = AspectRatioEnforcement.Fixed;
        settings.wantedAspectRatio = 4 / 3f;
    }
}
