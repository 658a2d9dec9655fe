namespace TLW.Tests;

public class CursorTests
{
    private readonly Texture _pointer = new(8, 8),
        _walk = new(8, 8),
        _wait = new(8, 8);

    [Fact]
    public void The_cursor_shows_what_a_click_will_do()
    {
        using var run = OpenMarket();
        TestRun.PointAt(new Vector2(2, 1));
        run.Frames(2);
        DrawItem cursor = Drawn(_walk);
        Assert.Equal(Input.Mouse.Position, Middle(cursor.Area));

        TestRun.PointAt(new Vector2(2, 4));
        run.Frames(2);
        Drawn(_pointer);
        Assert.False(Cursor.IsVisible);

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        run.Frames(2);
        Drawn(_wait);
    }

    [Fact]
    public void The_system_shows_the_cursor_when_it_can()
    {
        using var run = OpenMarket();
        KickStarter.cursorManager.cursorRendering = CursorRendering.Hardware;
        run.Frames(2);
        Assert.True(Cursor.IsVisible);
        Assert.Null(Find(_walk) ?? Find(_pointer));

        // It can't where a controller moves the cursor.
        KickStarter.settingsManager.inputMethod = InputMethod.KeyboardOrController;
        run.Frames(2);
        Assert.False(Cursor.IsVisible);
        Drawn(_walk);

        KickStarter.cursorManager.cursorDisplay = CursorDisplay.Never;
        run.Frames(2);
        Assert.False(Cursor.IsVisible);
        Assert.Null(Find(_walk));
    }

    [Fact]
    public void A_hardware_cursor_that_is_forced_to_software_is_drawn_around_the_pointer()
    {
        using TestRun run = OpenMarket();
        KickStarter.cursorManager.cursorRendering = CursorRendering.Hardware;
        KickStarter.cursorManager.cursorMode = CursorMode.ForceSoftware;
        Input.Mouse.MoveTo(new Vector2(300, 200));
        run.Frames(2);
        Rect area = (Find(_walk) ?? Drawn(_pointer)).Area;
        Assert.Equal(new Vector2(300, 200), new Vector2(area.X + area.Width / 2, area.Y + area.Height / 2));
    }

    private TestRun OpenMarket() => TestRun.Open("Scenes/Market", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            CursorManager cursors = KickStarter.cursorManager;
            cursors.allowMainCursor = true;
            cursors.allowWalkCursor = true;
            cursors.onlyWalkWhenOverNavMesh = true;
            cursors.pointerIcon.texture = _pointer;
            cursors.walkIcon.texture = _walk;
            cursors.waitIcon.texture = _wait;
        });

    private static DrawItem Drawn(Texture texture) => Find(texture) ?? throw new InvalidOperationException("It is not drawn.");

    private static DrawItem? Find(Texture texture)
    {
        foreach (DrawItem item in GameRun.Current.Picture.Items)
            if (item.Texture == texture)
                return item;
        return null;
    }

    private static Vector2 Middle(Rect area) => new(area.X + area.Width / 2, area.Y + area.Height / 2);
}
