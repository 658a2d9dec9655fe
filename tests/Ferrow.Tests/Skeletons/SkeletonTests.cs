/*
 * Plays small skeletons in a running game and compares where their pictures land in the draw list,
 * in window pixels. The constructor writes the "mill" files and the example from the format guide,
 * then starts a run with a camera; tests create a skeleton, play clips, run frames and read the
 * result through Drawn, Find and ArmOf. The frame after Play shows a clip at time 0, so the first
 * Frame(Tick) adds nothing to its time. The mill's arm is 100 pixels from its hub, which makes
 * expected positions easy to work out.
 */
using System.Text.RegularExpressions;

namespace Ferrow.Tests;

/// <summary>Skeletons as they are drawn; a skeleton pixel is a window pixel, and the origin is at (640, 360).</summary>
public partial class SkeletonTests : ContentTest
{
    private readonly GameRun _run;

    public SkeletonTests()
    {
        foreach (string picture in (string[])["hub", "open", "shut"])
            Write(picture + ".png", Png(20, 10, (_, _) => uint.MaxValue));
        // A mix of 0 makes clips cut over unless a test sets Mix. In "up" the hub turns by 90
        // degrees, which puts the arm at (640, 460). In "far" the key's 100 is added to the bone's
        // own 100, which gives (840, 360). "turn" covers 360 degrees in 2 seconds, or 180 per
        // second. Its events are listed out of time order on purpose for the event test.
        Write(
            "mill.skeleton.json",
            """
            { "mix": 0,
              "bones": [ { "name": "hub" }, { "name": "arm", "parent": "hub", "x": 100 } ],
              "slots": [ { "name": "hub", "pictures": [ { "sprite": "hub" } ] }, { "name": "arm", "pictures": [ { "sprite": "open" }, { "sprite": "shut" } ] } ],
              "clips": [
                { "name": "up", "bones": [ { "name": "hub", "keys": [ { "time": 0, "angle": 90 } ] } ] },
                { "name": "far", "bones": [ { "name": "arm", "keys": [ { "time": 0, "x": 100 } ] } ] },
                { "name": "turn", "duration": 2,
                  "bones": [ { "name": "hub", "keys": [ { "time": 0, "angle": 0, "curve": "Linear" }, { "time": 2, "angle": 360 } ] } ],
                  "slots": [ { "name": "arm", "keys": [ { "time": 0.5, "picture": "shut" }, { "time": 1, "picture": "", "color": "#FFFFFF80" } ] } ],
                  "order": [ { "time": 0.5, "slots": [ "arm", "hub" ] } ],
                  "events": [ { "time": 1.5, "name": "tock" }, { "time": 0, "name": "tick" } ] } ] }
            """
        );
        // The timeline clip lasts 3 seconds and the skeleton clip 2, so it starts a second loop
        // and ends halfway through it.
        Write(
            "mill.timeline.json",
            """{ "tracks": [ { "type": "SkeletonTrack", "name": "Mill", "clips": [ { "name": "turn", "start": 0, "duration": 3 } ] } ] }"""
        );
        Write(
            "mill.animator.json",
            """{ "layers": [ { "states": [ { "name": "Rest" }, { "name": "Far", "behaviours": [ { "type": "Starter" } ] } ] } ] }"""
        );
        // The example names pictures that do not exist here, so a plain white one is written for
        // each sprite path found in it.
        foreach (Match sprite in SpritePaths().Matches(Example))
            Write(sprite.Groups[1].Value + ".png", Png(60, 40, (_, _) => uint.MaxValue));
        Write("ann.skeleton.json", Example);
        _run = BeginWithCamera();
    }

