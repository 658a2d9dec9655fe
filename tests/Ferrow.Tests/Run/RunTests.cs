/*
 * Checks a whole game run: its fixed step, its log across threads, its end and restart, and the
 * memory it uses. Tests drive the run that the base class provides frame by frame; two of them end
 * it and create a new `GameRun` to see what carries over.
 */
namespace Ferrow.Tests;

public class RunTests : EngineTest
{
    [Fact]
    public void The_fixed_timestep_is_independent_of_the_frame_rate()
    {
        List<float> deltas = [];
        NewRecorder("It").On["Step"] = () => deltas.Add(Time.Delta);
        Frames(1);
        Frames(30, 1 / 30f);
        int slow = deltas.Count;
        Frames(144, 1 / 144f);
        Assert.All(deltas, delta => Assert.Equal(0.02f, delta));
        // One second at 0.02 a step makes 50 steps at either frame rate. The slack of one covers
        // the opening frame and time left over.
        Assert.InRange(slow, 50, 51);
        Assert.InRange(deltas.Count - slow, 49, 51);
    }

    [Fact]
    public void Log_lines_from_other_threads_are_raised_on_the_main_thread_in_order()
    {
        List<(string, int)> heard = [];
        Log.Written += line =>
        {
            heard.Add((line.Text, Environment.CurrentManagedThreadId));
            // Logs from inside the handler: these three lines join the log, which makes six, but
            // do not call the handler again.
            Log.Info("heard " + line.Text);
        };
        var worker = new Thread(() =>
        {
            for (int i = 0; i < 3; i++)
                Log.Info(i.ToString());
        });
        worker.Start();
        worker.Join();
        // The worker has finished, yet its lines wait for the next frame on the main thread.
        Assert.Empty(heard);
        Frames(1);
        int here = Environment.CurrentManagedThreadId;
        Assert.Equal(new[] { "0", "1", "2" }.Select(text => (text, here)), heard);
        Assert.Equal(6, Log.Lines.Count);
    }

    [Fact]
    public void Quitting_ends_the_run_after_the_frame_and_a_new_one_has_no_old_state()
    {
        int resets = 0;
        GameRun.RegisterReset(() => resets++);
        // Quitting in Update still lets Late and Gui run in that frame before the closing
        // callbacks.
        NewRecorder("It").On["Update"] = App.Quit;
        Frames(1);
        Assert.Equal(["It.Late", "It.Gui", "It.Quit", "It.Disable", "It.Destroy"], Recorder.Calls.TakeLast(5));
        Assert.Throws<InvalidOperationException>(() => GameRun.Current);

        using var next = new GameRun(new RunOptions());
        next.Frame(Tick);
        // The new run's clock starts at 0, and the reset ran exactly once.
        Assert.Equal((0, 1, 1), (Time.Now, Time.Frame, resets));
        Assert.Null(Scenes.Active.Find<Recorder>());
    }

    [Fact]
    public void A_reset_may_trigger_the_registration_of_another_reset()
    {
        int resets = 0;
        bool isFirst = true;
        // Registers another reset while resets are being carried out, which would break a plain
        // `foreach` over a list. The flag keeps it to one further registration.
        GameRun.RegisterReset(() =>
        {
            if (isFirst)
                GameRun.RegisterReset(() => resets++);
            isFirst = false;
        });
        Run.Dispose();
        using var next = new GameRun(new RunOptions());
        Assert.Equal(1, resets);
    }

    [Theory]
    [InlineData("file:///no/such/file")]
    [InlineData("mailto:nobody@example.org")]
    [InlineData("no-such-program")]
    public void Only_web_addresses_are_opened(string address)
    {
        App.OpenLink(address);
        // A refused address gives a single log line and no exception.
        Assert.StartsWith("Not a web address", Assert.Single(Log.Lines).Text);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (int i = 0; i < 100; i++)
            new GameObject("Busy").Add<Busy>();
        // Lets one-time work such as starting the coroutines finish before memory is counted.
        Frames(10);
        Assert.Equal(0, Allocated.By(() => Frames(100)));
    }

    /// <summary>
    /// Keeps a frame busy with a callback, a move, a rotation read and a waiting coroutine.
    /// </summary>
    private sealed class Busy : Component
    {
        /// <summary>
        /// One shared wait, far longer than the test, so the loop creates no object and stays
        /// suspended while memory is counted.
        /// </summary>
        private static readonly Wait _long = new(1000);

        public override void OnReady() => StartRoutine(Work());

        public override void OnUpdate() => Transform.Position += Vector3.UnitX;

        public override void OnLate() => _ = Transform.Rotation;

        private static System.Collections.IEnumerator Work()
        {
            while (true)
                yield return _long;
        }
    }
}
