/*
 * Checks when coroutines run, wait, end and get stopped. A recorder component owns them; a test
 * starts some, advances the game by `Frames` and then looks at `IsDone` or at the order of
 * `_notes`. `StartRoutine` runs a coroutine up to its first yield before it returns, and several
 * expectations rest on that. Waits are counted at the default of sixty frames a second.
 */
using System.Collections;

namespace Ferrow.Tests;

public class RoutineTests : EngineTest
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so the list starts empty.
    /// </summary>
    private readonly List<string> _notes = [];
    private readonly Recorder _owner;

    public RoutineTests() => _owner = NewRecorder("Owner");

    [Fact]
    public void A_coroutine_that_stops_itself_finishes_its_step_and_is_never_resumed()
    {
        IEnumerator Work(string name, bool startsAgain)
        {
            yield return null;
            // Stops the running coroutine too, but its current step goes on to the next yield.
            // "second" is started after the stop and survives it; it notes its name a frame later,
            // behind "first".
            _owner.StopRoutines();
            if (startsAgain)
                _owner.StartRoutine(Work("second", false));
            _notes.Add(name);
            yield return null;
            _notes.Add("never");
        }
        _owner.StartRoutine(Work("first", true));
        Frames(5);
        Assert.Equal(["first", "second"], _notes);
    }

    [Fact]
    public void A_coroutine_can_stop_itself_before_its_first_yield()
    {
        IEnumerator Work()
        {
            _owner.StopRoutines();
            _notes.Add("first");
            yield return null;
            _notes.Add("never");
        }
        // Already done here, because the stop happened while `StartRoutine` was running the first
        // step.
        Assert.True(_owner.StartRoutine(Work()).IsDone);
        Frames(3);
        Assert.Equal(["first"], _notes);
    }

    [Fact]
    public void A_coroutine_without_yields_has_ended_when_the_call_returns()
    {
        // Nests both as a bare enumerator and as a started routine. Neither kind may cost a frame,
        // so all 15 notes are made within the call, the outermost last.
        IEnumerator Nested(int depth)
        {
            if (depth > 0)
                yield return Nested(depth - 1);
            if (depth > 0)
                yield return _owner.StartRoutine(Nested(depth - 1));
            _notes.Add(depth.ToString());
        }
        Assert.True(_owner.StartRoutine(Nested(3)).IsDone);
        Assert.Equal("3", _notes[^1]);
    }

    [Theory]
    [InlineData(1, 60)]
    [InlineData(0.5f, 120)]
    public void A_second_ends_after_sixty_frames_of_game_time(float scale, int frames)
    {
        Time.Scale = scale;
        Routine wait = _owner.StartRoutine(Waiting(new Wait(1)));
        // One frame short of the end, which pins the wait to the exact frame. At half speed a
        // second of game time takes 120 frames.
        Frames(frames - 1);
        Assert.False(wait.IsDone);
        Frames(1);
        Assert.True(wait.IsDone);
    }

    [Fact]
    public void At_time_scale_zero_only_frames_and_real_seconds_pass()
    {
        Time.Scale = 0;
        Routine seconds = _owner.StartRoutine(Waiting(new Wait(0.1f))),
            step = _owner.StartRoutine(Waiting(Wait.Step));
        Routine frame = _owner.StartRoutine(Waiting(null)),
            real = _owner.StartRoutine(Waiting(new Wait(0.1f, realTime: true)));
        // Ten frames are about 0.17 real seconds, enough for the real wait of 0.1. Game time
        // stands still, so no fixed step comes either.
        Frames(10);
        Assert.Equal((false, false, true, true), (seconds.IsDone, step.IsDone, frame.IsDone, real.IsDone));
    }

    [Fact]
    public void One_wait_serves_two_coroutines_independently()
    {
        // Half a second is 30 frames. The second coroutine starts 10 frames late and must end 10
        // frames late, so the shared wait cannot hold the progress of either.
        var wait = new Wait(0.5f);
        Routine first = _owner.StartRoutine(Waiting(wait));
        Frames(10);
        Routine second = _owner.StartRoutine(Waiting(wait));
        Frames(20);
        Assert.Equal((true, false), (first.IsDone, second.IsDone));
        Frames(10);
        Assert.True(second.IsDone);
    }

    [Fact]
    public void A_coroutine_waiting_for_another_resumes_in_the_frame_in_which_that_one_ends_or_is_stopped()
    {
        Routine inner = _owner.StartRoutine(Waiting(null, null)),
            stopped = _owner.StartRoutine(Waiting(new Wait(100)));
        // Waits for `inner`, which takes two frames, and then for `stopped`, which would last 100
        // seconds if it were not stopped.
        Routine outer = _owner.StartRoutine(Waiting(inner, stopped));
        Frames(2);
        Assert.True(inner.IsDone && !outer.IsDone);
        stopped.Stop();
        Frames(1);
        Assert.True(outer.IsDone);
    }

    [Fact]
    public void Deactivating_the_object_stops_its_coroutines_but_not_its_delayed_calls()
    {
        Routine routine = _owner.StartRoutine(Waiting(null));
        // Two equal calls must both run, not be merged into one.
        _owner.CallLater(0.1f, () => _notes.Add("a"));
        _owner.CallLater(0.1f, () => _notes.Add("a"));
        _owner.CallLater(0.1f, Cancelled);
        // This makes a second delegate from the same function; the two are equal, so the call is
        // found.
        _owner.CancelCalls(Cancelled);
        _owner.GameObject.IsActive = false;
        Assert.True(routine.IsDone);
        // 0.1 seconds are 6 frames; one more allows for rounding.
        Frames(7);
        Assert.Equal(["a", "a"], _notes);

        void Cancelled() => _notes.Add("cancelled");
    }

    [Fact]
    public void An_exception_ends_only_its_own_coroutine()
    {
        IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }
        Routine fails = _owner.StartRoutine(Fails()),
            waits = _owner.StartRoutine(Waiting(fails));
        Frames(1);
        // `waits` resumes in the same frame in which the exception ends `fails`.
        Assert.True(fails.IsDone && waits.IsDone);
        Assert.Single(Log.Lines, line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_coroutine_that_throws_while_being_stopped_does_not_affect_the_others()
    {
        IEnumerator Fails()
        {
            try
            {
                yield return new Wait(100);
            }
            finally
            {
                // Stopping disposes the enumerator, which runs this block, and the parse throws
                // there. The exception must be logged while `StopRoutines` goes on to the other
                // coroutine.
                _ = int.Parse("no number");
            }
        }
        _owner.StartRoutine(Fails());
        Routine other = _owner.StartRoutine(Waiting(null, null));
        _owner.StopRoutines();
        Assert.Equal((true, LogKind.Exception), (other.IsDone, Assert.Single(Log.Lines).Kind));
    }

    /// <summary>
    /// Yields the given values in turn. A lone `null` argument arrives as a null array, not as an
    /// array holding null, and is turned into a wait of one frame.
    /// </summary>
    private static IEnumerator Waiting(params object?[]? waits)
    {
        foreach (object? wait in waits ?? [null])
            yield return wait;
    }
}
