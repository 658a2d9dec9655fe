/*
 * Drives an animator through clips and a controller written as JSON files, frame by frame, and
 * checks its states, blends, transitions and events. The constructor writes the files, begins a
 * run and builds a gate whose child Bar is moved by the clips. Tests then make requests through
 * Play or Blend, which take effect in the next frame, and read the current state and the angle of
 * Bar. EntryCounter logs entered states in static lists, so they are cleared for each test. Times
 * of a state are counted in its lengths, not in seconds.
 */
namespace Ferrow.Tests;

/// <summary>A gate that swings between states, as an author writes it.</summary>
public class AnimatorTests : ContentTest
{
    private readonly GameRun _run;
    private readonly Transform _bar;
    private readonly Animator _gate;

    public AnimatorTests()
    {
        Write("shut.clip.json", """{ "parts": [ { "path": "Bar", "keys": [ { "time": 0, "angle": 0 } ] } ] }""");
        Write(
            "open.clip.json",
            """{ "parts": [ { "path": "Bar", "keys": [ { "time": 0, "angle": 80, "x": 1 }, { "time": 2, "angle": 80, "x": 1 } ] } ] }"""
        );
        // The events are deliberately listed out of order, 0.75 before 0, so that firing them in
        // order of time is put to the test.
        Write(
            "swing.clip.json",
            """
            { "wrap": "Loop", "length": 1,
              "parts": [ { "path": "Bar", "keys": [ { "time": 0, "angle": 0 }, { "time": 1, "angle": 60, "curve": "Linear" } ] } ],
              "events": [ { "time": 0.75, "send": "Hear", "argument": "clack" }, { "time": 0, "send": "Hear", "argument": "click" } ] }
            """
        );
        // Shut lasts two seconds and leaves for Open only with Push set and Wind below 5. Open
        // returns after one full length, and Bare has no clip at all.
        Write(
            "gate.animator.json",
            """
            { "parameters": [ { "name": "Push", "kind": "Trigger" }, { "name": "Wind", "kind": "Float" } ],
              "layers": [ { "states": [
                { "name": "Shut", "clip": "shut", "length": 2, "behaviours": [ { "type": "EntryCounter" } ],
                  "transitions": [ { "to": "Open", "when": [ { "parameter": "Push" }, { "parameter": "Wind", "below": 5 } ] } ] },
                { "name": "Open", "clip": "open", "behaviours": [ { "type": "EntryCounter" } ], "transitions": [ { "to": "Shut", "after": 1 } ] },
                { "name": "Swing", "clip": "swing" },
                { "name": "Bare" } ] } ] }
            """
        );
        _run = Begin();
        _run.Frame(Tick);
        _gate = NewGate("Gate");
        _bar = _gate.Transform.Find("Bar")!;
        // The lists are static and would still hold entries of an earlier test. The gate enters
        // Shut only in its first frame, so that entry is still to come.
        EntryCounter.Entries.Clear();
        EntryCounter.Counts.Clear();
    }

    [Fact]
    public void Requesting_the_current_state_every_frame_restarts_it_only_when_a_time_is_given()
    {
        for (int i = 0; i < 180; i++)
        {
            _gate.Play("Shut");
            _run.Frame(Tick);
        }
        Assert.Equal(["Gate: Shut"], EntryCounter.Entries);
        // The first of the 180 frames enters the state at time 0 and the other 179 each add 1/60
        // second. Over a length of two seconds that is 179/120, about 1.49.
        Assert.Equal(179f / 120, _gate.Current().Time, 0.0001f);

        _gate.Play("Shut", 0, 0.8f);
        // The request without a time must not cancel the one before it, so the state still
        // restarts at 0.8.
        _gate.Play("Shut");
        _run.Frame(Tick);
        Assert.Equal(["Gate: Shut", "Gate: Shut"], EntryCounter.Entries);
        // The frame that enters a state does not advance it, so the time is exactly the one
        // requested.
        Assert.Equal(0.8f, _gate.Current().Time);
    }

