/*
 * Checks how clicks, a stick, keys and a held button move the player in a flat 2D scene.
 * OpenMarket starts the scene with the shared settings and then the test's own, and the player
 * stands at the origin. The ground reaches 6 to either side and 3 up and down, which is where the
 * expected end points come from. Tests send input, let time pass and compare Place with a point or
 * a range, leaving room for the distance in which a character slows down.
 */
namespace TLW.Tests;

public class PlayerMovementTests
{
    [Theory]
    [InlineData(3, -1, 3, -1)]
    [InlineData(9, 0, 6, 0)] // beside the ground
    [InlineData(0.2f, 0, 0, 0)] // the player's own position
    public void A_click_sends_the_player_to_the_nearest_reachable_point(float x, float y, float endX, float endY)
    {
        using var run = OpenMarket();
        run.Click(new Vector2(x, y));
        run.Seconds(0.2f);
        Assert.False(run.Player.isRunning);
        run.Until(() => run.Player.charState == CharState.Idle, atMostSeconds: 5);
        // A click at (9, 0) is beyond the ground, so the player ends at its edge, (6, 0). The
        // tolerance of 0.4 allows for stopping a little short or past the point.
        Assert.Equal(0, Vector2.Distance(new Vector2(endX, endY), Place(run.Player)), 0.4f);
    }

    [Theory]
    [InlineData(DoubleClickMovement.MakesPlayerRun, true, true)]
    [InlineData(DoubleClickMovement.RequiredToWalk, false, false)]
    [InlineData(DoubleClickMovement.Disabled, true, false)]
    public void A_double_click_acts_as_configured(DoubleClickMovement meaning, bool walksAtOnce, bool runs)
    {
        using var run = OpenMarket(settings =>
        {
            settings.doubleClickMovement = meaning;
            settings.clickPrefab = Assets.Find<GameObject>("Characters/Footprint")!.Transform;
        });
        // The first click alone must start a walk and leave a marker, except where a double click
        // is required to walk; then it must do neither.
        run.Click(new Vector2(5, 0));
        GameObject? marker = KickStarter.playerMovement.ClickPrefabInstance;
        Assert.Equal(walksAtOnce, run.Player.IsPathfinding());
        Assert.Equal(walksAtOnce, marker.Alive());

        // Short enough for the next click to count as the second half of a double click.
        run.Seconds(0.1f);
        run.Click(new Vector2(5, 0));
        Assert.True(run.Player.IsPathfinding());
        Assert.Equal(runs, run.Player.isRunning);
        // A double click that makes the player run keeps the first click's marker. When double
        // clicks are disabled, the second click replaces it; when one is required to walk, there
        // was no marker before, so the two differ as well.
        Assert.Equal(runs, marker == KickStarter.playerMovement.ClickPrefabInstance);
    }

    [Theory]
    [InlineData(1, 0, DirectTurnMode.TurningCircle)]
    [InlineData(0, -1, DirectTurnMode.Snap)]
    [InlineData(-1, 1, DirectTurnMode.Independent)]
    public void A_stick_moves_the_player_in_screen_directions_within_the_walkable_area(float x, float y, DirectTurnMode turnMode)
    {
        using var run = OpenMarket(settings =>
        {
            settings.movementMethod = MovementMethod.Direct;
            settings.directTurnMode = turnMode;
        });
        run.Player.autoStickToNavMesh = true;
        Steer(new Vector2(x, y));
        run.Seconds(6);
        // Six seconds are enough to reach the edge, where the walkable area must hold the player.
        // A stick at (-1, 1) ends in the corner at (-6, 3), and one at (0, -1) ends at (0, -3).
        Assert.Equal(0, Vector2.Distance(new Vector2(x * 6, y * 3), Place(run.Player)), 0.3f);

        Steer(Vector2.Zero);
        run.Until(() => run.Player.charState == CharState.Idle, atMostSeconds: 1);
    }

    [Theory]
    [InlineData(MovementMethod.Direct)]
    [InlineData(MovementMethod.StraightToCursor)]
    public void A_steered_player_can_use_a_hotspot_at_the_edge_of_the_walkable_area(MovementMethod method)
    {
        using var run = OpenMarket(settings =>
        {
            settings.movementMethod = method;
            settings.destinationAccuracy = 1; // the walk ends a little past the marker
        });
        run.Player.autoStickToNavMesh = true;
        Hotspot stall = new GameObject("Stall").Add<Hotspot>();
        stall.walkToMarker = new GameObject("Marker").Add<Marker>();
        // The marker is right on the edge of the ground, so a walk that overshoots it would leave
        // the walkable area.
        stall.walkToMarker.Position = new Vector3(6, 0, 0);
        Interaction buy = new GameObject("Buy").Add<Interaction>();
        buy.actions = [new ActionNote("bought")];
        stall.provideUseInteraction = true;
        stall.useButtons =
        [
            new()
            {
                interaction = buy,
                playerAction = PlayerAction.WalkToMarker,
                faceAfter = true,
            },
        ];
        // The notes are static, and one left by an earlier test would end the wait below at once.
        ActionNote.Notes.Clear();

        stall.RunUseInteraction();
        run.Until(() => ActionNote.Notes.Contains("bought"), atMostSeconds: 8);
        // The purchase shows that the walk was completed. The extra time would reveal a player
        // that is pushed away or drifts off afterwards.
        run.Seconds(0.5f);
        Assert.InRange(run.Player.Transform.Position.X, 5.5f, 6);
    }

