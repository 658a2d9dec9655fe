/*
 * Checks the settings of a scene against those of the game: which movement mode applies, at which
 * player start a character arrives, and how the default sound answers a new request. The static
 * mode queries read the current scene settings at the time of the call, so a test can change the
 * override and ask again at once.
 */
namespace TLW.Tests;

public class SceneSettingsTests
{
    /// <summary>
    /// Ferrow2D counts as screen space too, so it sets two flags. It needs the perspective TwoD:
    /// with TwoPointFiveD the same turning sets none.
    /// </summary>
    [Theory]
    [InlineData(CameraPerspective.TwoD, MovingTurning.Ferrow2D, true, true, false)]
    [InlineData(CameraPerspective.TwoD, MovingTurning.ScreenSpace, true, false, false)]
    [InlineData(CameraPerspective.TwoD, MovingTurning.TopDown, false, false, true)]
    [InlineData(CameraPerspective.TwoD, MovingTurning.WorldSpace, false, false, false)]
    [InlineData(CameraPerspective.TwoPointFiveD, MovingTurning.Ferrow2D, false, false, false)]
    public void The_scene_can_override_the_games_movement_mode(
        CameraPerspective perspective,
        MovingTurning turning,
        bool inScreenSpace,
        bool isFerrow2D,
        bool isTopDown
    )
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.cameraPerspective = perspective;
            settings.movingTurning = turning;
        });
        Assert.Equal((inScreenSpace, isFerrow2D, isTopDown), Now());

        SceneSettings scene = KickStarter.sceneSettings;
        scene.overrideCameraPerspective = true;
        scene.cameraPerspective = CameraPerspective.TwoD;
        scene.movingTurning = MovingTurning.TopDown;
        Assert.Equal((false, false, true), Now());

        static (bool, bool, bool) Now() =>
            (SceneSettings.ActInScreenSpace(), SceneSettings.IsFerrow2D(), SceneSettings.IsTopDown());
    }

    /// <summary>
    /// Both cases end in Hall; the scene that was open before decides the start, Front door after
    /// Yard and Fireplace after Cellar.
    /// </summary>
    [Theory]
    [InlineData("Yard", "Front door")]
    [InlineData("Cellar", "Fireplace")]
    public void The_player_start_depends_on_the_previous_scene(string previousScene, string start)
    {
        using var run = TestRun.Open(previousScene, settings => settings.referenceScenesInSave = ChooseSceneBy.Name);
        KickStarter.sceneChanger.ChangeScene("Hall", true);
        run.Frames(5);
        Assert.Equal(start, KickStarter.sceneSettings.GetPlayerStart(KickStarter.saveSystem.CurrentPlayerID)!.Name);
    }

    [Fact]
    public void The_default_sound_restarts_or_keeps_playing_as_requested()
    {
        using var run = TestRun.Open("Yard");
        SceneSettings scene = KickStarter.sceneSettings;
        AudioClip click = Assets.Find<AudioClip>("Sounds/Step")!;
        scene.PlayDefaultSound(click, false);
        Assert.Contains(run.Logged(LogKind.Info), line =>
            line.StartsWith("Cannot play audio 'Step' since no Default Sound is defined")
        );

        GameObject speaker = new("Speaker");
        AudioSource source = speaker.Add<AudioSource>();
        scene.defaultSound = speaker.Add<Sound>();
        scene.PlayDefaultSound(click, true);
        // The sample has to move away from 0, or a restart could not be told from playing on.
        run.Frames(3);
        int sample = source.Sample;
        // The request is dropped as a whole while the clip is playing: besides the position, the
        // loop of the first call stays too, although false is passed.
        scene.PlayDefaultSound(click, false, avoidRestarting: true);
        Assert.Equal((sample, true), (source.Sample, source.IsLooping));
        scene.PlayDefaultSound(click, true);
        Assert.Equal(0, source.Sample);

        source.Stop();
        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Frames(2);
        scene.PlayDefaultSound(click, false);
        Assert.False(source.IsSounding, "A click that a pause holds back would be heard when it ends.");
    }
}
