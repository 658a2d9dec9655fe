/*
 * Opens the Market scene and checks whether the cursor is drawn by the game, shown by the system
 * or hidden. OpenMarket sets up three separate textures for pointer, walk and wait, and each test
 * looks for them in the last frame while Cursor.IsVisible tells about the system cursor. Settings
 * are changed while the scene runs, and frames must pass before each check.
 */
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
        // This point lies on the navigation mesh and the next one, at height 4, does not, which is
        // what switches between the walk and pointer textures.
        TestRun.PointAt(new Vector2(2, 1));
        run.Frames(2);
        // AreaOf gives null when the texture is not drawn, so this fails for a missing cursor as
        // well as for a misplaced one.
        Assert.Equal(Input.Mouse.Position, LastFrame.AreaOf(_walk)?.Centre());

        TestRun.PointAt(new Vector2(2, 4));
        run.Frames(2);
        Assert.True(LastFrame.Shows(_pointer));
        Assert.False(Cursor.IsVisible);

        // The pointer has not moved, so only the cutscene can bring up the wait texture.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        run.Frames(2);
        Assert.True(LastFrame.Shows(_wait));
    }

    [Fact]
    public void A_hardware_cursor_is_shown_unless_a_controller_moves_it_or_it_is_hidden()
    {
        using var run = OpenMarket();
        KickStarter.cursorManager.cursorRendering = CursorRendering.Hardware;
        run.Frames(2);
        Assert.True(Cursor.IsVisible);
        Assert.False(LastFrame.Shows(_walk) || LastFrame.Shows(_pointer));

        // A cursor that a controller moves is always drawn in software.
        KickStarter.settingsManager.inputMethod = InputMethod.KeyboardOrController;
        run.Frames(2);
        Assert.False(Cursor.IsVisible);
        Assert.True(LastFrame.Shows(_walk));

        // Never has to win over the controller case above, so neither kind of cursor may remain.
        KickStarter.cursorManager.cursorDisplay = CursorDisplay.Never;
        run.Frames(2);
        Assert.False(Cursor.IsVisible);
        Assert.False(LastFrame.Shows(_walk));
    }

    [Fact]
    public void A_hardware_cursor_that_is_forced_to_software_is_drawn_around_the_pointer()
    {
        using TestRun run = OpenMarket();
        KickStarter.cursorManager.cursorRendering = CursorRendering.Hardware;
        KickStarter.cursorManager.cursorMode = CursorMode.ForceSoftware;
        Input.Mouse.MoveTo(new Vector2(300, 200));
        run.Frames(2);
        // Either texture will do, because the test is about the position and not about what lies
        // under the pointer.
        Rect area = Assert.NotNull(LastFrame.AreaOf(_walk) ?? LastFrame.AreaOf(_pointer));
        Assert.Equal(new Vector2(300, 200), area.Centre());
    }

    private TestRun OpenMarket() => TestRun.Open("Scenes/Market", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            CursorManager cursors = KickStarter.cursorManager;
            cursors.allowMainCursor = true;
            cursors.allowWalkCursor = true;
            // Without this the walk cursor would not depend on the mesh, and the two points of the
            // first test could not be told apart.
            cursors.onlyWalkWhenOverNavMesh = true;
            cursors.pointerIcon.texture = _pointer;
            cursors.walkIcon.texture = _walk;
            cursors.waitIcon.texture = _wait;
        });
}
