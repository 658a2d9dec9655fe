/*
 * Plays camera, fade, shake, sound, music and reverb lines and checks two things: how long the
 * story waits for them, and what state the camera, audio sources, music engine and mixer snapshot
 * are left in. Waiting is measured with Run.SecondsToPlay or watched between Run.Start and
 * Run.UntilStoryRests, while end states are read after Run.Play.
 */
namespace Corvel.Tests;

public sealed class SoundAndCameraCommandTests : CommandTest
{
    /// <summary>
    /// The second number is the wait while the game is hidden. Camera moves and fading out then
    /// take no time, but fading in and sound changes keep theirs. The $oneshotSound case still
    /// takes 0.5 seconds despite "async", which matches its fourth argument.
    /// </summary>
    [Theory]
    [InlineData("$cam(CloseUp)", 0.7f, 0)]
    [InlineData("$cam(CloseUp, 2)", 2, 0)]
    [InlineData("$cam(CloseUp, async)", 0, 0)]
    [InlineData("$fadeCam(out)", 0.4f, 0)]
    [InlineData("$fadeCam(in, 1)", 1, 1)]
    [InlineData("$audioSnapshot(NoMusic, 1)", 1, 1)]
    [InlineData("$audioSnapshot(push, NoMusic, 1, async)", 0, 0)]
    [InlineData("$spatialSound(Radio, stop, 2)", 2, 2)]
    [InlineData("$oneshotSound(Bell, false, 1, 0.5, async)", 0.5f, 0.5f)]
    public void The_story_waits_as_long_as_the_change_takes(string line, float seconds, float secondsWhileHidden)
    {
        Assert.InRange(Run.SecondsToPlay(line), seconds, seconds + 0.2f);
        // Goes back to the default camera at once, so that the second playing has a real change to
        // make and does not find CloseUp already attached.
        Run.Play("$defaultCam(0)");
        RuntimeInk.SetVar(KnownInkVar._isGameHidden, true);
        Assert.InRange(Run.SecondsToPlay(line), secondsWhileHidden, secondsWhileHidden + 0.2f);
    }

    /// <summary>
    /// The default camera belongs to the default player start: after switching that to BackDoor,
    /// $defaultCam attaches CloseUp instead of RoomCamera.
    /// </summary>
    [Theory]
    [InlineData("CloseUp", "$cam(CloseUp)")]
    [InlineData("RoomCamera", "$cam(CloseUp)", "$defaultCam()")]
    [InlineData("CloseUp", "$defaultPlayerStart(BackDoor)", "$defaultCam()")]
    public void Camera_commands_attach_the_named_or_the_default_camera(string camera, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(camera, KickStarter.mainCamera!.attachedCamera!.Name);
    }

    [Fact]
    public void The_view_fades_out_and_in()
    {
        Run.Play("$fadeCam(out)");
        Assert.Equal(1, KickStarter.mainCamera!.GetFadeAlpha(), 0.05f);
        Run.Play("$fadeCam(in)");
        Assert.Equal(0, KickStarter.mainCamera.GetFadeAlpha(), 0.05f);
    }

    /// <summary>
    /// A single number is the duration, not the intensity: $camShake(0.5) keeps intensity 35 and
    /// lasts 0.5. With two numbers the intensity comes first.
    /// </summary>
    [Theory]
    [InlineData("$camShake()", 35, 2)]
    [InlineData("$camShake(10, 0.5)", 10, 0.5f)]
    [InlineData("$camShake(0.5)", 35, 0.5f)]
    public void The_shake_list_runs_with_the_lines_numbers(string line, int intensity, float duration)
    {
        List<(int, float)> shakes = [];
        ActionListAsset list = SettingsResolver.GetActionList(KnownActionList._CameraShake);
        EventManager.OnBeginActionList += (running, asset, _, _) =>
        {
            // Other lists may begin as well, so only the shake list is noted. Its parameters are
            // read by position, intensity first and duration second, so reordering them in the
            // asset breaks this test.
            if (asset == list)
                shakes.Add((running.parameters[0].intValue, running.parameters[1].floatValue));
        };
        Run.Play(line);
        Assert.Equal([(intensity, duration)], shakes);
    }

