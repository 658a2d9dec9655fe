/*
 * Runs timelines frame by frame and checks what a director does with them: the time it keeps, the
 * markers it raises, the clips it makes, plays, pauses and releases, and the objects it moves or
 * fades. The constructor writes the content files and then starts the game, and each test takes
 * its own copy of the stage. The nested track, mixer, clip and behaviour append to the static
 * Notes list, and MarkList collects marker titles, so comparing lists checks both order and count.
 * Notes outlives a test, which is why the constructor clears it.
 */
namespace Ferrow.Tests;

/// <summary>Timelines as an author writes them, with tracks and markers of the game's own.</summary>
public class DirectorTests : ContentTest
{
    private readonly GameRun _run;

    public DirectorTests()
    {
        Write("lift.clip.json", """{ "parts": [ { "keys": [ { "time": 0, "y": 0 }, { "time": 1, "y": 3 } ] } ] }""");
        // The two note clips overlap from 0.5 to 1, where one eases out while the other eases in,
        // and the whole lasts 2 seconds. The markers stand out of time order, so a director that
        // raised them as listed would fail.
        Write(
            "show.timeline.json",
            """
            { "tracks": [
                { "type": "NoteTrack", "name": "Notes", "clips": [
                    { "type": "NoteClip", "name": "a", "start": 0, "duration": 1, "easeOut": 0.5 },
                    { "type": "NoteClip", "name": "b", "start": 0.5, "duration": 1.5, "easeIn": 0.5 } ] },
                { "type": "AnimationTrack", "name": "Lift", "clips": [ { "name": "lift", "start": 0.5, "duration": 1 } ] },
                { "type": "ActivationTrack", "name": "Lamp", "clips": [ { "start": 1, "duration": 0.5 } ] },
                { "type": "MarkerTrack", "name": "Marks", "markers": [
                    { "type": "Mark", "time": 0.52, "title": "second" }, { "type": "Mark", "time": 0, "title": "start" },
                    { "type": "Mark", "time": 0.51, "title": "first" }, { "type": "Mark", "time": 2, "title": "end" } ] } ] }
            """
        );
        // The name "Lift" stands at index 0 here but at index 1 in "show", which tells binding by
        // index from binding by name.
        Write("other.timeline.json", """{ "tracks": [ { "type": "AudioTrack", "name": "Lift" }, { "type": "AudioTrack" } ] }""");
        Write(
            "horn.wav",
            [
                .. "RIFF"u8,
                0,
                0,
                0,
                0,
                .. "WAVEfmt "u8,
                16,
                0,
                0,
                0,
                1,
                0,
                1,
                0,
                0x40,
                0x1F,
                0,
                0,
                0x80,
                0x3E,
                0,
                0,
                2,
                0,
                16,
                0,
                .. "data"u8,
                0,
                0x7D,
                0,
                0,
                .. new byte[32000],
            ]
        );
        // The marker at 9 keeps this timeline running long after its clip has ended at 1.5.
        Write(
            "horn.timeline.json",
            """
            { "tracks": [ { "type": "AudioTrack", "clips": [ { "name": "horn", "start": 0.5, "duration": 1, "easeOut": 0.5 } ] },
                          { "type": "MarkerTrack", "markers": [ { "type": "Mark", "time": 9 } ] } ] }
            """
        );
        // The Notes track is bound to the lamp too, so that its mixer has a binding to report.
        Write(
            "stage.template.json",
            """
            { "name": "Stage",
              "components": [
                { "type": "Director", "timeline": "show", "bindings": { "Lift": "#Lift", "Lamp": "#Lamp", "Notes": "#Lamp" } },
                { "type": "MarkList" } ],
              "children": [ { "name": "Lift" }, { "name": "Lamp", "components": [ { "type": "AudioListener" } ] } ] }
            """
        );
        _run = Begin();
        _run.Frame(Tick);
        Notes.Clear();
    }

    /// <summary>
    /// Static, because tracks and clips are created from the files and hold no reference to the
    /// test.
    /// </summary>
    private static List<string> Notes { get; } = [];

    /// <summary>
    /// The first frame after Play shows time 0 without advancing, so 121 frames are needed: one for
    /// the start and 120 for the 2 seconds. The director still plays after 120 of them, and
    /// reaching the end sets its time back to 0.
    /// </summary>
    [Fact]
    public void A_timeline_keeps_exact_time_and_raises_every_marker_once_in_order()
    {
        Director director = NewStage();
        director.Play();
        Frames(1);
        Assert.Equal(["start"], Marks(director));
        Frames(119);
        Assert.True(director.IsPlaying);
        Frames(1);
        Assert.Equal((false, 0), (director.IsPlaying, director.Time));
        Assert.Equal(["start", "first", "second", "end"], Marks(director));
    }

