/*
 * Drives a ClipPlayer through frames of fixed length and reads the resulting pose off two child
 * objects, Arm and Leg. The constructor writes the clip files before Begin, then hangs both
 * objects under the player, because the clips address them by path. Tests register clips through
 * Add, start them, step time with QuarterSeconds and compare local positions or angles. The clips
 * last one second, and the first frame after a start shows the start time, so n quarter frames
 * move a clip by n - 1 quarters.
 */
using System.Globalization;

namespace Ferrow.Tests;

public class ClipPlayerTests : ContentTest
{
    private const float Close = 0.001f;

    private readonly GameRun _run;
    private readonly ClipPlayer _player;
    private readonly Transform _arm;
    private readonly Transform _leg;

    public ClipPlayerTests()
    {
        WriteSlide("slide", 0, 10);
        WriteSlide("at2", 2, 2);
        WriteSlide("at6", 6, 6);
        WriteSlide("nudge", 5, 6);
        WriteTurn("left", -170, -170);
        WriteTurn("right", 170, 170);
        WriteTurn("glance", 20, 60);
        _run = Begin();
        _run.Frame(Tick);
        _player = new GameObject("Puppet").Add<ClipPlayer>();
        _arm = new GameObject("Arm", _player.Transform).Transform;
        _leg = new GameObject("Leg", _player.Transform).Transform;
    }

    [Theory]
    [InlineData(WrapMode.Once, 1, 10, false)]
    [InlineData(WrapMode.Hold, 1, 10, true)]
    [InlineData(WrapMode.Loop, 1, 2.5f, true)]
    [InlineData(WrapMode.Loop, -1, 7.5f, true)]
    public void A_clip_starts_at_its_first_frame_and_ends_by_its_wrap_mode(WrapMode wrap, float speed, float x, bool isPlaying)
    {
        // Starts off the clip's path, so that the 0 read after one frame must have been written by
        // the clip.
        _arm.LocalPosition = new Vector3(-1, 0, 0);
        Add("slide", wrap: wrap).Speed = speed;
        _player.Play("slide");
        QuarterSeconds(1);
        Assert.Equal(0, _arm.LocalPosition.X);

        // The clip is now at 1.25 s. Looping forwards wraps that to 0.25 s and x = 2.5; backwards,
        // -1.25 s wraps to 0.75 s and x = 7.5.
        QuarterSeconds(5);
        Assert.Equal(x, _arm.LocalPosition.X, Close);
        Assert.Equal(isPlaying, _player.IsPlaying);
    }

    [Fact]
    public void A_cross_fade_mixes_the_clips_of_a_layer_and_stops_the_old_one()
    {
        ClipState old = Add("at2");
        Add("at6");
        _player.Play("at2");
        QuarterSeconds(1);

        // The fade already advances in its first frame: after 0.25 s of 1 s the mix is 2 * 0.75 +
        // 6 * 0.25 = 3.
        _player.Blend("at6", seconds: 1);
        QuarterSeconds(1);
        Assert.Equal(3, _arm.LocalPosition.X, Close);

        QuarterSeconds(3);
        Assert.Equal(6, _arm.LocalPosition.X, Close);
        Assert.False(old.Enabled);
    }

    [Fact]
    public void A_higher_layer_covers_a_lower_one_only_under_its_bones()
    {
        Add("at6", layer: 3).Bones.Add(_arm);
        Add("at2");
        // Starting a clip stops others in its own layer, so the later Play on layer 0 must leave
        // layer 3 running.
        _player.Play("at6");
        _player.Play("at2");
        QuarterSeconds(1);

        Assert.Equal(6, _arm.LocalPosition.X, Close);
        Assert.Equal(2, _leg.LocalPosition.X, Close);
    }

    [Fact]
    public void An_additive_clip_does_not_pile_up_and_leaves_nothing_behind()
    {
        _arm.LocalPosition = new Vector3(3, 0, 0);
        Add("nudge").IsAdditive = true;
        // An additive clip adds its change since its first frame: held at the end that is 6 - 5 =
        // 1, halved by the weight, on top of the arm's own 3.
        _player.Blend("nudge", seconds: 0, weight: 0.5f);
        QuarterSeconds(20);
        Assert.Equal(3.5f, _arm.LocalPosition.X, Close);

        _player.Stop("nudge");
        QuarterSeconds(1);
        Assert.Equal(3, _arm.LocalPosition.X, Close);
    }