    [Fact]
    public void Keys_cancel_a_walk_started_by_a_click()
    {
        using var run = OpenMarket();
        run.Click(new Vector2(5, 0));
        // The mode changes while the clicked walk is still under way, so the keys meet a player
        // that already has a path.
        KickStarter.settingsManager.movementMethod = MovementMethod.Direct;
        Input.Keyboard.Press(Key.LeftArrow);
        Input.Keyboard.Press(Key.LeftShift);
        run.Seconds(1);
        Assert.Null(run.Player.activePath);
        Assert.True(run.Player.isRunning);
        // The click led to the right and the arrow leads to the left, so a negative X shows that
        // the keys won. The shift key accounts for the running.
        Assert.InRange(run.Player.Transform.Position.X, -6, -2);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    public void The_player_walks_to_the_cursor_while_the_button_is_held(float pathfindUpdateFrequency)
    {
        using var run = OpenMarket(settings =>
        {
            settings.movementMethod = MovementMethod.StraightToCursor;
            settings.pathfindUpdateFrequency = pathfindUpdateFrequency;
        });
        TestRun.PointAt(new Vector2(4, 0));
        Input.Mouse.Press(0);
        run.Seconds(0.7f);
        // The player has set off but is still well short of the cursor at 4, so the next move of
        // the mouse has to turn a walk that is in progress.
        Assert.InRange(run.Player.Transform.Position.X, 0.5f, 2);

        TestRun.PointAt(new Vector2(-4, 0));
        run.Seconds(1.5f);
        float x = run.Player.Transform.Position.X;
        Assert.InRange(x, -2.5f, 0);

        Input.Mouse.Release(0);
        run.Seconds(1);
        Assert.Equal(CharState.Idle, run.Player.charState);
        // The player may slow down over at most 0.7. Walking on to the cursor at -4 would take it
        // further than that, since X was no lower than -2.5 at the release.
        Assert.Equal(x, run.Player.Transform.Position.X, 0.7f);
    }

    [Fact]
    public void Steering_past_a_follower_and_a_bystander_allocates_nothing()
    {
        using var run = OpenMarket(settings => settings.movementMethod = MovementMethod.Direct);
        run.Player.autoStickToNavMesh = true;
        NPC bystander = run.AddCharacter();
        bystander.Transform.Position = new Vector3(6, 0, 0);
        bystander.moveOutOfPlayersWay = true;
        bystander.minPlayerDistance = 1;
        run.AddCharacter().FollowAssign(run.Player, false, 100, 1, 50, true, false);
        Steer(new Vector2(1, 0.5f));
        // A second of movement before the measurement lets everything that is set up only once be
        // allocated outside it.
        run.Seconds(1);
        Vector3 start = run.Player.Transform.Position;

        long allocated = Allocated.By(() =>
        {
            run.Player.Transform.Position = start; // not on to the floor's edge, if it is measured again
            run.Frames(60);
        });
        Assert.Equal(0, allocated);
    }

    [Fact]
    public void A_player_that_may_not_move_stays_in_place()
    {
        using var run = OpenMarket();
        Player player = run.Player;
        // All four directions are locked, so the click has no way left to move the player, and the
        // position must be exactly the origin.
        player.upMovementLocked = player.downMovementLocked = player.leftMovementLocked = player.rightMovementLocked = true;
        run.Click(new Vector2(3, -1));
        run.Seconds(0.5f);
        Assert.Equal(Vector2.Zero, Place(player));
    }

    [Theory]
    [InlineData(MovementMethod.PointAndClick)]
    [InlineData(MovementMethod.Direct)]
    [InlineData(MovementMethod.StraightToCursor)]
    public void The_player_cannot_walk_during_a_cutscene(MovementMethod method)
    {
        using var run = OpenMarket(settings => settings.movementMethod = method);
        // The pause outlasts the first attempt by half a second: TryToWalk takes one second of the
        // 1.5, and the wait after it covers the rest.
        Cutscenes.Start(ActionPause.CreateNew(1.5f));
        Assert.Equal(0, TryToWalk());

        // Nothing that was pressed meanwhile is remembered, and the same input works afterwards.
        Vector2 start = Place(run.Player);
        run.Seconds(1);
        // The player must not have moved since the attempt, even though the cutscene ended during
        // the wait; a click or steering that had been stored would show up here.
        Assert.Equal((GameState.Normal, start), (KickStarter.stateHandler.gameState, Place(run.Player)));
        Assert.True(TryToWalk() > 0.5f);

        // Uses the mouse and the stick together, so the same attempt suits all three movement
        // methods. Both are let go before it returns the distance covered, so nothing still held
        // can move the player later.
        float TryToWalk()
        {
            Vector2 from = Place(run.Player);
            TestRun.PointAt(new Vector2(5, 0));
            Input.Mouse.Press(0);
            Steer(Vector2.UnitX);
            run.Seconds(1);
            Input.Mouse.Release(0);
            Steer(Vector2.Zero);
            return Vector2.Distance(from, Place(run.Player));
        }
    }

    /// <summary>
    /// Drops the depth, because the 2D scene is walked in X and Y only.
    /// </summary>
    private static Vector2 Place(Char character) => character.Transform.Position.AsVector2();

    private static void Steer(Vector2 direction) => Rooms.Steer(direction.X, direction.Y);

    private static TestRun OpenMarket(Action<SettingsManager>? set = null)
    {
        TestRun run = TestRun.Open("Scenes/Market", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.verticalReductionFactor = 1;
            settings.PlayerPrefab.playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>();
            // Runs after the shared settings, so a test can override any of them.
            set?.Invoke(settings);
        });
        run.Seconds(0.2f); // clicks are ignored for a moment after a scene starts
        return run;
    }
}
