/*
 * Checks the way between the quay and the lighthouse, by click and by key, and how the distant
 * layers move with the camera. The tests walk near the edge with WalkTo, wait until the player
 * stands and, where screen positions matter, until the camera has followed.
 */
namespace Veskar.Tests;

public class PlacesTests
{
    [Theory]
    [InlineData(16.5f, -1.7f)] // the path itself
    [InlineData(17.9f, 0.5f)] // where it goes over the hill
    [InlineData(17.8f, -5.2f)] // the bushes in the corner
    [InlineData(13.2f, -0.6f)] // the signpost
    public void A_click_on_any_point_of_a_way_out_leads_through(float x, float y)
    {
        using Play play = Play.Begin();
        play.WalkTo(12, -2.9f);
        play.UntilStanding();
        // Click converts the point with the camera as it is now and refuses one outside the
        // picture, so the camera needs time to catch up.
        play.Seconds(2);
        play.Click(x, y);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 10);
        play.UntilFree();
        Assert.Equal("Parlo", Play.Player.GetName());
        Assert.InRange(Play.PlaceOf(Play.Player).X, -7.3f, -6.9f);
        Assert.Equal("R", Play.Player.GetSpriteDirectionSuffix(ignoreFrameFlipping: true));

        play.Click(-9.2f, -3.1f);
        play.Until(() => Scenes.Active.Name == "Quay", atMostSeconds: 10);
        play.UntilFree();
        Assert.InRange(Play.PlaceOf(Play.Player).X, 14.2f, 14.6f);
    }

    [Fact]
    public void Whoever_is_steered_to_the_edge_is_on_his_way_out()
    {
        using Play play = Play.Begin();
        play.WalkTo(12, -2.9f);
        play.UntilStanding();
        Input.Keyboard.Press(Key.D);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 10);
        // Let go before UntilFree, or the key would go on steering him in the new scene.
        Input.Keyboard.Release(Key.D);
        play.UntilFree();

        Input.Keyboard.Press(Key.A);
        play.Until(() => Scenes.Active.Name == "Quay", atMostSeconds: 10);
    }

    [Fact]
    public void What_is_far_away_moves_less_and_fills_the_view_wherever_that_goes()
    {
        using Play play = Play.Begin();
        float shore = OnScreen("Crates"),
            hills = OnScreen("Headland");
        AssertFilled();

        play.WalkTo(13, -2.9f);
        play.UntilStanding();
        play.Seconds(3);
        // Both shift left as the camera goes right. If the crates move by 400 and the headland by
        // 280, the ratio is 0.7; 1 would mean no depth at all.
        Assert.InRange((hills - OnScreen("Headland")) / (shore - OnScreen("Crates")), 0.5f, 0.9f);
        AssertFilled();

        static float OnScreen(string name) => KickStarter.CameraMain!.WorldToScreen(Scenes.Find(name)!.Transform.Position).X;
    }

    /// <summary>
    /// Looks at the left and right ends, with half a pixel of tolerance: on a screen 1280 wide, a
    /// layer must reach from 0.5 or less to at least 1279.5.
    /// </summary>
    private static void AssertFilled()
    {
        Camera camera = KickStarter.CameraMain!;
        foreach (string layer in (string[])["Sky", "Sea"])
        {
            Bounds bounds = Scenes.Find(layer)!.Get<SpriteRenderer>(Scope.Children)!.Bounds;
            Assert.True(camera.WorldToScreen(bounds.Center - bounds.Extents).X <= 0.5f, $"{layer} ends on the left");
            Assert.True(
                camera.WorldToScreen(bounds.Center + bounds.Extents).X >= Screen.Width - 0.5f,
                $"{layer} ends on the right"
            );
        }
    }
}
