/*
 * Tests the Sound component on the scene's "Radio", along with the actions and footsteps that play
 * clips. The constructor runs anew for each case, finds the radio and sets the effects volume to
 * 0.8, a factor in the expected volumes. Tests then let time pass through Run and read the audio
 * source, or measure how long an action or a sound lasts.
 */
namespace TLW.Tests;

public sealed class SoundTests : StudioTest
{
    private readonly Sound _radio;

    public SoundTests()
    {
        _radio = Get<Sound>("Radio");
        Options.SetSFXVolume(0.8f);
    }

    private AudioSource Source => _radio.audioSource!;

    [Fact]
    public void Fades_scale_the_option_and_relative_volume_and_a_fade_out_stops()
    {
        _radio.relativeVolume = 0.5f;
        _radio.FadeIn(2, loop: true);
        Run.Seconds(1);
        // Halfway through the fade: 0.8 from the option, times 0.5 relative volume, times 0.5 for
        // the fade, gives 0.2.
        Assert.Equal(0.2f, Source.Volume, 0.01f);
        _radio.ChangeRelativeVolume(1, 0.5f);
        Run.Seconds(1.2f);
        // By now 2.2 seconds have passed, so the fade-in is over and the relative volume has
        // reached 1, which leaves the option's 0.8.
        Assert.Equal(0.8f, Source.Volume, 0.01f);

        // The fade's time runs out exactly on a frame.
        _radio.FadeOut(0.5f);
        Run.Frames(2, seconds: 0.25f);
        Assert.False(_radio.IsPlaying());
    }

    [Fact]
    public void A_saved_sound_goes_on_in_the_middle_of_its_fade()
    {
        // At 44100 samples a second this starts 100 seconds into the clip, so one second later the
        // time is 101.
        _radio.PlayAtPoint(loop: true, samplePoint: 44100 * 100);
        _radio.FadeOut(2);
        Run.Seconds(1);
        SoundData saved = _radio.GetSaveData(new SoundData());
        // Stopped before loading, so that sound, position and fade can only come from the saved
        // data. Halfway through a fade of two seconds that means a volume of 0.8 × 0.5 = 0.4 and
        // one second left.
        _radio.Stop();
        _radio.LoadData(saved);
        Run.Frames();
        Assert.Equal(101, Source.Time, 0.05f);
        Assert.Equal(0.4f, Source.Volume, 0.02f);
        Assert.Equal(1, SecondsUntil(() => !_radio.IsPlaying()), 0.05f);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void Back_in_its_scene_a_playing_survivor_replaces_its_copy_unless_the_game_is_new(
        bool isPlaying,
        bool isNewGame,
        bool survives
    )
    {
        if (isPlaying)
            _radio.Play(loop: true);
        // Both branches replace the scene over some frames, and the old Ann's end shows that it
        // has happened.
        NPC oldAnn = Ann;
        if (isNewGame)
            KickStarter.RestartGame(rebuildMenus: false, "Studio");
        else
            KickStarter.sceneChanger.ChangeScene("Studio", saveRoomData: false, forceReload: true);
        Run.Await(() => !oldAnn.Alive());
        Run.Frames(10);

        // Exactly one radio may remain: the survivor that was playing, or else the silent copy
        // from the new scene.
        Sound radio = Assert.Single(All<Sound>(), sound => sound.Name == "Radio");
        Assert.Equal((survives, survives), (radio == _radio, radio.IsPlaying()));
    }

    /// <summary>
    /// The clip lasts two seconds. A fade-in runs within that time and adds nothing, and a loop has
    /// no end to wait for.
    /// </summary>
    [Theory]
    [InlineData(0, false, 2)]
    [InlineData(1, false, 2)]
    [InlineData(0, true, 0)]
    public void The_play_action_waits_for_the_clip_unless_it_loops(float fade, bool loop, float seconds) =>
        Assert.Equal(seconds, SecondsToRun(ActionSound.CreateNew_Play(_radio, Clip("Two"), fade, loop, true, true)), 0.06f);

    [Fact]
    public void A_skipped_one_shot_falls_silent()
    {
        Start(ActionSoundShot.CreateNew(Clip("Three"), waitUntilFinish: true));
        Run.Frames(10);
        // The clip must be heard first, or the silence at the end would say nothing about
        // skipping.
        Assert.True(Audio.Heard.ContainsAnyExcept(0f));
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(5);
        Assert.False(Audio.Heard.ContainsAnyExcept(0f));
    }

    [Fact]
    public void The_snapshot_action_blends_the_mixer_over_its_time()
    {
        Source.Group = Assets.Find<MixerGroup>("Audio/Studio:Quiet");
        // Looped, so that the silence after the blend comes from the mixer and not from the clip's
        // end.
        _radio.Play(loop: true);
        MixerSnapshot snapshot = Assets.Find<MixerSnapshot>("Audio/Studio:Quiet")!;
        Assert.Equal(1, SecondsToRun(ActionMixerSnapshot.CreateNew_Single(snapshot, 1, true)), 0.05f);
        Run.Frames(5);
        Assert.False(Audio.Heard.ContainsAnyExcept(0f));
    }

    /// <summary>
    /// The object below has no character. Without the movement check the steps still sound and
    /// never repeat a clip twice running; with it there is none to ask, so no step is played.
    /// </summary>
    [Theory]
    [InlineData(false, "Three Two Three")]
    [InlineData(true, "")]
    public void Footsteps_alternate_and_need_a_character_only_for_their_checks(bool checksMovement, string expected)
    {
        GameObject feet = new("Feet");
        feet.Add<AudioSource>();
        FootstepSounds footsteps = feet.Add<FootstepSounds>();
        footsteps.footstepSounds = [Clip("Two"), Clip("Three")];
        footsteps.doMovementCheck = checksMovement;
        List<string> steps = [];
        EventManager.OnPlayFootstepSound += (_, _, _, _, clip) => steps.Add(clip.Name);

        for (int i = 0; i < 3; i++)
            footsteps.PlayFootstep();

        Assert.Equal(expected, string.Join(' ', steps));
    }
}
