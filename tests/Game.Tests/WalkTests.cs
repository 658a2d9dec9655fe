/*
 * Plays the game's first scene with simulated mouse, keyboard and gamepad and checks how the
 * player's character moves, turns, scales and is followed by the camera. Each test starts its own
 * Play: BeginNow leaves the opening running, while Begin is used where the character must be free
 * to walk. Input goes in through the Play or the Input devices, game time is then advanced, and
 * the result is read from the game's static state. Two games must therefore not overlap; dispose
 * one before the next begins.
 */
namespace Veskar.Tests;

public class WalkTests
{
    [Fact]
    public void The_game_begins_with_Parlo_coming_out_of_his_office()
    {
        using Play play = Play.BeginNow();
        // Looks half a second in, while the opening still has to be running, and then waits for it
        // to end.
        play.Seconds(0.5f);
        Assert.True(KickStarter.stateHandler.IsInCutscene());
        play.UntilFree();

        Assert.Equal("Parlo", Play.Player.GetName());
        Assert.Equal(new Vector2(-10.8f, -3.2f), Play.PlaceOf(Play.Player), Near);
        Assert.Equal("R", Play.Player.GetSpriteDirectionSuffix(ignoreFrameFlipping: true));
        Assert.Equal("Quay", Scenes.Active.Name);
    }

    [Fact]
    public void A_key_skips_the_opening_and_the_way_through_a_door_and_all_is_as_if_it_had_played()
    {
        Vector3 place;
        // The first game plays the opening in full and yields the place to compare with. The
        // braces end it before the second game starts, as both use the same static state.
        using (Play watched = Play.Begin())
            place = Play.Player.Transform.Position;

        using Play play = Play.BeginNow();
        play.Seconds(0.8f);
        play.Press(Key.Space);
        play.Seconds(0.3f);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
        // Skipping has to leave him where the opening would have, to within a tenth of a unit.
        Assert.True(Vector3.Distance(place, Play.Player.Transform.Position) < 0.1f);

        play.WalkTo(14, -2.2f);
        play.Click(16.5f, -1.75f);
        // The click sets off the way through the door. The key may be pressed only after that
        // cutscene has begun, or there would be nothing to skip.
        play.Until(KickStarter.stateHandler.IsInCutscene, atMostSeconds: 10);
        play.Press(Key.Space);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 5);
        play.UntilFree();
        Assert.Equal("Parlo", Play.Player.Name);
        Assert.Empty(Log.Lines);
    }

    [Fact]
    public void A_click_behind_the_crates_leads_round_them()
    {
        using Play play = Play.Begin();
        play.Click(-4.6f, -3.35f);
        play.UntilStanding();
        play.Click(-0.9f, -3.35f);

        // Start and target have the same height with the crates between them, so a straight path
        // would leave the walkable ground.
        PolygonCollider2D ground = KickStarter.sceneSettings.navMesh!.PolygonCollider2Ds[0];
        play.Until(
            () =>
            {
                Vector2 place = Play.PlaceOf(Play.Player);
                // Checked whenever the condition is polled, not just at the end: the nearest point
                // of the ground may be at most 0.03 units from him, so cutting a corner fails on
                // the way.
                Assert.Equal(0, Vector2.Distance(ground.Closest(place), place), 0.03f);
                return Play.Player.charState == CharState.Idle;
            },
            atMostSeconds: 10
        );
        Assert.Equal(new Vector2(-0.9f, -3.35f), Play.PlaceOf(Play.Player), Near);
    }

    [Fact]
    public void Who_is_farther_away_is_smaller_and_behind_what_stands_there()
    {
        using Play play = Play.Begin();
        // Both stops below share x = -2.6 and differ in y, so depth alone explains a change in
        // order or size. A lower order is drawn behind.
        int crates = Scenes.Find("Crates")!.Get<SpriteRenderer>()!.Order;

        play.Click(-2.6f, -2.4f);
        play.UntilStanding();
        Assert.True(Order() < crates);
        float size = Play.Player.Transform.LocalScale.Y;

        play.Click(-2.6f, -4.4f);
        play.UntilStanding();
        Assert.True(Order() > crates);
        // The size at the far place divided by that at the near one: 0.7 against 1 would pass,
        // equal sizes would not.
        Assert.InRange(size / Play.Player.Transform.LocalScale.Y, 0.6f, 0.85f);

        static int Order() => Play.Player.GameObject.Get<SkeletonAnimation>(Scope.Children)!.Order;
    }

    [Fact]
    public void A_double_click_makes_him_run_and_the_view_follows_him()
    {
        using Play play = Play.Begin();
        float view = KickStarter.CameraMain!.Transform.Position.X;
        play.Click(0.4f, -3);
        play.Seconds(0.1f);
        // The second click follows the first by 0.1 seconds at the same point, which makes it a
        // double click.
        play.Click(0.4f, -3);
        Assert.True(Play.Player.isRunning);
        play.UntilStanding();
        // The camera gets two more seconds to catch up after he has stopped.
        play.Seconds(2);
        Assert.InRange(KickStarter.CameraMain.Transform.Position.X - view, 7, 11);
    }

    [Fact]
    public void Keys_and_a_stick_steer_him_and_a_click_takes_over_again()
    {
        using Play play = Play.Begin();
        Vector2 start = Play.PlaceOf(Play.Player);
        Input.Keyboard.Press(Key.D);
        play.Seconds(1);
        Input.Keyboard.Release(Key.D);
        play.UntilStanding();
        Vector2 second = Play.PlaceOf(Play.Player);
        Assert.InRange(second.X - start.X, 1, 3);

        Input.Gamepad.Set("leftStick/x", -1);
        play.Seconds(1);
        Input.Gamepad.Set("leftStick/x", 0);
        play.UntilStanding();
        // The subtraction is turned round, because the stick moves him left and the distance
        // should come out positive.
        Assert.InRange(second.X - Play.PlaceOf(Play.Player).X, 1, 3);

        play.Click(-7, -3);
        play.UntilStanding();
        Assert.Equal(new Vector2(-7, -3), Play.PlaceOf(Play.Player), Near);
    }

    [Fact]
    public void Who_turns_round_shows_his_face_and_not_his_back()
    {
        using Play play = Play.Begin();
        play.Click(-6, -2.9f);
        play.UntilStanding();
        play.Click(-11, -2.6f); // a little farther away than he is

        // Collects the views he passes through and adds one only when it changes, so R, R, D, D, L
        // becomes "RDL". The target lies behind him and slightly farther away, which could tempt a
        // turn by way of his back.
        string seen = "";
        play.Until(
            () =>
            {
                string view = Play.Player.GetSpriteDirectionSuffix(ignoreFrameFlipping: true);
                if (!seen.EndsWith(view, StringComparison.Ordinal))
                    seen += view;
                return Play.Player.charState == CharState.Idle;
            },
            atMostSeconds: 10
        );
        Assert.Equal("RDL", seen);
    }

    /// <summary>
    /// Serves as the comparer for Assert.Equal: places count as equal when less than 0.15 units
    /// apart.
    /// </summary>
    private static bool Near(Vector2 expected, Vector2 actual) => Vector2.Distance(expected, actual) < 0.15f;
}