    [Fact]
    public void A_request_applies_in_its_frame_even_at_time_scale_zero_and_the_last_one_wins()
    {
        Time.Scale = 0;
        _run.Frame(Tick);
        _gate.Play("Swing");
        // Replaces the request for Swing before a frame has run, so Swing is not entered and does
        // not appear in the entries.
        _gate.Play(Animator.Hash("Open"), 0, 0);
        Assert.Equal("Shut", _gate.Current().Name);
        _run.Frame(Tick);
        Assert.Equal(("Open", 80), (_gate.Current().Name, Angle()));
        Assert.Equal(["Gate: Shut", "Gate: Open"], EntryCounter.Entries);

        _gate.Play("Shut");
        // Applies the request at once, without waiting for the next frame of the run.
        _gate.Advance(0);
        Assert.Equal(("Shut", 0), (_gate.Current().Name, Angle()));

        // An unknown name is only logged, and the state that was playing goes on.
        _gate.Play("Ajar");
        Assert.Contains("Ajar", Log.Lines[^1].Text);
        _run.Frame(Tick);
        Assert.Equal("Shut", _gate.Current().Name);
    }

    /// <summary>
    /// The number is pinned because the string hash built into .NET differs from process to
    /// process, so a hash kept in a file or constant would stop matching.
    /// </summary>
    [Fact]
    public void A_state_hash_is_the_same_in_every_process() => Assert.Equal(762993461, Animator.Hash("walk_DL"));

    [Fact]
    public void A_cross_fade_starts_from_the_current_pose_even_during_another_cross_fade()
    {
        _run.Frame(Tick);
        // A quarter of the two seconds is half a second, or 30 frames. At frame 15 the fade is
        // halfway, and the blend back to Shut has to start from that mixed pose.
        _gate.Blend("Open", 0.25f); // of two seconds
        float last = Angle(),
            largest = 0;
        for (int i = 0; i <= 45; i++)
        {
            if (i == 15)
                Assert.Equal(("Shut", "Open"), (_gate.Current().Name, _gate.Next()?.Name));
            if (i == 15)
                _gate.Blend("Shut", 0.25f);
            _run.Frame(Tick);
            largest = Math.Max(largest, Math.Abs(Angle() - last));
            last = Angle();
        }
        // The loop leaves enough frames after the second blend for it to end, so no next state
        // remains.
        Assert.Equal(("Shut", null, 0), (_gate.Current().Name, _gate.Next(), Angle()));
        Assert.InRange(largest, 1, 5); // in half a second it swings up to 80° and never leaps
        Assert.Equal(3, EntryCounter.Entries.Count);
    }

    [Fact]
    public void A_value_that_no_state_animates_is_restored()
    {
        // Open moves Bar sideways but Shut only turns it, so this position has to come back when
        // Open is left.
        _bar.LocalPosition = new Vector3(0.5f, 0, 0);
        _gate.Play("Open");
        _run.Frame(Tick);
        Assert.Equal(1, _bar.LocalPosition.X);
        _gate.Play("Shut");
        _run.Frame(Tick);
        Assert.Equal(0.5f, _bar.LocalPosition.X);
        // Once restored, the value is not written again, or the new position would be overwritten
        // in the next frame.
        _bar.LocalPosition = new Vector3(3, 0, 0); // other code may now move it
        _run.Frame(Tick);
        Assert.Equal(3, _bar.LocalPosition.X);
    }

    [Fact]
    public void A_state_lasts_exactly_its_length_and_its_time_continues_past_the_end()
    {
        _gate.Play("Bare");
        _run.Frame(Tick);
        // The state without a clip lasts one second. After 59 frames its time is 59/60, about
        // 0.98, and the sixtieth brings it to 1.
        for (int i = 0; i < 59; i++)
            _run.Frame(Tick);
        Assert.InRange(_gate.Current().Time, 0.9f, 0.99f);
        _run.Frame(Tick);
        Assert.InRange(_gate.Current().Time, 1, 1.001f);

        _gate.GameObject.IsActive = false;
        // The second that passes while the gate is inactive does not count: only the later half
        // second is added, from 1 to 1.5.
        _run.Frame(1);
        _gate.GameObject.IsActive = true;
        _run.Frame(0.5f);
        Assert.Equal(("Bare", 1.5f), (_gate.Current().Name, MathF.Round(_gate.Current().Time, 3)));
    }

