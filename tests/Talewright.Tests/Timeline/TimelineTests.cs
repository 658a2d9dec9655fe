/*
 * Plays timelines through a Director and checks what their clips do to speech, cameras, animation
 * and fades. A test arranges tracks, bindings or listeners, calls Play, lets game time pass with
 * Run or SecondsUntil, and then reads the state of Ann, Dialog or the main camera. Clips act only
 * while time passes, so the amounts of time decide which clip is under way at an assertion.
 * Several tests also pause or stop the Director to see that the clips let go of what they held.
 */
namespace TLW.Tests;

public sealed class TimelineTests : StudioTest
{
    /// <summary>
    /// Looked up again at each use, so no test holds on to a Director from another scene.
    /// </summary>
    private static Director Director => Scenes.Find<Director>()!;
    private static MainCamera MainCamera => KickStarter.mainCamera!;

    [Fact]
    public void A_speech_clip_holds_its_line_for_its_duration_and_an_empty_one_says_nothing()
    {
        Director.Play();
        // The clip has to begin before the wait does. Without this frame Ann might not be speaking
        // yet, and the wait would end at once.
        Run.Frames();
        Assert.Equal(2, SecondsUntil(() => !Dialog.CharacterIsSpeaking(Ann)), 0.05f);
        Run.Seconds(1);
        // Assert.Single also proves that the empty clip left no entry in the log.
        Assert.Equal("Hi", Assert.Single(KickStarter.runtimeVariables.GetSpeechLog()).fullText);
    }

    [Fact]
    public void Overlapping_camera_clips_blend_and_the_last_camera_stays()
    {
        List<string?> targets = [];
        EventManager.OnSwitchCamera += (_, to, _) => targets.Add(to?.Name);
        Director.Play();
        Run.Seconds(1.5f);
        // The camera is still on the negative side at 1.5 seconds and on the positive side at 2.5,
        // which a hard cut could not show together with these ranges' outer bounds.
        Assert.InRange(MainCamera.Transform.Position.X, -9, -1);
        Run.Seconds(1);
        Assert.InRange(MainCamera.Transform.Position.X, 1, 9);
        Run.Seconds(2);
        // Distinct drops repeated events for the same camera, so this checks the order of the
        // cameras and not the number of events.
        Assert.Equal(["Left", "Right"], targets.Distinct());
        Assert.Equal("Right", MainCamera.attachedCamera?.Name);
    }

    [Fact]
    public void A_single_camera_clip_can_ask_for_the_event_and_to_stay()
    {
        MainCameraTrack track = Director.Timeline!.Tracks.OfType<MainCameraTrack>().Single();
        // The track switches both options off and the left clip switches them on for itself, so
        // whatever is seen below comes from the clip's own settings.
        track.callCustomEvents = track.setsCameraAfterRunning = false;
        var left = (MainCameraShot)track.Clips[0];
        left.callCustomEvents = left.setsCameraAfterRunning = true;
        // Attaching Right first makes the final Left a real change. It happens before the listener
        // is added, so it is not recorded among the targets.
        MainCamera.SetGameCamera(Scenes.Find("Right")!.Get<_Camera>());
        List<string?> targets = [];
        EventManager.OnSwitchCamera += (_, to, _) => targets.Add(to?.Name);

        Director.Play();
        Run.Seconds(5);

        Assert.Equal(["Left"], targets.Distinct());
        Assert.Equal("Left", MainCamera.attachedCamera?.Name);
    }

