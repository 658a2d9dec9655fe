/*
 * Checks when components receive their callbacks and what happens as objects are created,
 * disabled, destroyed or sent messages, often from within a callback. Recorder notes each callback
 * as "Name.Callback" in a shared list, and its On table lets a test run an action inside one. A
 * typical test sets up recorders, runs a frame so that start-up calls are over, clears the list,
 * triggers the change and compares the calls that follow. Errors inside the engine show up as
 * lines in Log.
 */
namespace Ferrow.Tests;

public class LifecycleTests : EngineTest
{
    [Fact]
    public void An_object_created_in_an_update_is_ready_and_placed_before_it_is_first_drawn()
    {
        NewRecorder("Maker").On["Update"] = () =>
        {
            // Without this check the maker would add another object in each of its updates.
            if (Recorder.Count("New.Wake") == 0)
                NewRecorder("New");
        };
        Frames(1);
        // The new object gets no Update in the frame of its creation, yet it is made ready before
        // its late update and drawing.
        Assert.Equal(
            ["New.Wake", "New.Enable", "New.Ready", "New.Late", "New.Gui"],
            Recorder.Calls.Where(c => c.StartsWith("New"))
        );
    }

    [Fact]
    public void Components_that_are_added_removed_or_throw_leave_all_others_called_once()
    {
        Recorder a = NewRecorder("A"),
            b = NewRecorder("B"),
            c = NewRecorder("C"),
            d = NewRecorder("D");
        NewRecorder("E");
        Frames(1);
        Recorder.Calls.Clear();
        // The first update removes B, disables C, adds F and then throws, all while the engine is
        // still going through the updates.
        a.On["Update"] = () =>
        {
            b.GameObject.DestroyNow();
            c.Enabled = false;
            NewRecorder("F");
            throw new InvalidOperationException("on purpose");
        };
        // A has already been updated when D destroys it, so its entry stays, and E must still get
        // its turn.
        d.On["Update"] = () => a.GameObject.DestroyNow();
        Frames(1);
        Assert.Equal(["A.Update", "D.Update", "E.Update"], Recorder.Calls.Where(call => call.EndsWith("Update")));
        LogLine line = Assert.Single(Log.Lines);
        // The exception is logged once, with the component that threw it, instead of ending the
        // frame.
        Assert.Equal((LogKind.Exception, a), (line.Kind, line.About));
    }

    [Fact]
    public void A_destroyed_object_lives_until_the_clean_up_and_is_gone_everywhere_after()
    {
        GameObject it = NewRecorder("It").GameObject;
        List<GameObject> list = [it];
        Func<bool> isThere = () => it.Alive();
        Frames(1);
        Recorder.Calls.Clear();
        NewRecorder("Killer").On["Update"] = () =>
        {
            it.Destroy();
            // Destroy merely marks the object; it stays alive for the rest of this update.
            Assert.True(it.Alive());
        };
        Frames(1);
        // The list, the closure and the local variable still hold the reference, so Alive must
        // report the destruction through any of them.
        Assert.False(it.Alive() || list[0].Alive() || isThere() || it.OrNull() is not null);
        // Plain data such as the name stays readable after destruction.
        Assert.Equal("It", it.Name);
        Assert.DoesNotContain("It.Gui", Recorder.Calls);
    }

    [Fact]
    public void Delayed_destructions_happen_when_they_are_due()
    {
        GameObject late = new("Late"),
            soon = new("Soon"),
            now = new("Now");
        late.Destroy(after: 0.5f);
        soon.Destroy(after: 0.1f);
        now.Destroy();
        Frames(3);
        // Three frames take less than 0.1 seconds. The nine passed by the next check lie between
        // 0.1 and 0.5, and the 34 at the end go beyond 0.5.
        Assert.Equal((true, true, false), (late.Alive(), soon.Alive(), now.Alive()));
        Frames(6);
        Assert.Equal((true, false), (late.Alive(), soon.Alive()));
        Frames(25);
        Assert.False(late.Alive());
    }