    [Fact]
    public void Rotations_are_mixed_the_short_way_and_added_as_turns()
    {
        Add("left");
        Add("right");
        Add("glance", layer: 1).IsAdditive = true;
        // Without alone: false, the second blend would fade out the first. The short way from -170
        // to 170 has its middle at 180, where a plain average would give 0. The glance adds half
        // of its 40 degree turn, hence 200.
        _player.Blend("left", 0, 0.5f, alone: false);
        _player.Blend("right", 0, 0.5f, alone: false);
        _player.Blend("glance", 0, 0.5f);
        QuarterSeconds(6);

        Assert.Equal(200, _arm.LocalAngles.Y, 0.01f);
    }

    [Fact]
    public void A_queued_clip_starts_when_its_layer_is_free_and_is_removed_when_it_stops()
    {
        Add("slide", wrap: WrapMode.Once);
        Add("at2");
        _player.Play("slide");
        _player.Queue("at2");
        QuarterSeconds(5);
        Assert.Equal(10, _arm.LocalPosition.X, Close);

        // The slide showed its last frame at 1 s in the fifth step; the layer is free from the
        // sixth. The queued clip runs as a separate state under a name of its own, which has to
        // vanish once Play stops it.
        QuarterSeconds(1);
        Assert.Equal(2, _arm.LocalPosition.X, Close);
        Assert.True(_player.Find("at2 - Queued Clone")!.Enabled);

        _player.Play("slide");
        QuarterSeconds(1);
        Assert.Equal(["slide", "at2"], _player.States.Select(state => state.Name));
    }

    [Fact]
    public void Scrubbing_shows_the_time_that_was_set_and_allocates_nothing()
    {
        Scrub();
        // The first run registers the state and loads the clip; the counted run finds both and
        // adds the same clip under the same name again. The last pass sets 0.4 of a one second
        // slide, so x = 4.
        Assert.Equal(0, Allocated.By(Scrub));
        Assert.Equal(4, _arm.LocalPosition.X, Close);

        void Scrub()
        {
            for (int i = 0; i < 5; i++)
            {
                _player.Add(_player.Find("slide")?.Clip ?? Assets.Find<Clip>("slide")!, "slide").NormalisedTime = i / 10f;
                _player.Play("slide");
                QuarterSeconds(1);
            }
        }
    }

    private void WriteSlide(string name, int from, int to)
    {
        string keys = $$"""[ { "time": 0, "x": {{from}}, "curve": "Linear" }, { "time": 1, "x": {{to}} } ]""";
        Write(
            $"{name}.clip.json",
            $$"""{ "parts": [ { "path": "Arm", "keys": {{keys}} }, { "path": "Leg", "keys": {{keys}} } ] }"""
        );
    }

    /// <summary>
    /// The invariant culture matters for the negative angles, as some cultures write another minus
    /// sign, which is not valid JSON.
    /// </summary>
    private void WriteTurn(string name, int from, int to) =>
        Write(
            $"{name}.clip.json",
            string.Create(
                CultureInfo.InvariantCulture,
                $$"""{ "parts": [ { "path": "Arm", "keys": [ { "time": 0, "rotation": [0, {{from}}, 0] }, { "time": 1, "rotation": [0, {{to}}, 0] } ] } ] }"""
            )
        );

    /// <summary>
    /// Hold is the default so that a test may step well past the end of a clip and still read its
    /// last frame.
    /// </summary>
    private ClipState Add(string name, int layer = 0, WrapMode wrap = WrapMode.Hold)
    {
        ClipState state = _player.Add(Assets.Find<Clip>(name)!, name);
        state.Layer = layer;
        state.Wrap = wrap;
        return state;
    }

    private void QuarterSeconds(int count) => Frames(count, seconds: 0.25f);
}