    /// <summary>
    /// "true" as the second argument sends the sound to UISound. When a number stands there
    /// instead, it is taken as the next argument and the sound goes to SceneSound.
    /// </summary>
    [Theory]
    [InlineData("$oneshotSound(Bell, true, 0.5)", "UISound")]
    [InlineData("$oneshotSound(Bell, 0.5)", "SceneSound")]
    public void A_one_shot_sounds_on_its_source_and_is_waited_for(string line, string source)
    {
        Run.Start(line);
        Run.Until(() => Get<AudioSource>(source).IsSounding, atMostSeconds: 1);
        // The source was sounding a moment ago and is silent once the story rests, so the story
        // waited until the clip was over.
        Run.UntilStoryRests();
        Assert.False(Get<AudioSource>(source).IsSounding);
    }

    [Fact]
    public void A_looping_sound_object_plays_until_it_is_stopped()
    {
        Run.Play("$spatialSound(Radio)", "<< 5");
        Assert.True(Get<Sound>("Radio").IsPlaying());
        Run.Play("$spatialSound(Radio, stop)");
        Assert.False(Get<Sound>("Radio").IsPlaying());
    }

    /// <summary>
    /// Push remembers the current snapshot and pop returns to it: Paused, then NoMusic, then Paused
    /// again. After $leavingScene, the argument of $loadingScene decides between NoSfx and
    /// Standard.
    /// </summary>
    [Theory]
    [InlineData(AudioMixerSnapshotName.NoMusic, "$audioSnapshot(NoMusic, 0)")]
    [InlineData(
        AudioMixerSnapshotName.Paused,
        "$audioSnapshot(Paused, 0)",
        "$audioSnapshot(push, NoMusic, 0)",
        "$audioSnapshot(pop, 0)"
    )]
    [InlineData(AudioMixerSnapshotName.NoSfx, "$leavingScene()", "$loadingScene(true)")]
    [InlineData(AudioMixerSnapshotName.Standard, "$leavingScene()", "$loadingScene(false)")]
    public void Snapshot_and_scene_commands_set_the_mixers_snapshot(AudioMixerSnapshotName snapshot, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(snapshot, RuntimeGameState.CurrentAudioSnapshot);
    }

    /// <summary>
    /// Theme is track 2, Title is track 0, and -1 means that nothing plays. Resuming must bring
    /// back 2 after the stop, with or without a fade.
    /// </summary>
    [Theory]
    [InlineData(2, "$music(Play, Theme, 0, async)")]
    [InlineData(2, "$music(Play, Theme, 0.5)")]
    [InlineData(0, "$music(Play, Theme, 0, async)", "$music(Crossfade, Title, 1)")]
    [InlineData(-1, "$music(Play, Theme, 0, async)", "$music(Stop, 1)")]
    [InlineData(2, "$music(Play, Theme, 0, async)", "$music(Stop, 0)", "$music(ResumeLastStopped, 0, async)")]
    [InlineData(2, "$music(Play, Theme, 0, async)", "$music(Stop, 0)", "$music(ResumeLastStopped, 1)")]
    public void Music_plays_crossfades_stops_and_resumes(int trackId, params string[] lines)
    {
        Run.Play(lines);
        // Async lines return before the music engine has caught up, so it gets half a second
        // before the track is read.
        Run.Seconds(0.5f);
        Assert.Equal(trackId, KickStarter.stateHandler.GetMusicEngine().GetCurrentTrackID());
    }

    [Fact]
    public void A_reverb_zone_replaces_the_default_one_until_that_is_called_back()
    {
        Run.Play("$reverb(Echo)");
        // Exactly one of the two zones may be enabled at a time, so each command is checked on
        // both.
        Assert.Equal((true, false), (Get<ReverbZone>("Echo").Enabled, RuntimeGameState.DefaultReverbZone!.Enabled));
        Run.Play("$defaultReverb()");
        Assert.Equal((false, true), (Get<ReverbZone>("Echo").Enabled, RuntimeGameState.DefaultReverbZone.Enabled));
    }
}