    /// <summary>
    /// The frame after a seek shows the time that was set and does not advance, so Time is exactly
    /// 1.5 after a whole frame, and the markers that were jumped over stay silent.
    /// </summary>
    [Fact]
    public void A_long_frame_raises_all_markers_and_a_seek_raises_none()
    {
        Director director = NewStage();
        director.Play();
        _run.Frame(Tick);
        _run.Frame(1);
        Assert.Equal(["start", "first", "second"], Marks(director));
        director.Time = 0.2;
        _run.Frame(Tick);
        director.Time = 1.5;
        _run.Frame(Tick);
        Assert.Equal((1.5, 3), (director.Time, Marks(director).Count));

        // From 1.5 one second leads over the end at 2 to 0.5. That passes "end" and then "start",
        // but not "first" at 0.51.
        director.Wrap = WrapMode.Loop;
        _run.Frame(1);
        Assert.Equal(["start", "first", "second", "end", "start"], Marks(director));
        Assert.Equal(0.5, director.Time, 0.0001);
    }

    /// <summary>
    /// The long frame would carry the director to its end at 2. A time set by a listener during
    /// that frame has to win, so the director still plays, stands exactly at the new time and has
    /// met the marker once.
    /// </summary>
    [Theory]
    [InlineData(WrapMode.Once, "first", 0)]
    [InlineData(WrapMode.Loop, "end", 0.2)]
    public void A_marker_listener_may_rewind_the_director(WrapMode wrap, string marker, double to)
    {
        Director director = NewStage();
        director.Wrap = wrap;
        Rewinder rewinder = director.GameObject.Add<Rewinder>();
        rewinder.At = marker;
        rewinder.To = to;
        director.Play();
        _run.Frame(Tick);
        _run.Frame(2);
        Assert.Equal((true, to, 1), (director.IsPlaying, director.Time, rewinder.Count));
    }

    /// <summary>
    /// A time beyond the end is reduced by whole laps of 2 seconds: 1e15 + 1 is odd and still exact
    /// in a double, which leaves 1. Infinity and NaN have no usable remainder and become 0.
    /// </summary>
    [Theory]
    [InlineData(1e15 + 1, 1)]
    [InlineData(double.PositiveInfinity, 0)]
    [InlineData(double.NaN, 0)]
    public void A_looping_director_takes_any_time(double time, double shown)
    {
        Director director = NewStage();
        director.Wrap = WrapMode.Loop;
        director.Play();
        director.Time = time;
        _run.Frame(Tick);
        Assert.Equal(shown, director.Time);
        Assert.DoesNotContain("end", Marks(director));
        // A step this large has to be wrapped by arithmetic, as subtracting lap by lap would never
        // come to an end.
        director.Advance(1e300);
        Assert.InRange(director.Time, 0, 2);
    }

    /// <summary>
    /// Each ending leads to the same three notes: the playing clips pause in order, then the mixer
    /// is released. A pause releases the mixer as well, and a stop after it adds nothing.
    /// </summary>
    [Theory]
    [InlineData("stop")]
    [InlineData("pause")]
    [InlineData("pause, then stop")]
    [InlineData("end")]
    [InlineData("switch off")]
    [InlineData("destroy")]
    [InlineData("another timeline")]
    [InlineData("stop from a clip")]
    [InlineData("quit")]
    public void However_playing_ends_everything_is_released_exactly_once(string end)
    {
        Director director = NewStage();
        director.Play();
        _run.Frame(Tick);
        // Time 0.75 lies in the overlap, so both clips are playing when the end comes.
        _run.Frame(0.75f);
        Assert.Equal(["mixer", "a made", "b made", "a plays", "b plays"], Notes);
        Notes.Clear();
        switch (end)
        {
            case "stop":
                director.Stop();
                break;
            case "pause":
                director.Pause();
                break;
            case "pause, then stop":
                director.Pause();
                director.Stop();
                break;
            case "end":
                _run.Frame(5);
                break;
            case "switch off":
                director.GameObject.IsActive = false;
                break;
            case "destroy":
                director.GameObject.Destroy();
                break;
            case "another timeline":
                director.Timeline = null;
                break;
            case "stop from a clip":
                // Here the director is stopped from inside its own frame, while its clips are
                // being run.
                NoteClip.OnNextFrame = director.Stop;
                break;
            case "quit":
                App.Quit();
                break;
        }
        _run.Frame(Tick);
        // The second frame would bring out anything that is released twice. After quitting, only
        // one frame is run.
        if (end != "quit")
            _run.Frame(Tick);
        Assert.Equal(["a pauses", "b pauses", "released"], Notes);
    }

