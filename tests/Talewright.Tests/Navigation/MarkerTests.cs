/*
 * Opens the yard scene to check which way a turned marker faces, and that a click marker shrinks
 * and then removes itself.
 */
namespace TLW.Tests;

public class MarkerTests
{
    /// <summary>Facing directions are seen from above: z leads away from the viewer, x to the right.</summary>
    [Fact]
    public void In_a_2D_scene_a_markers_direction_is_read_in_screen_space()
    {
        using var run = TestRun.Open("Yard");
        Marker marker = new GameObject().Add<Marker>();
        foreach (
            (float turn, Vector3 direction) in ((float, Vector3)[])
                [(0, Vector3.UnitZ), (-90, Vector3.UnitX), (90, -Vector3.UnitX), (180, -Vector3.UnitZ)]
        )
        {
            // A turn of -90 about z is clockwise on screen, so a marker that pointed up, away from
            // the viewer, now points right.
            marker.Transform.Angles = new Vector3(0, 0, turn);
            Assert.True(Vector3.Distance(direction, marker.ForwardDirection) < 0.001f, $"{turn}: {marker.ForwardDirection}");
        }
    }

    [Fact]
    public void A_click_marker_shrinks_and_is_gone()
    {
        using var run = TestRun.Open("Yard");
        ClickMarker marker = new GameObject("Ring").Add<ClickMarker>();
        // A quarter of a second in, the ring is only partly shrunk; after 0.55 seconds in all it
        // must have left the scene.
        run.Seconds(0.25f);
        Assert.InRange(marker.Transform.LocalScale.X, 0.6f, 0.8f);
        run.Seconds(0.3f);
        Assert.Null(Scenes.Find("Ring"));
    }
}