    [Fact]
    public void Transitions_follow_their_conditions_and_use_up_the_trigger()
    {
        AnimatorParameter push = _gate.Find("Push")!,
            wind = _gate.Find("Wind")!;
        wind.Float = 9;
        push.Bool = true;
        _run.Frame(Tick);
        _run.Frame(Tick);
        // The trigger is used up only by a transition that is taken. With Wind at 9 it stays set
        // and works as soon as Wind drops to 4.
        Assert.Equal(("Shut", true), (_gate.Current().Name, push.Bool));
        wind.Float = 4;
        _run.Frame(Tick);
        Assert.Equal(("Open", false), (_gate.Current().Name, push.Bool));
        // Two seconds are the whole length of Open's clip, which fulfils the transition after one
        // length.
        _run.Frame(2);
        Assert.Equal("Shut", _gate.Current().Name);
    }

    [Fact]
    public void Animation_events_fire_once_per_loop_in_order_however_long_the_frame()
    {
        Ear ear = _gate.GameObject.Add<Ear>();
        _gate.Play("Swing");
        _run.Frame(Tick);
        Assert.Equal(["click"], ear.Heard);
        _run.Frame(0.75f);
        // The extra millisecond puts the time clearly past 0.75. The event must be heard once, not
        // again in this frame.
        _run.Frame(0.001f);
        Assert.Equal(["click", "clack"], ear.Heard);
        // One frame covers two loops, from 0.751 to 2.751, and so passes 1, 1.75, 2 and 2.75:
        // click and clack twice each.
        _run.Frame(2);
        Assert.Equal(["click", "clack", "click", "clack", "click", "clack"], ear.Heard);
    }

    [Fact]
    public void Every_animator_has_its_own_copies_of_the_state_behaviours()
    {
        Animator other = NewGate("Other");
        _run.Frame(Tick);
        _run.Frame(Tick);
        // Restarts only the second animator, so its counter alone reaches 2. A shared behaviour
        // would have counted 1, 2, 3.
        other.Play("Shut", 0, 0);
        _run.Frame(Tick);
        Assert.Equal(["Gate: Shut", "Other: Shut", "Other: Shut"], EntryCounter.Entries);
        Assert.Equal([1, 1, 2], EntryCounter.Counts);
    }

    [Theory]
    [InlineData(
        """{ "layers": [ { "states": [ { "name": "A", "transitions": [ { "to": "B" } ] } ] } ] }""",
        "bad.animator.json: layers: A: no state of its layer is called \"B\""
    )]
    [InlineData(
        """{ "layers": [ { "states": [ { "name": "A", "clip": "late" } ] } ] }""",
        "late.clip.json: parts: the key at 1 s comes too late: keys are in order of time"
    )]
    public void An_error_in_a_file_is_reported_by_name(string controller, string message)
    {
        Write("late.clip.json", """{ "parts": [ { "keys": [ { "time": 2, "x": 1 }, { "time": 1, "x": 1 } ] } ] }""");
        Write("bad.animator.json", controller);
        Begin();
        // The controller in the second case is sound itself, but loading it reads its clip, so the
        // message names the file of the clip.
        Assert.Equal(message, Assert.Throws<ContentException>(() => Assets.Find<AnimatorController>("bad")).Message);
    }

    private static Animator NewGate(string name)
    {
        var gate = new GameObject(name);
        // The clips address their part by the path "Bar", so a child of that name has to exist
        // below the animator.
        _ = new GameObject("Bar", gate.Transform);
        Animator animator = gate.Add<Animator>();
        animator.Controller = Assets.Find<AnimatorController>("gate");
        return animator;
    }

    /// <summary>
    /// Rounded to three places so that tests can compare angles exactly.
    /// </summary>
    private float Angle() => MathF.Round(_bar.LocalAngles.Z, 3);

    public sealed class EntryCounter : StateBehaviour
    {
        public static readonly List<string> Entries = [];
        public static readonly List<int> Counts = [];

        /// <summary>
        /// Belongs to one copy of the behaviour, unlike the static lists, and so reveals whether
        /// two animators share a copy.
        /// </summary>
        private int _count;

        public override void OnEnter(Animator animator, AnimatorState state, int layer)
        {
            Entries.Add($"{animator.Name}: {state.Name}");
            Counts.Add(++_count);
        }
    }

    public sealed class Ear : Component
    {
        public readonly List<string> Heard = [];

        /// <summary>
        /// Called by name through the "send" entry of a clip's event, so renaming it would silence
        /// the events without an error from the compiler.
        /// </summary>
        private void Hear(string what) => Heard.Add(what);
    }
}
