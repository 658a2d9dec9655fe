/*
 * Moves the camera and checks that a parallax layer follows at half its distance.
 */
namespace TLW.Tests;

public class ParallaxTests
{
    [Fact]
    public void A_layer_follows_a_fraction_of_the_camera_movement_within_its_limits()
    {
        using var run = TestRun.Open("Yard");
        Parallax2D hills = new GameObject("Hills").Add<Parallax2D>();
        hills.depth = 0.5f;
        hills.xScroll = true;
        hills.limitX = true;
        hills.maxX = 8;

        // The limit applies to the camera position before the depth: 20 is cut to 8 and gives 4,
        // while -3 is raised to the default minimum 0.
        foreach ((float camera, float layer) in ((float, float)[])[(4, 2), (20, 4), (-3, 0)])
        {
            KickStarter.mainCamera!.Transform.Position = new Vector3(camera, 5, -10);
            run.Frames();
            Assert.Equal(new Vector3(layer, 0, 0), hills.Transform.Position);
        }

        // A minimum above the maximum is an authoring mistake, and must not throw in every frame.
        hills.minX = 10;
        run.Frames();
        // The minimum wins: 10 * 0.5 = 5.
        Assert.Equal(5, hills.Transform.Position.X);
    }
}