    /// <summary>
    /// Takes the first JSON block of the guide, so the example that readers see is the one being
    /// tested. Moving another JSON block ahead of it changes what is loaded.
    /// </summary>
    private static string Example =>
        JsonBlock().Match(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "FORMAT.md"))).Groups[1].Value;

    [Fact]
    public void The_example_in_the_format_guide_loads_and_plays_as_described()
    {
        SkeletonAnimation ann = NewSkeleton("ann");
        List<SkeletonEvent> heard = [];
        ann.Happened += heard.Add;
        _run.Frame(Tick);
        Assert.Equal(["body", "head", "mouth-shut", "arm"], Drawn(ann));
        // The middle of this area is (610 + 30, 520 + 20) = (640, 540), 180 pixels above the
        // origin.
        Near(new Rect(610, 520, 60, 40), Find(ann, "body").Area);

        ann.Play("greet", loop: false);
        _run.Frame(Tick);
        _run.Frame(0.3f);
        Assert.Equal(["body", "head", "mouth-open", "arm"], Drawn(ann));
        Assert.Equal([ann.Data!.Events[0]], heard);
        // Handlers receive the event object held by the data, not an equal copy, so they may
        // compare by reference.
        Assert.Same(ann.Data.Events[0], heard[0]);
        Assert.Equal(("greet", 1.1f), (ann.Data.Clips[1].Name, ann.Data.Clips[1].Duration));
    }

    [Fact]
    public void A_bone_offset_applies_on_top_of_every_clip()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        mill.Shift("arm", new Vector2(10, 20));
        // The mill has no bone called "sail"; shifting it is ignored and must not throw.
        mill.Shift("sail", new Vector2(10, 20));
        _run.Frame(Tick);
        // The arm rests at 640 + 100, and the shift adds (10, 20). With "far" the sum is 640 + 200
        // + 10 = 850, so the shift is added to the clip's key and not replaced by it.
        Near(new Vector2(750, 380), ArmOf(mill));

        mill.Play("far", loop: false);
        _run.Frame(Tick);
        Near(new Vector2(850, 380), ArmOf(mill));
        mill.Shift("arm", Vector2.Zero);
        _run.Frame(Tick);
        Near(new Vector2(840, 360), ArmOf(mill));
    }

    /// <summary>
    /// The timeline and the state's Starter both drive the same skeleton. The clip that was started
    /// last wins, and the timeline must not take the skeleton back although it is still playing.
    /// </summary>
    [Fact]
    public void A_clip_started_on_entering_a_state_is_drawn_in_that_frame_and_stays_while_a_timeline_runs()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        Animator animator = mill.GameObject.Add<Animator>();
        animator.Controller = Assets.Find<AnimatorController>("mill");
        Director director = mill.GameObject.Add<Director>();
        director.Timeline = Assets.Find<Timeline>("mill");
        director.Bind(director.Timeline!.Tracks[0], mill);
        director.Play();
        _run.Frame(Tick);
        _run.Frame(0.5f);
        // Half a second at 180 degrees per second is a quarter turn, so the arm points straight
        // up.
        Near(new Vector2(640, 460), ArmOf(mill));

        animator.Play("Far");
        _run.Frame(Tick);
        Near(new Vector2(840, 360), ArmOf(mill));
        _run.Frame(1);
        Assert.True(director.IsPlaying);
        Near(new Vector2(840, 360), ArmOf(mill));
    }

    [Fact]
    public void A_timelines_animation_keeps_its_last_pose()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        Director director = mill.GameObject.Add<Director>();
        director.Timeline = Assets.Find<Timeline>("mill");
        // The track is bound to the game object here and to the component in the test above; both
        // forms have to work.
        director.Bind(director.Timeline!.Tracks[0], mill.GameObject);
        director.Play();
        _run.Frame(Tick);
        _run.Frame(2.25f); // three seconds into a two-second loop
        // 2.25 seconds wrap to 0.25 in the two-second loop, which is 45 degrees: 100 times the
        // cosine or sine of 45 is 70.71.
        Near(new Vector2(640 + 70.71f, 360 + 70.71f), ArmOf(mill));
        _run.Frame(1);
        _run.Frame(1);
        Assert.False(director.IsPlaying);
        // The timeline clip ends at 3 seconds, which is 1 second into the second loop. The arm has
        // no picture at that time, so the clip time is checked instead of a position.
        Assert.Equal(1, mill.Entry!.ClipTime);
    }

    /// <summary>
    /// A hard cut between "far" and "up" would move the arm about 224 pixels in one frame. The
    /// upper limit of 15 rules that out, also at the change in frame 15 while the first fade is
    /// running; the lower limit of 4 shows that the arm did move.
    /// </summary>
    [Fact]
    public void Clips_cross_fade_from_the_current_pose_even_during_another_cross_fade()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        mill.Play("far", loop: true);
        _run.Frame(Tick);
        Vector2 last = ArmOf(mill);
        float largest = 0;
        mill.Play("up", loop: true)!.Mix = 0.5f;
        for (int i = 0; i < 60; i++)
        {
            if (i == 15)
                mill.Play("far", loop: true)!.Mix = 0.5f;
            _run.Frame(Tick);
            largest = Math.Max(largest, Vector2.Distance(last, ArmOf(mill)));
            last = ArmOf(mill);
        }
        Near(new Vector2(840, 360), last);
        Assert.InRange(largest, 4, 15);
    }

    [Fact]
    public void Events_fire_once_per_loop_in_time_order_and_end_with_the_clip()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        List<string> heard = [];
        mill.Happened += it => heard.Add(it.Name);
        SkeletonEntry turn = mill.Play("turn", loop: true)!;
        _run.Frame(Tick);
        Assert.Equal(["tick"], heard);
        // From 0 to 4.5 the clip passes tock at 1.5, tick at 2, tock at 3.5 and tick at 4, so one
        // long frame must report four events in order.
        _run.Frame(4.5f);
        Assert.Equal(["tick", "tock", "tick", "tock", "tick"], heard);
        Assert.Equal((4.5f, 0.5f), (turn.Time, turn.ClipTime));

        // Jumping back from 4.5 to 1.9 fires nothing for the times in between. The long frame
        // below then passes tick at 2, whose handler starts "up", so the tock at 3.5 is no longer
        // heard.
        turn.Time = 1.9f; // a seek
        _run.Frame(Tick);
        mill.Happened += it => mill.Play("up", loop: false);
        _run.Frame(2);
        Assert.Equal(["tick", "tock", "tick", "tock", "tick", "tick"], heard);
    }

    [Fact]
    public void Pictures_colours_and_order_change_at_their_times()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        // An unknown clip gives null instead of an exception.
        Assert.Null(mill.Play("fly", loop: true));
        mill.Play("turn", loop: false);
        _run.Frame(Tick);
        Assert.Equal(["hub", "open"], Drawn(mill));
        _run.Frame(0.5f);
        // Keys apply from their exact time on: at 0.5 the arm shows "shut" and is also drawn
        // before the hub.
        Assert.Equal(["shut", "hub"], Drawn(mill));
        _run.Frame(5);
        // The picture has been empty since 1 second, so only the hub is left. Without looping the
        // time stops at the duration of 2.
        Assert.Equal(["hub"], Drawn(mill));
        Assert.Equal(2, mill.Entry!.ClipTime);
    }

    [Fact]
    public void A_disabled_skeleton_does_not_advance_and_shows_changes_at_once_when_enabled()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        mill.Play("turn", loop: true);
        _run.Frame(Tick);
        _run.Frame(0.5f);
        mill.GameObject.IsActive = false;
        _run.Frame(1);
        Assert.Equal(0.5f, mill.Entry!.Time);
        mill.GameObject.IsActive = true;
        // A frame of zero length still has to draw the pose, here the quarter turn reached before
        // the skeleton was disabled.
        _run.Frame(0);
        Near(new Vector2(640, 460), ArmOf(mill));

        mill.GameObject.IsActive = false;
        _run.Frame(1);
        // Although this asks for a fade of one second, the first frame after enabling shows "far"
        // in full, because the old pose was not on screen to fade from.
        mill.Play("far", loop: true)!.Mix = 1;
        mill.GameObject.IsActive = true;
        _run.Frame(Tick);
        Near(new Vector2(840, 360), ArmOf(mill));
    }

    /// <summary>
    /// Only the damaged picture drops out. At 0.6 seconds the arm would show "shut", so the hub is
    /// drawn alone while the clip runs on.
    /// </summary>
    [Fact]
    public void A_picture_whose_file_is_damaged_is_missing_from_a_figure_that_plays_on()
    {
        Write("shut.png", [1, 2, 3]);
        SkeletonAnimation mill = NewSkeleton("mill");
        mill.Play("turn", loop: false);
        _run.Frame(Tick);
        Assert.Equal(["hub", "open"], Drawn(mill));
        _run.Frame(0.6f);
        Assert.Equal(["hub"], Drawn(mill));
    }

    [Fact]
    public void A_negative_scale_mirrors_it()
    {
        SkeletonAnimation mill = NewSkeleton("mill");
        mill.Transform.LocalScale = new Vector3(-1, 1, 1);
        _run.Frame(Tick);
        Near(new Vector2(540, 360), ArmOf(mill));
        // Bounds are in world units, with 100 pixels to a unit: the arm's middle is at -1 and half
        // its width of 20 pixels adds 0.1.
        Assert.Equal(-1.1f, mill.Bounds.Center.X - mill.Bounds.Extents.X, 0.001f);
    }

    [Fact]
    public void A_mesh_bends_between_its_bones()
    {
        Write(
            "sleeve.skeleton.json",
            """
            { "bones": [ { "name": "upper" }, { "name": "lower", "parent": "upper", "x": 10 } ],
              "slots": [ { "name": "sleeve", "bone": "upper", "pictures": [ { "sprite": "hub", "pivot": [0, 0.5], "mesh": {
                "points": [ [0, 5], [10, 5], [20, 5], [10, 0] ], "triangles": [ 0, 1, 3, 3, 1, 2 ],
                "bones": [ { "name": "upper", "weights": [ 0, 1, 0, 0 ] }, { "name": "lower", "weights": [ 0, 1, 3, 0 ] } ] } } ] } ],
              "clips": [ { "name": "bend", "bones": [ { "name": "lower", "keys": [ { "time": 0, "angle": 90, "x": 2 } ] } ] } ] }
            """
        );
        // This starts a new run, so the test goes through GameRun.Current; _run still refers to
        // the earlier one.
        BeginWithCamera();
        SkeletonAnimation sleeve = NewSkeleton("sleeve");
        sleeve.Play("bend", loop: false);
        GameRun.Current.Frame(Tick);
        Vector2[] corners =
        [
            .. GameRun.Current.Picture.Vertices[^4..].ToArray().Select(vertex => vertex.Position - new Vector2(640, 360)),
        ];
        // The pivot puts picture point (0, 5) at the origin. The second point has equal weights
        // and lands halfway between (10, 0) and (12, 0). The third follows "lower" alone, turned
        // by 90 degrees about (12, 0); its weight of 3 counts as a full share. Points without any
        // weight stay with the slot's own bone.
        Vector2[] expected = [new(0, 0), new(11, 0), new(12, 10), new(10, -5)];
        for (int i = 0; i < 4; i++)
            Near(expected[i], corners[i]);
    }

    /// <summary>
    /// A parent has to stand before its children in the list, so the first case fails although "b"
    /// exists. A slot without a "bone" entry looks for a bone of its own name, hence the message
    /// about "hat".
    /// </summary>
    [Theory]
    [InlineData(
        "\"bones\": [ { \"name\": \"a\", \"parent\": \"b\" }, { \"name\": \"b\" } ]",
        "bones: a: no bone before it is called \"b\""
    )]
    [InlineData("\"slots\": [ { \"name\": \"hat\" } ]", "slots: hat: no bone is called \"hat\"")]
    [InlineData(
        "\"clips\": [ { \"name\": \"nod\", \"bones\": [ { \"name\": \"head\" } ] } ]",
        "clips: nod: no bone is called \"head\""
    )]
    public void An_error_in_a_file_is_reported_by_name(string part, string message)
    {
        Write("bad.skeleton.json", $"{{ {part} }}");
        Begin();
        Assert.Equal(
            "bad.skeleton.json: " + message,
            Assert.Throws<ContentException>(() => Assets.Find<SkeletonData>("bad")).Message
        );
    }

    private GameRun BeginWithCamera()
    {
        GameRun run = Begin();
        run.Frame(Tick);
        Camera camera = new GameObject("Camera").Add<Camera>();
        // Half the window's height, 360 pixels, covers 3.6 units, which gives 100 pixels per unit.
        // With the camera at x and y 0, the origin falls in the middle of the window.
        camera.OrthographicSize = 3.6f;
        camera.Transform.Position = new Vector3(0, 0, -10);
        return run;
    }

    private static SkeletonAnimation NewSkeleton(string name)
    {
        SkeletonAnimation skeleton = new GameObject(name).Add<SkeletonAnimation>();
        skeleton.Data = Assets.Find<SkeletonData>(name);
        return skeleton;
    }

    /// <summary>
    /// Names come in drawing order, back to front, and items of other sources are left out.
    /// </summary>
    private string[] Drawn(SkeletonAnimation skeleton) =>
        [.. _run.Picture.Items.ToArray().Where(item => item.Source == skeleton).Select(item => item.Texture!.Name)];

    private DrawItem Find(SkeletonAnimation skeleton, string picture) =>
        Array.Find(_run.Picture.Items.ToArray(), item => item.Source == skeleton && item.Texture!.Name == picture);

    /// <summary>
    /// Takes the first picture that is not the hub, so it works for "open" and "shut" alike. The
    /// middle of the area stays on the bone when the picture is turned, while its width and height
    /// change. The arm must have a visible picture when this is called.
    /// </summary>
    private Vector2 ArmOf(SkeletonAnimation mill)
    {
        Rect area = Array.Find(_run.Picture.Items.ToArray(), item => item.Source == mill && item.Texture!.Name != "hub").Area;
        return new Vector2(area.X + area.Width / 2, area.Y + area.Height / 2);
    }

    /// <summary>
    /// A twentieth of a pixel leaves room for rounding, such as 70.71 above, but not for a frame's
    /// worth of movement.
    /// </summary>
    private static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.05f, $"expected {expected}, but it is at {actual}");

    private static void Near(Rect expected, Rect actual)
    {
        Near(new Vector2(expected.X, expected.Y), new Vector2(actual.X, actual.Y));
        Near(new Vector2(expected.Width, expected.Height), new Vector2(actual.Width, actual.Height));
    }

    /// <summary>
    /// Singleline lets the dot match line breaks, and the lazy group stops at the first closing
    /// fence. The opening fence must be followed directly by a line feed.
    /// </summary>
    [GeneratedRegex("```json\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex JsonBlock();

    [GeneratedRegex("\"sprite\": \"(.*?)\"")]
    private static partial Regex SpritePaths();

    /// <summary>
    /// The animator file refers to this class by its name. It expects a SkeletonAnimation on the
    /// animator's own object.
    /// </summary>
    public sealed class Starter : StateBehaviour
    {
        public override void OnEnter(Animator animator, AnimatorState state, int layer) =>
            animator.GameObject.Get<SkeletonAnimation>()!.Play("far", loop: true);
    }
}
