/*
 * Checks the main camera's fades, crossfades and overlay pictures by their alpha and by what is
 * drawn over the whole screen. Open starts a run, waits for gameplay and installs _black as the
 * fade texture, so that Cover can tell a black fade from a screenshot. The tests then start a
 * fade, advance frames or seconds, and compare. Sixty frames make one second.
 */
namespace TLW.Tests;

public class FadeTests
{
    private readonly Texture _black = new(1, 1);

    [Theory]
    [InlineData(FadeType.fadeOut, false, 1, 1)] // goes on from the half, and so takes half the time
    [InlineData(FadeType.fadeOut, true, 2, 1)]
    [InlineData(FadeType.fadeIn, false, 1, 0)]
    [InlineData(FadeType.fadeIn, true, 2, 0)]
    public void A_fade_takes_as_long_as_is_left_unless_it_is_to_be_complete(
        FadeType fadeType,
        bool isComplete,
        float seconds,
        float alpha
    )
    {
        using var run = Open();
        Views.Main.FadeOut(2);
        run.Frames(60);
        // One second of a two-second fade. An incomplete fade goes on from this alpha and needs
        // one more second; a complete one starts over and needs two.
        Assert.Equal(0.5f, Views.Main.GetFadeAlpha(), 0.01f);

        if (fadeType == FadeType.fadeIn)
            Views.Main.FadeIn(2, isComplete);
        else
            Views.Main.FadeOut(2, isComplete);
        // Looking 0.1 seconds before and after the expected end pins down the duration.
        run.Seconds(seconds - 0.1f);
        Assert.True(Views.Main.isFading());
        run.Seconds(0.2f);
        Assert.False(Views.Main.isFading());
        Assert.Equal(alpha, Views.Main.GetFadeAlpha());
    }

    [Theory]
    [InlineData(CameraFadePauseBehaviour.Cancel, false, false, 0)]
    [InlineData(CameraFadePauseBehaviour.Hold, true, true, 0.25f)]
    [InlineData(CameraFadePauseBehaviour.Hide, false, true, 0.25f)]
    [InlineData(CameraFadePauseBehaviour.Continue, true, true, 0.75f)]
    public void A_pause_affects_a_fade_as_configured(
        CameraFadePauseBehaviour behaviour,
        bool showsInPause,
        bool showsAfterwards,
        float alphaAfterwards
    )
    {
        using var run = Open();
        Views.Main.FadeOut(2, true, behaviour);
        // Half a second of two gives an alpha of 0.25, which Hold and Hide keep through the pause.
        // Continue goes on for the 60 paused frames and reaches 1.5 / 2 = 0.75, and Cancel drops
        // the fade to 0.
        run.Frames(30);
        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Frames(60);
        Assert.Equal(showsInPause, IsShown(_black));

        KickStarter.stateHandler.EnforcePauseMode = false;
        run.Frames();
        Assert.Equal(showsAfterwards, IsShown(_black));
        Assert.Equal(alphaAfterwards, Views.Main.GetFadeAlpha(), 0.05f);
    }

    [Fact]
    public void A_crossfade_draws_a_screenshot_of_the_old_view_over_the_new_one()
    {
        using var run = Open();
        _Camera next = Views.Add<_Camera>(new Vector3(6, 0, -10));
        Views.Main.Crossfade(1, next);
        run.Frames(30);
        // The new camera is attached from the start; only the picture of the old view on top of it
        // fades.
        Assert.Equal(next, Views.Main.attachedCamera);
        Assert.Equal(0.5f, Views.Main.GetFadeAlpha(), 0.05f);
        Assert.Equal((1280, 720), (Cover!.Width, Cover.Height));

        run.Seconds(0.6f);
        Assert.Null(Cover);
    }

    [Fact]
    public void Ending_a_crossfade_removes_its_screenshot()
    {
        using var run = Open();
        Views.Main.Crossfade(1, Views.Add<_Camera>(new Vector3(6, 0, -10)));
        run.Frames(30);
        // A fade of zero length takes effect at once, and the black must replace the screenshot
        // and not lie beneath it.
        Views.Main.FadeOut(0);
        run.Frames();
        Assert.Equal(_black, Cover);

        // Clears the black first, so that the null at the end can only mean that the camera change
        // removed the second screenshot.
        Views.Main.FadeIn(0);
        Views.Main.Crossfade(1, Views.Add<_Camera>(new Vector3(-6, 0, -10)));
        run.Frames(30);
        Views.Main.SetGameCamera(Views.Add<_Camera>(default), 1);
        run.Frames();
        Assert.Null(Cover);
    }

    [Fact]
    public void A_scenes_first_frames_are_covered_and_its_fade_waits_for_them()
    {
        using var run = Open();
        Views.Main.FadeIn(1);
        Views.Main.ForceOverlayForFrames(30);
        run.Frames(29);
        Assert.Equal(_black, Cover);
        Assert.Equal(1, Views.Main.GetFadeAlpha());
        Assert.True(KickStarter.stateHandler.IsInCutscene());

        // The fade doesn't start until the 30 covered frames are over. Of the 60 frames run by
        // then, 30 belong to the one-second fade, hence 0.5.
        run.Frames(31);
        Assert.Equal(0.5f, Views.Main.GetFadeAlpha(), 0.05f);
        Assert.False(KickStarter.stateHandler.IsInCutscene());
    }

    [Fact]
    public void A_scene_that_is_entered_with_the_cameras_switched_off_can_be_played()
    {
        using var run = Open(settings => settings.blackOutWhenInitialising = true);
        KickStarter.stateHandler.SetCameraSystem(false);
        Scenes.Load("Cellar");
        run.Frames(5);
        // The blackout at the start of a scene must come to an end even while the camera system is
        // off, or the game would never reach its normal state.
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    [Fact]
    public void A_screenshot_of_the_old_scene_covers_the_start_of_the_next()
    {
        using var run = Open(settings => settings.blackOutWhenInitialising = true);
        Views.Main.TakeOverlayScreenshot();
        run.Frames();
        Texture? picture = Cover;
        Assert.Equal("OverlayTexture", picture!.Name);

        Scenes.Load("Cellar");
        run.Frames();
        // The same picture must survive the change of scene, and it goes away only with the fade
        // that follows.
        Assert.Equal(picture, Cover);
        Views.Main.FadeIn(0.1f);
        run.Seconds(0.5f);
        Assert.Null(Cover);
    }

    /// <summary>What lies over the whole screen.</summary>
    private static Texture? Cover
    {
        get
        {
            foreach (DrawItem item in GameRun.Current.Picture.Items)
            {
                // Only an item that covers exactly the full screen counts, so bars and smaller
                // pictures are passed over. The first match in drawing order is returned, and null
                // if there is none.
                if (item.Source == null && item.Texture != null && item.Area == new Rect(0, 0, 1280, 720))
                    return item.Texture;
            }
            return null;
        }
    }

    private static bool IsShown(Texture texture) => Cover == texture;

    private TestRun Open(Action<SettingsManager>? set = null)
    {
        TestRun run = TestRun.Open("Yard", set);
        // The fade texture is set only once gameplay has begun, so the scene's own start is over
        // before a test looks at the screen.
        run.Until(() => KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 1);
        Views.Main.fadeTexture = _black;
        return run;
    }
}