    /// <summary>
    /// Covers immediate and deferred ways of leaving. The last one reads Parent, so the object
    /// under test needs a parent.
    /// </summary>
    public static TheoryData<string, Action<GameObject>> WaysToGo =>
        new()
        {
            { "switched off", it => it.IsActive = false },
            { "destroyed", it => it.Destroy() },
            { "destroyed at once", it => it.DestroyNow() },
            { "parent destroyed", it => it.Transform.Parent!.GameObject.Destroy() },
        };

    [Theory, MemberData(nameof(WaysToGo))]
    public void A_component_can_read_its_neighbours_in_OnDisable(string way, Action<GameObject> go)
    {
        var parent = new GameObject("Parent");
        Recorder first = NewRecorder("It", parent.Transform);
        Recorder second = first.GameObject.Add<Recorder>();
        Recorder? found = null;
        // Get finds the older of the two recorders, and OrNull would turn it into null if it were
        // already destroyed.
        second.On["Disable"] = () => found = second.GameObject.Get<Recorder>().OrNull();
        go(first.GameObject);
        // The deferred destructions reach OnDisable in this frame; the other ways have done so
        // before it.
        Frames(1);
        Assert.True(found == first, way);
    }

    [Fact]
    public void A_component_that_enables_itself_in_OnDisable_keeps_running()
    {
        Recorder it = NewRecorder("It");
        Frames(1);
        Recorder.Calls.Clear();
        it.On["Disable"] = () => it.Enabled = true;
        it.Enabled = false;
        // Both callbacks run inside the assignment, before any frame.
        Assert.Equal(["It.Disable", "It.Enable"], Recorder.Calls);
        Frames(1);
        Assert.Contains("It.Update", Recorder.Calls);
    }

    [Fact]
    public void Work_started_in_a_final_callback_does_not_outlive_its_component()
    {
        Recorder it = NewRecorder("It");
        int later = 0;
        it.On["Destroy"] = () =>
        {
            it.StartRoutine(Work());
            it.CallLater(0, () => later++);
        };
        it.GameObject.Destroy();
        Frames(3);
        // Toggling a destroyed object must not bring it back: no further callback may follow its
        // Destroy.
        it.GameObject.IsActive = false;
        it.GameObject.IsActive = true;
        Assert.Equal((0, false, "It.Destroy"), (later, it.GameObject.IsActiveInScene, Recorder.Calls[^1]));

        System.Collections.IEnumerator Work()
        {
            // The count rises when the routine is resumed after a yield, so a first step taken
            // directly in StartRoutine does not count.
            for (; ; later++)
                yield return null;
        }
    }

    [Fact]
    public void Destroying_a_transform_alone_is_refused_without_affecting_other_destructions()
    {
        GameObject it = new("It"),
            other = new("Other");
        // A transform cannot go without its object. The request is logged against the transform,
        // and the destruction queued after it still happens.
        it.Transform.Destroy();
        other.Destroy();
        Frames(1);
        Assert.Equal((true, false, it.Transform), (it.Transform.Alive(), other.Alive(), Assert.Single(Log.Lines).About));
    }

    [Fact]
    public void An_object_that_deactivates_itself_in_OnWake_waits_to_be_activated()
    {
        // Created inactive so that the Wake action can be set before OnWake runs.
        var it = new GameObject("It") { IsActive = false };
        Recorder recorder = it.Add<Recorder>();
        recorder.On["Wake"] = () => it.IsActive = false;
        it.IsActive = true;
        Frames(2);
        // Switching off during Wake suppresses Enable and Ready. Wake itself is spent, so the
        // second activation goes on with Enable.
        Assert.Equal(["It.Wake"], Recorder.Calls);
        it.IsActive = true;
        Frames(1);
        Assert.Equal(["It.Wake", "It.Enable", "It.Ready"], Recorder.Calls.Take(3));
    }