    /// <summary>
    /// Time stands still during the pause: had that second counted, clip a would be over at 1 and b
    /// would play. There is no "made" or "mixer" note after it, so the same objects go on until
    /// Stop discards them.
    /// </summary>
    [Fact]
    public void After_a_pause_the_same_clips_go_on_and_after_a_stop_new_ones_begin()
    {
        Director director = NewStage();
        director.Play();
        _run.Frame(Tick);
        director.Pause();
        _run.Frame(1);
        Notes.Clear();
        director.Play();
        _run.Frame(Tick);
        Assert.Equal(["a plays"], Notes);
        director.Stop();
        Notes.Clear();
        director.Play();
        _run.Frame(Tick);
        Assert.Equal(["mixer", "a made", "b made", "a plays"], Notes);
    }

    [Fact]
    public void A_mixer_sees_all_clips_with_their_weights_and_a_skipped_clip_never_plays()
    {
        Director director = NewStage();
        director.Play();
        _run.Frame(Tick);
        Assert.Equal([1, 0], NoteMixer.Weights);
        // At 0.75 clip a is halfway through its ease out from 0.5 to 1 and b is halfway through
        // its ease in, which gives 0.5 each.
        _run.Frame(0.75f);
        Assert.Equal([0.5f, 0.5f], NoteMixer.Weights);
        Assert.Equal("Lamp", NoteMixer.Binding?.Name);
        Notes.Clear();
        director.Time = 1.25;
        _run.Frame(Tick);
        Assert.Equal([0, 1], NoteMixer.Weights);
        // Only a leaves. Clip b was playing before the seek and goes on without a new note.
        Assert.Equal(["a pauses"], Notes);

        director.Stop();
        director.Time = 1.25;
        Notes.Clear();
        director.Play();
        _run.Frame(Tick);
        // Both clips are made when playing begins, but a ended at 1, before the start time, and so
        // is not played.
        Assert.Equal(["mixer", "a made", "b made", "b plays"], Notes);
    }

    [Fact]
    public void An_animated_object_keeps_its_final_pose_and_is_released_after_its_clip()
    {
        Director director = NewStage();
        Transform lift = director.Transform.Find("Lift")!;
        GameObject lamp = director.Transform.Find("Lamp")!.GameObject;
        director.Play();
        _run.Frame(Tick);
        Assert.False(lamp.IsActive);
        // At time 1 the lift is 0.5 into its clip, halfway between the keys 0 and 3. At 1.6 both
        // clips are over: the lift stays at its last key and the lamp goes off.
        _run.Frame(1);
        Assert.Equal((1.5f, true), (lift.LocalPosition.Y, lamp.IsActive));
        _run.Frame(0.6f);
        Assert.Equal((3, false), (lift.LocalPosition.Y, lamp.IsActive));
        // This position would be overwritten in the next frame if the director still held the
        // object.
        lift.LocalPosition = new Vector3(0, 7, 0);
        _run.Frame(Tick);
        Assert.Equal(7, lift.LocalPosition.Y);
    }

    /// <summary>
    /// Advance(0) poses the objects at the time that was set. At 2 the lift's clip is over and
    /// leaves its last pose, 3, while the marker at 2 is not raised and no note clip is made.
    /// </summary>
    [Fact]
    public void A_time_can_be_evaluated_without_playing()
    {
        Director director = NewStage();
        director.Time = director.Duration;
        director.Advance(0);
        Assert.Equal(3, director.Transform.Find("Lift")!.LocalPosition.Y);
        Assert.Empty(Notes);
        Assert.Empty(Marks(director));
    }

    [Fact]
    public void Changing_the_timeline_keeps_the_bindings_by_track_index()
    {
        Director director = NewStage();
        GameObject lift = director.Transform.Find("Lift")!.GameObject,
            lamp = director.Transform.Find("Lamp")!.GameObject;
        Assert.Equal(lift, director.GetBinding(director.Timeline!.Tracks[1]));
        director.Timeline = Assets.Find<Timeline>("other");
        // By name the first track would get the lift. By index it gets what the Notes track at
        // index 0 had, the lamp.
        Assert.Equal([lamp, lift], director.Timeline!.Tracks.Select(director.GetBinding));
        director.Bind(director.Timeline.Tracks[0], null);
        Assert.Null(director.GetBinding(director.Timeline.Tracks[0]));
    }

