namespace Ferrow.Tests;

public class CameraTests : EngineTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Points_convert_to_the_screen_and_back_even_through_a_disabled_camera(bool isOrthographic)
    {
        Camera camera = NewCamera(isOrthographic);
        camera.Enabled = false;
        camera.Viewport = new Rect(0.25f, 0, 0.5f, 1);
        camera.Transform.Angles = new Vector3(10, 20, 30);

        var point = new Vector3(1, 2, 3);
        AssertNear(point, camera.ScreenToWorld(camera.WorldToScreen(point)));
        AssertNear(point, camera.ViewportToWorld(camera.WorldToViewport(point)));
        AssertNear(new Vector3(640, 360, 4), camera.WorldToScreen(camera.Transform.Position + camera.Transform.Forward * 4));
        Assert.True(camera.WorldToScreen(camera.Transform.Position - camera.Transform.Forward).Z < 0);
        Assert.Equal(640f / 720, camera.Aspect, 0.0001f);
    }

    [Fact]
    public void The_lens_decides_how_large_a_unit_shows()
    {
        Camera flat = NewCamera(isOrthographic: true),
            deep = NewCamera(isOrthographic: false);
        flat.OrthographicSize = 3.6f;
        AssertNear(new Vector3(740, 460, 12), flat.WorldToScreen(new Vector3(1, 1, 2)));
        // A view of 90° is as high as twice its distance.
        deep.FieldOfView = 90;
        AssertNear(new Vector3(640 + 36, 360 + 36, 10), deep.WorldToScreen(new Vector3(1, 1, 0)));
        AssertNear(new Vector3(640 + 18, 360 + 18, 20), deep.WorldToScreen(new Vector3(1, 1, 10)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_custom_projection_applies_until_it_is_reset(bool isOrthographic)
    {
        Camera camera = NewCamera(isOrthographic);
        var point = new Vector3(1, 2, 3);
        Vector3 pixel = camera.WorldToScreen(point);

        Matrix4x4 shifted = camera.Projection;
        if (isOrthographic)
            shifted.M14 += 0.5f;
        else
            shifted.M13 -= 0.5f;
        camera.Projection = shifted;
        camera.OrthographicSize = camera.FieldOfView = 20;
        AssertNear(pixel + new Vector3(320, 0, 0), camera.WorldToScreen(point));
        AssertNear(point, camera.ScreenToWorld(camera.WorldToScreen(point)));

        camera.OrthographicSize = 5;
        camera.FieldOfView = 60;
        camera.ResetProjection();
        AssertNear(pixel, camera.WorldToScreen(point));
    }

    [Fact]
    public void A_physical_lens_fits_its_sensor_to_the_width_and_shifts_by_shares_of_it()
    {
        Camera camera = NewCamera(isOrthographic: false);
        camera.FieldOfView = 90;
        camera.Lens = new Lens(new Vector2(20, 10), new Vector2(0.25f, 0.5f));

        // At distance 1 the sensor spans 4 by 2 units, and its centre is shifted to (1, 1).
        Vector3 rightEdge = camera.Transform.PointToWorld(new Vector3(3, 1, 1));
        AssertNear(new Vector3(1, 0.5f, 1), camera.WorldToViewport(rightEdge));
        camera.Projection = camera.Projection;
        AssertNear(new Vector3(1, 0.5f, 1), camera.WorldToViewport(rightEdge));
    }

    [Fact]
    public void A_ray_goes_through_everything_that_shows_at_its_pixel()
    {
        Camera camera = NewCamera(isOrthographic: false);
        var point = new Vector3(2, -1, 5);
        Vector3 pixel = camera.WorldToScreen(point);
        Ray ray = camera.RayAt(new Vector2(pixel.X, pixel.Y));
        AssertNear(ray.Direction, Vector3.Normalize(point - ray.Origin));
    }

    [Fact]
    public void The_main_camera_is_the_first_enabled_one_with_the_tag()
    {
        Camera plain = NewCamera(true),
            first = NewCamera(true),
            second = NewCamera(true);
        first.GameObject.Tag = second.GameObject.Tag = "MainCamera";
        Assert.Equal(first, Camera.Main);
        first.GameObject.IsActive = false;
        Assert.Equal(second, Camera.Main);
        second.Enabled = false;
        Assert.Null(Camera.Main);
        Assert.True(plain.IsActiveAndEnabled);
    }

    private static Camera NewCamera(bool isOrthographic)
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.IsOrthographic = isOrthographic;
        return camera;
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");
}