    [Fact]
    public void Lower_orders_come_first_then_older_components()
    {
        var it = new GameObject("It");
        it.Add<Recorder>();
        // Added second, but its order of -5 puts it before the recorder.
        it.Add<Early>();
        Frames(1);
        Assert.Equal(["early", "It.Update"], Recorder.Calls.Where(call => call is "early" or "It.Update"));
    }

    [Fact]
    public void A_message_reaches_private_methods_of_active_descendants()
    {
        var it = new GameObject("It");
        Listener here = it.Add<Listener>(),
            below = new GameObject("Below", it.Transform).Add<Listener>();
        Listener off = new GameObject("Off", it.Transform) { IsActive = false }.Add<Listener>();
        // With below set, the message also goes to children, but not to the inactive one, whose
        // Heard stays 0.
        Assert.True(it.Send("Hear", 5, below: true));
        // A method without parameters is called too, and the argument is dropped.
        Assert.True(it.Send("HearNothing", 5));
        // False means that no receiver had such a method.
        Assert.False(it.Send("Smell"));
        Assert.Equal((5, 5, 0), (here.Heard, below.Heard, off.Heard));

        // Of two overloads, the one that matches the message's argument is called.
        Assert.True(it.Send("Hear"));
        Assert.Equal(-1, here.Heard);
    }

    [Fact]
    public void A_message_reaches_all_receivers_when_earlier_ones_leave()
    {
        var it = new GameObject("It");
        // A leaves the hierarchy and B is destroyed while the message is still being delivered; C
        // must not be skipped.
        NewRecorder("A", it.Transform).On["Quit"] = () => Scenes.Find("A")!.Transform.SetParent(null);
        NewRecorder("B", it.Transform).On["Quit"] = () => Scenes.Find("B")!.DestroyNow();
        NewRecorder("C", it.Transform);
        it.Send(nameof(Component.OnQuit), below: true);
        Assert.Equal(["A.Quit", "B.Quit", "C.Quit"], Recorder.Calls.Where(call => call.EndsWith("Quit")));
    }

    [Fact]
    public void A_child_created_during_destruction_is_destroyed_with_its_parent()
    {
        Recorder parent = NewRecorder("Parent");
        parent.On["Destroy"] = () => NewRecorder("Child", parent.Transform);
        parent.GameObject.DestroyNow();
        Frames(2);
        // The child wakes and is enabled at once, then goes with its parent, without ever becoming
        // ready or being updated.
        Assert.Equal(
            ["Child.Wake", "Child.Enable", "Child.Disable", "Child.Destroy"],
            Recorder.Calls.Where(call => call.StartsWith("Child"))
        );
    }

    [Fact]
    public void A_button_that_clicks_itself_is_clicked_once_and_reported()
    {
        EventSystem events = new GameObject("Events").Add<EventSystem>();
        UiButton button = new GameObject("Button").Add<UiButton>();
        int clicks = 0;
        button.Clicked += () =>
        {
            // The bound of 100 ends the recursion if nested clicks are let through, so the test
            // fails instead of overflowing the stack.
            if (++clicks < 100)
                events.Click(button.GameObject);
        };
        events.Click(button.GameObject);
        Assert.Equal((1, LogKind.Error), (clicks, Assert.Single(Log.Lines).Kind));
    }

    [Order(-5)]
    private sealed class Early : Component
    {
        public override void OnUpdate() => Recorder.Calls.Add("early");
    }

    /// <summary>
    /// Receives messages through private methods. Heard tells which overload ran: the argument, -1
    /// for none, or 0 if neither was called.
    /// </summary>
    private sealed class Listener : Component
    {
        public int Heard;

        private void Hear(int what) => Heard = what;

        private void Hear() => Heard = -1;

        private void HearNothing() { }
    }
}
