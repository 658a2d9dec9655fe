/*
 * Plays clips of a constant level through AudioSource and checks the mixed output in Audio.Heard,
 * which holds the samples of the latest frame with left and right alternating. With a constant
 * signal, volumes can be checked by simple products, and a jump between two neighbouring samples
 * means a click. NewSource and NewClip build the parts, and Frames advances the engine. A frame is
 * 1/60 s and takes 800 samples of a clip, so 60 frames play one second.
 */
namespace Ferrow.Tests;

public class AudioTests : EngineTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void Audio_plays_in_real_time_at_any_time_scale(float timeScale)
    {
        Time.Scale = timeScale;
        AudioSource source = NewSource(NewClip(1));
        source.Play();
        Frames(59);
        Assert.True(source.IsPlaying);
        Frames(1);
        Assert.Equal((false, 0, 0), (source.IsPlaying, source.Sample, source.Time));
        // The clip fills the 60th frame to its last sample, so silence must not begin before the
        // 61st. By then the position has already gone back to 0.
        Assert.DoesNotContain(0f, Audio.Heard.ToArray());
        Frames(1);
        Assert.All(Audio.Heard.ToArray(), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_volume_that_is_not_a_number_leaves_the_mix_intact()
    {
        AudioSource source = NewSource(NewClip(1));
        source.Play();
        source.Volume = float.NaN;
        Frames(2);
        // Other than zero as well as finite: a volume that is not a number must not mute the
        // source either.
        Assert.All(Audio.Heard.ToArray(), sample => Assert.True(float.IsFinite(sample) && sample != 0));
    }

    [Fact]
    public void A_source_started_at_the_position_of_another_matches_it_sample_for_sample()
    {
        AudioClip clip = NewClip(2);
        AudioSource first = NewSource(clip);
        first.Play();
        Frames(7);
        AudioSource copy = NewSource(clip);
        copy.Sample = first.Sample;
        copy.Play();
        // A negative volume is not cut to 0 but turns the wave upside down, so the two sources
        // cancel out to exact silence.
        copy.Volume = -1;
        Frames(1);
        Assert.Equal(first.Sample, copy.Sample);
        Assert.All(Audio.Heard.ToArray(), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void The_playback_position_is_kept_while_paused_and_after_a_seek()
    {
        AudioSource source = NewSource(NewClip(2));
        source.Play();
        Frames(30);
        source.Pause();
        Frames(10);
        // Thirty frames are 0.5 s, and the ten paused frames must add nothing.
        Assert.Equal((false, 0.5f), (source.IsPlaying, source.Time));
        source.Play();
        Frames(30);
        Assert.Equal(1, source.Time, 0.001f);

        source.Time = 1.5f;
        // Play straight after a seek starts from the position that was set. Once a frame has been
        // played from there, the next Play starts over at 0.
        source.Play();
        Assert.Equal(1.5f, source.Time);
        Frames(1);
        source.Play();
        Assert.Equal(0, source.Time);
        // A time beyond the end is brought back to just inside the two second clip.
        source.Time = 99;
        Assert.InRange(source.Time, 1.99f, 2);
    }

    [Fact]
    public void The_global_pause_stops_all_sources_except_those_that_ignore_it()
    {
        AudioSource game = NewSource(NewClip(1)),
            menu = NewSource(NewClip(1));
        menu.IgnoresPause = true;
        game.Play();
        menu.Play();
        Audio.IsPaused = true;
        Frames(60);
        // A source held by the global pause still counts as playing but stays at sample 0, while
        // the one that ignores the pause runs through its second and ends.
        Assert.Equal((true, 0, false), (game.IsPlaying, game.Sample, menu.IsPlaying));
        Audio.IsPaused = false;
        Assert.True(game.IsPlaying);
        Frames(1);
        Assert.Equal(800, game.Sample);
    }

    [Fact]
    public void One_shots_overlap_and_stop_when_the_object_is_deactivated()
    {
        AudioClip clip = NewClip(1);
        AudioSource source = NewSource(null);
        source.PlayOnce(clip, 0.25f);
        source.PlayOnce(clip, 0.5f);
        // Setting a clip must not cut off one-shots that are already sounding. They add up to 0.5
        // * 0.25 + 0.5 * 0.5 = 0.375 and do not make IsPlaying true.
        source.Clip = clip;
        Frames(1);
        Assert.Equal(0.375f, Audio.Heard[100], 0.001f);
        Assert.False(source.IsPlaying);
        // Off and on again without a frame between still has to end the one-shots. The last sample
        // is the one checked, as a sound that is cut may fade out at the start of the frame.
        source.GameObject.IsActive = false;
        source.GameObject.IsActive = true;
        Frames(1);
        Assert.Equal(0, Audio.Heard[^1]);
    }

    [Fact]
    public void A_spatial_source_is_heard_only_through_a_listener()
    {
        AudioSource source = NewSource(NewClip(1));
        source.Spatial = 1;
        source.Transform.Position = new Vector3(4, 0, 0);
        source.Play();
        Frames(1);
        Assert.Equal(0, Audio.Heard[100]);
        new GameObject("Ear").Add<AudioListener>();
        Frames(2);
        // An even index is the left channel and the next one the right; the source stands at +x of
        // a listener at the origin.
        Assert.True(
            Audio.Heard[101] > Audio.Heard[100] && Audio.Heard[100] > 0,
            "The source is on the right, so that channel must be the louder."
        );
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("pause and go on")]
    [InlineData("pause everything and go on")]
    [InlineData("pause everything beside a copy")]
    [InlineData("switch the object off")]
    [InlineData("seek")]
    [InlineData("change the clip")]
    [InlineData("cross-fade to a copy")]
    public void A_sound_that_is_cut_or_entered_in_mid_wave_does_not_click(string cut)
    {
        AudioClip clip = NewClip(2);
        AudioSource source = NewSource(clip);
        source.Play();
        source.PlayOnce(clip, 0.5f);
        Frames(5);
        // Keeps the last sample before the cut, so that the seam between the two frames is
        // compared too.
        List<float> heard = [Audio.Heard[^1]];
        switch (cut)
        {
            case "stop":
                source.Stop();
                break;
            case "pause and go on":
                source.Pause();
                Listen();
                source.Play();
                break;
            case "pause everything and go on":
                Audio.IsPaused = true;
                Listen();
                Audio.IsPaused = false;
                break;
            case "pause everything beside a copy":
                AudioSource inStep = NewSource(clip);
                // The copy enters silently at the same sample. Later both go to half volume, which
                // leaves the sum unchanged: 0.25 + 0.25 plus the one-shot's 0.25.
                inStep.Sample = source.Sample;
                inStep.Volume = 0;
                inStep.Play();
                Listen();
                source.Volume = 0.5f;
                inStep.Volume = 0.5f;
                Listen();
                Audio.IsPaused = true;
                break;
            case "switch the object off":
                // The object is gone at once, yet its sound still has to fade instead of breaking
                // off.
                source.GameObject.DestroyNow();
                break;
            case "seek":
                source.Time = 1;
                break;
            case "change the clip":
                source.Clip = null;
                break;
            case "cross-fade to a copy":
                AudioSource copy = NewSource(clip);
                // The copy fades in while the old clip fades out, and together they must not rise
                // above the level before.
                copy.Sample = source.Sample;
                copy.Play();
                source.Clip = null;
                break;
        }
        Listen();

        // Neighbouring samples may differ by 0.01 at most, so a drop from 0.75 has to be spread
        // over many samples. The upper limit is the clip's 0.5 plus the one-shot's 0.25, with a
        // little tolerance.
        Assert.InRange(heard.Zip(heard.Skip(1), (a, b) => Math.Abs(b - a)).Max(), 0, 0.01f);
        Assert.InRange(heard.Max(), 0, 0.751f);

        void Listen()
        {
            Frames(1);
            // Steps by two to follow the left channel alone; comparing left with right would mix
            // up panning and clicks.
            for (int i = 0; i < Audio.Heard.Length; i += 2)
                heard.Add(Audio.Heard[i]);
        }
    }

    [Fact]
    public void A_sources_output_can_be_read_back_and_silence_is_exact()
    {
        AudioSource source = NewSource(NewClip(1));
        var last = new float[64];
        source.ReadLast(last);
        Assert.All(last, sample => Assert.Equal(0, sample));
        source.Play();
        Frames(1);
        source.ReadLast(last);
        Assert.All(last, sample => Assert.Equal(0.5f, sample, 0.001f));

        Audio.IsPaused = true;
        // Read without a frame in between: the global pause must give silence at once, not the
        // samples of the last frame played.
        source.ReadLast(last);
        Assert.All(last, sample => Assert.Equal(0, sample));

        Audio.IsPaused = false;
        source.Stop();
        source.PlayOnce(NewClip(1), volume: 0.5f);
        Frames(1);
        source.ReadLast(last);
        // One-shots are part of the source's output. The clip stopped before this frame must have
        // faded out by its last 64 samples, leaving 0.5 * 0.5.
        Assert.All(last, sample => Assert.Equal(0.25f, sample, 0.001f));
    }

    [Fact]
    public void A_snapshot_blend_continues_while_paused_and_leaves_a_set_level_alone()
    {
        var mixer = new Mixer(
            "Test",
            new MixerFile
            {
                Groups =
                {
                    new() { Name = "Master" },
                    new() { Name = "Music", Parent = "Master" },
                },
                Snapshots =
                {
                    new() { Name = "Loud" },
                    new() { Name = "Soft", Groups = { ["Music"] = new(-20, GroupSettings.AllTones, 0) } },
                },
                Levels = { ["MusicVolume"] = "Music" },
            }
        );
        AudioSource source = NewSource(NewClip(5));
        source.Group = mixer.Find("Music");
        source.Play();
        Frames(1);
        Assert.Equal(0.5f, Audio.Heard[100], 0.001f);

        Time.Scale = 0;
        // The level and the snapshot each take 20 dB, a factor of 0.1, and they multiply: 0.5 *
        // 0.1 * 0.1 = 0.005 once the blend is done. Time.Scale is 0, so the blend has to run on
        // real time.
        Assert.True(mixer.SetLevel("MusicVolume", -20) && mixer.MoveTo("Soft", 1));
        Frames(30);
        Assert.InRange(Audio.Heard[100], 0.01f, 0.03f);
        // Makes 62 frames in all, a little more than the one second blend.
        Frames(32);
        Assert.Equal(0.005f, Audio.Heard[100], 0.0005f);
        Assert.Equal(-20, mixer.GetLevel("MusicVolume"));
        Assert.False(mixer.MoveTo("Nowhere", 0) || mixer.SetLevel("Nothing", 0));

        // A level of -80 counts as off: plain arithmetic would leave 0.5 * 0.1 * 0.0001 rather
        // than the exact 0 expected here.
        mixer.SetLevel("MusicVolume", -80);
        Frames(2);
        Assert.Equal(0, Audio.Heard[100]);
    }

    [Fact]
    public void Steady_sound_allocates_nothing()
    {
        for (int i = 0; i < 10; i++)
        {
            // At 0.1 s a clip lasts six frames, so the hundred counted frames pass the loop point
            // many times.
            AudioSource source = NewSource(NewClip(0.1f));
            source.IsLooping = true;
            source.Play();
        }
        Frames(5);
        Assert.Equal(0, Allocated.By(() => Frames(100)));
    }

    private static AudioSource NewSource(AudioClip? clip)
    {
        var source = new GameObject("Source").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    /// <summary>
    /// HalfLoud supplies a steady 0.5, the figure on which the expected levels in these tests are
    /// based.
    /// </summary>
    private static AudioClip NewClip(float seconds) => new("Half", new HalfLoud(seconds));
}