    [Fact]
    public void A_3D_animation_clip_eases_the_speed_and_turn_parameters_towards_the_characters_motion()
    {
        Animator animator = Ann.GetAnimator()!;
        animator.Controller = Assets.Find<AnimatorController>("Animators/Dials");
        Ann.SetAnimEngine(AnimationEngine.Motivo);
        Ann.moveSpeedParameter = "Speed";
        Ann.turnParameter = "Turn";
        Ann.motionControl = MotionControl.Manual;
        Director.Timeline = Assets.Find<Timeline>("Timelines/Stride")!;
        Director.Bind(Director.Timeline.Tracks[0], Ann.GameObject);

        Director.Play();
        // A frame lasts 1/60 second, so 120 of them give the eased parameters two seconds to
        // settle. One frame moves Ann by 0.05 units and turns her by about 0.83 degrees.
        for (int frame = 1; frame <= 120; frame++)
        {
            // 3 units and 50 degrees a second
            Ann.Transform.Angles = new Vector3(0, frame * 50 / 60f, 0);
            Ann.Transform.Position += Ann.Transform.Forward * 3 / 60;
            Run.Frames();
        }

        Assert.Equal(1.5f, animator.Find("Speed")!.Float, 0.02f);
        Assert.Equal(-1, animator.Find("Turn")!.Float, 0.02f);
    }

    [Fact]
    public void A_moved_character_walks_and_stopping_releases_every_override()
    {
        Director.Play();
        Run.Seconds(0.5f);
        Assert.Equal(("Left", 80), (Ann.timelineHeadTurnTarget?.Name, Ann.GameObject.Get<Shapeable>()!.GetWeight(0)));
        Director.Pause();
        // Pausing is enough to release the head and end the speech; no frame has to pass first.
        Assert.Equal((false, false), (Ann.timelineHeadTurnOverride, Dialog.IsAnySpeechPlaying()));

        Director.Time = 2.6;
        Director.Play();
        for (int i = 0; i < 10; i++)
        {
            // Nothing orders Ann to walk. The clip has to conclude it from her position, which
            // changes by 0.02 a frame.
            Ann.Transform.Position += new Vector3(0.02f, 0, 0);
            Run.Frames();
        }
        Assert.Equal("walk_R", Ann.GetAnimator()!.Current().Name);
        Director.Stop();
        Assert.False(Ann.AnimationControlledByAnimationShot);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_action_ends_in_the_same_state_whether_played_or_skipped(bool skips)
    {
        List<string> events = [];
        EventManager.OnCharacterEnterTimeline += (_, _, _) => events.Add("enter");
        EventManager.OnCharacterExitTimeline += (_, _, _) => events.Add("exit");
        Cutscene list = Start(
            ActionTimeline.CreateNew_Play(Director, Director.Timeline, disableTLWCamera: true, waitUntilFinish: true)
        );
        // Half a second lets the timeline take over the camera. Of its four seconds 3.5 then
        // remain when it is played, and none when it is skipped.
        Run.Seconds(0.5f);
        Assert.False(MainCamera.IsEnabled());
        if (skips)
            KickStarter.actionListManager.EndCutscene();

        Assert.Equal(skips ? 0 : 3.5f, SecondsUntil(() => !list.AreActionsRunning()), 0.1f);
        Assert.Equal((true, "Right", false), (MainCamera.IsEnabled(), MainCamera.attachedCamera?.Name, Director.IsPlaying));
        // Only the last event is fixed, as the character must have left the timeline in the end
        // whichever way it went.
        Assert.Equal("exit", events[^1]);
        Assert.Empty(Dialog.speechList);
    }

    [Fact]
    public void A_fade_clip_covers_the_view_by_its_weight_until_the_timeline_stops()
    {
        Texture curtain = new(1, 1);
        Director.Timeline = Assets.Find<Timeline>("Timelines/Curtain")!;
        ((CameraFadeShot)Director.Timeline.Tracks[0].Clips[0]).overlayTexture = curtain;
        Run.Seconds(1);

        Director.Play();
        Run.Seconds(1);
        Assert.Same(curtain, MainCamera.GetFadeTexture());
        Assert.Equal(0.5f, MainCamera.GetFadeAlpha(), 0.05f);

        Director.Stop();
        // No frame runs between Stop and this line, so the stop itself has to clear the fade.
        Assert.Equal(0, MainCamera.GetFadeAlpha());
    }
}
