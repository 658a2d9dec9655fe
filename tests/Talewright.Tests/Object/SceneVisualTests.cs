/*
 * Checks how objects in the workshop scene change their look over time: visibility per camera,
 * fades, blend shapes, alignment and the background image, along with a trigger boundary. The base
 * class supplies the run, the crate and the lookups. Most checks set something going, let a
 * measured time pass and read the state in between, so the durations and the expected values
 * belong together.
 */
namespace TLW.Tests;

public class SceneVisualTests : WorkshopTest
{
    private static SpriteRenderer Sprite => Get<SpriteRenderer>("Crate");

    [Fact]
    public void A_limited_object_hides_after_the_transition_unless_the_camera_returns()
    {
        _Camera wide = Get<_Camera>("Wide");
        _Camera close = Get<_Camera>("Close");
        LimitVisibility limiter = Crate.GameObject.Add<LimitVisibility>();
        limiter.limitToCameras = [wide];

        // Each switch takes one second. After 0.5 s the change to the close camera is unfinished
        // and the crate still shows; after 1.1 s it is finished and the crate is hidden.
        Assert.True(IsShownAfter(close, seconds: 0.5f));
        Assert.True(IsShownAfter(wide, seconds: 2));
        Assert.False(IsShownAfter(close, seconds: 1.1f));
        limiter.IsLockedOff = true;
        Assert.False(IsShownAfter(wide, seconds: 2));

        bool IsShownAfter(_Camera camera, float seconds)
        {
            KickStarter.mainCamera!.SetGameCamera(camera, 1);
            Run.Seconds(seconds);
            return Sprite.Enabled;
        }
    }

    /// <summary>
    /// A quarter of the two seconds passes, which is 0.1 of the range 0.2 to 0.6. Fading out gives
    /// 0.6 - 0.1 and fading in 0.2 + 0.1. A start of 0.5 is a share of the range, so it begins at
    /// 0.4 and reaches 0.5.
    /// </summary>
    [Theory]
    [InlineData(FadeType.fadeOut, true, -1, 0.5f)]
    [InlineData(FadeType.fadeIn, false, -1, 0.3f)]
    [InlineData(FadeType.fadeIn, true, 0.5f, 0.5f)]
    public void A_fade_goes_on_from_its_start_alpha_within_the_range(FadeType type, bool isEnabled, float start, float alpha)
    {
        SpriteFader fader = Get<SpriteFader>("Crate");
        fader.minAlpha = 0.2f;
        fader.maxAlpha = 0.6f;
        Sprite.Enabled = isEnabled;
        fader.Fade(type, 2, start);
        Run.Seconds(0.5f);
        Assert.Equal(alpha, Sprite.Color.A, tolerance: 0.01f);
        Assert.True(Sprite.Enabled);
    }

    [Fact]
    public void A_fader_without_a_range_reads_as_opaque()
    {
        SpriteFader fader = Get<SpriteFader>("Crate");
        // With equal limits the range is zero wide, and no share of it can be calculated.
        fader.minAlpha = fader.maxAlpha;
        Assert.Equal(1, fader.GetAlpha());
    }

    [Fact]
    public void The_stronger_of_two_keys_on_one_blend_shape_wins()
    {
        Shapeable shapes = Get<Shapeable>("Crate");
        ShapeGroup group = shapes.GetGroup(0)!;
        // The new key gets ID 1 and drives shape 4 at half strength, the same shape that key 0
        // drives.
        group.shapeKeys.Add(new ShapeKey([0]) { blendshapes = [new() { index = 4, relativeIntensity = 50 }] });
        group.SetActive(0, 100);
        Run.Frames();
        group.SetActive(1, 100, 1);
        group.SetActive(0, 10, deltaTime: -1); // ignored

        // Key 0 falls from 100 while key 1 rises to 50 within one second. At 0.5 s they give 50
        // and 25, at 0.75 s 25 and 37.5, and the larger value counts each time.
        Run.Seconds(0.5f);
        Assert.Equal(50, shapes.GetWeight(4), tolerance: 2f);
        Run.Seconds(0.25f);
        Assert.Equal(37.5f, shapes.GetWeight(4), tolerance: 2f);
        Assert.Equal(1, group.GetActiveKeyID());
    }

    [Fact]
    public void A_boundary_knows_whether_the_player_is_inside()
    {
        Run.Player.GameObject.Add<CircleCollider2D>().Radius = 0.1f;
        // A trigger reports contacts only if a body takes part, and a kinematic one isn't moved by
        // forces.
        Run.Player.GameObject.Add<Body2D>().IsKinematic = true;
        Get<Collider2D>("Pit").IsTrigger = true;
        InteractiveBoundary boundary = Scenes.Find("Pit")!.Add<InteractiveBoundary>();
        foreach ((float x, bool isInside) in new[] { (1.5f, true), (4, false) })
        {
            Run.Player.Teleport(new Vector3(x, 0, 0));
            Run.Frames(4);
            Assert.Equal(isInside, boundary.PlayerIsPresent);
        }
    }

    [Fact]
    public void An_aligned_object_keeps_its_size_on_screen_at_a_new_distance()
    {
        Crate.Position = Vector3.Zero;
        AlignToCamera align = Crate.GameObject.Add<AlignToCamera>();
        align.cameraToAlignTo = Get<_Camera>("Wide");
        align.lockScale = true;
        align.Align(); // learns the distance
        align.Align(); // learns the scale
        // The learned distance was 10. Doubling it moves the crate from z 0 to 10 and doubles its
        // scale, which keeps its apparent size.
        align.distanceToCamera = 20;
        align.Align();
        Assert.Equal(("0 0 10", "2 2 0"), (Text(Crate.Position), Text(Crate.LocalScale)));
    }

    [Fact]
    public void A_background_image_is_drawn_while_on_and_returns_to_rest_after_a_shake()
    {
        Camera camera = new GameObject("Background camera").Add<BackgroundCamera>().Camera;
        camera.Near = 0.01f;
        BackgroundImage image = new GameObject("Sky").Add<BackgroundImage>();
        image.SetImage(new Texture(2, 2));
        image.TurnOn();
        image.Shake(50, 0.5f);
        Transform picture = BackgroundImageUI.Instance.rawImage!.Transform;

        Run.Frames(2);
        Assert.True(IsDrawn() && picture.LocalScale.X > 1);
        // Outlasts the shake of 0.5 s, after which offset and enlargement must both be gone.
        Run.Seconds(0.6f);
        Assert.Equal((Vector3.Zero, Vector3.One), (picture.LocalPosition, picture.LocalScale));
        image.TurnOff();
        Run.Frames();
        Assert.False(IsDrawn());

        bool IsDrawn() => LastFrame.Shows(image.backgroundTexture);
    }
}