    /// <summary>
    /// The outer Lift exists before the stage does, so a search that took the first match in the
    /// scene could return it. The last lookup gives null because neither Lift has an AudioListener.
    /// </summary>
    [Fact]
    public void A_clip_finds_objects_under_the_director_first_including_inactive_ones()
    {
        _ = new GameObject("Lift") { IsActive = false };
        var lonely = new GameObject("Lonely") { IsActive = false };
        lonely.Add<AudioListener>();
        Director director = NewStage();
        Assert.Equal(director.Transform.Find("Lift")!.GameObject, director.Find<GameObject>("Lift"));
        Assert.Equal(lonely, director.Find<AudioListener>("Lonely")?.GameObject);
        Assert.Null(director.Find<AudioListener>("Lift"));
    }

    [Fact]
    public void A_sound_plays_at_its_clips_time_and_fades_with_it()
    {
        Director director = NewStage();
        AudioSource horn = director.GameObject.Add<AudioSource>();
        horn.Volume = 0.8f;
        director.Timeline = Assets.Find<Timeline>("horn");
        director.Bind(director.Timeline!.Tracks[0], director.GameObject);
        director.Play();
        _run.Frame(Tick);
        Assert.False(horn.IsPlaying);
        // The frame after the seek stays at 0.75 whatever its length, and that is 0.25 into the
        // clip.
        director.Time = 0.75;
        _run.Frame(0.125f);
        Assert.Equal((true, 0.25f, 0.8f), (horn.IsPlaying, horn.Time, horn.Volume));
        // At 1.25 the ease out from 1 to 1.5 is half done, so the source sounds at half of its own
        // 0.8.
        _run.Frame(0.5f);
        Assert.Equal(0.4f, horn.Volume, 0.0001f);
        // At 1.75 the clip is over, and the source has to get its own volume back.
        _run.Frame(0.5f);
        Assert.Equal((false, 0.8f), (horn.IsPlaying, horn.Volume));
        Assert.True(director.IsPlaying);
    }

    private sealed class Rewinder : Component
    {
        public string At { get; set; } = "";
        public double To { get; set; }
        public int Count { get; private set; }

        /// <summary>
        /// Compares with the last title in MarkList, so it relies on that earlier component of the
        /// same object having heard the marker first.
        /// </summary>
        public override void OnMarker(Director director, TimelineMarker marker)
        {
            // The limit turns an endless loop into a failed test.
            if (Marks(director)[^1] == At && ++Count < 100)
                director.Time = To;
        }
    }

    private static Director NewStage() => Assets.Find<GameObject>("stage")!.Copy().Get<Director>()!;

    private static List<string> Marks(Director director) => director.GameObject.Get<MarkList>()!.Titles;

    public sealed class Mark : TimelineMarker
    {
        public string Title = "";
    }

    public sealed class MarkList : Component
    {
        internal List<string> Titles { get; } = [];

        /// <summary>
        /// The cast throws for another marker type, so a timeline played on the stage may hold only
        /// Mark.
        /// </summary>
        public override void OnMarker(Director director, TimelineMarker marker) => Titles.Add(((Mark)marker).Title);
    }

    public sealed class NoteTrack : Track
    {
        public override TrackMixer? CreateMixer(Director director)
        {
            Notes.Add("mixer");
            return new NoteMixer();
        }
    }

    public sealed class NoteMixer : TrackMixer
    {
        public static readonly List<float> Weights = [];
        public static FerrowObject? Binding { get; private set; }

        public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
        {
            Binding = binding;
            Weights.Clear();
            // The inputs include clips that are not playing, with weight 0. Rounding lets the
            // tests compare weights exactly.
            foreach (ClipInput input in inputs)
                Weights.Add(MathF.Round(input.Weight, 3));
        }

        public override void OnStop() => Notes.Add("released");
    }

    public sealed class NoteClip : TrackClip
    {
        public static Action? OnNextFrame { get; set; }

        public override ClipBehaviour? Create(Director director)
        {
            Notes.Add($"{Name} made");
            return new NoteBehaviour(Name);
        }
    }

    private sealed class NoteBehaviour(string name) : ClipBehaviour
    {
        public override void OnPlay() => Notes.Add($"{name} plays");

        public override void OnPause() => Notes.Add($"{name} pauses");

        public override void OnFrame(FerrowObject? binding)
        {
            Action? call = NoteClip.OnNextFrame;
            // Cleared before the call, so that a second playing clip does not run it again and
            // nothing is left over for a later test.
            NoteClip.OnNextFrame = null;
            call?.Invoke();
        }
    }
}
