/*
 * Checks how scenes open, close, overlap and fail by running a game frame by frame over small
 * scene files. The constructor writes the files, BeginInFirst starts a run with First open, and a
 * test then asks for a load, runs a frame and compares what was recorded. Recorder components and
 * the scene events write to one shared list, Recorder.Calls, so the order of its entries is the
 * order in which things happened. A requested load takes effect in a later frame, not at the call.
 */
namespace Ferrow.Tests;

public class SceneTests : ContentTest
{
    private readonly List<string> _events = [];

    public SceneTests()
    {
        Write("game.json", """{ "scenes": ["First", "Second"] }""");
        Write(
            "First.scene.json",
            """{ "objects": [{ "name": "A", "components": [{ "type": "Recorder" }] }, { "name": "B", "components": [{ "type": "Recorder" }] }] }"""
        );
        Write(
            "Second.scene.json",
            """
            { "objects": [
                { "name": "C", "components": [{ "type": "Recorder" }, { "type": "Witness" }], "children": [{ "name": "D", "components": [{ "type": "Recorder" }] }] },
                { "name": "E", "position": [5, 0, 0], "components": [{ "type": "Recorder" }, { "type": "BoxCollider2D" }] }] }
            """
        );
        // The layer name is what breaks this scene; its JSON is well formed, so the error comes
        // from the content and not from the parser.
        Write("Broken.scene.json", """{ "objects": [{ "name": "C", "layer": "Moon" }] }""");
    }

    [Fact]
    public void A_load_closes_the_old_scene_and_wakes_the_new_one_in_order()
    {
        GameRun run = BeginInFirst();
        GameObject a = Scenes.Find("A")!;
        // This handler looks at the old scene from inside the event: by then it has lost its name
        // and its objects are gone, hence the empty name expected below.
        Scenes.ActiveChanged += (old, _) =>
            _events.Add($"old scene \"{old?.Name}\", its objects {(a.Alive() ? "alive" : "gone")}");
        Scenes.Load("Second");
        // Load has only queued the change: no callback has run and C does not exist before the
        // next frame.
        Assert.Equal((0, null), (Recorder.Calls.Count, Scenes.Find("C")));
        run.Frame(Tick);
        // Both old objects are disabled before either is destroyed, and each new object is woken
        // and enabled before the next one. OnReady follows only after the scene events. TakeWhile
        // cuts the list at the first update call, where the ordinary frame begins.
        Assert.Equal(
            [
                "A.Disable",
                "B.Disable",
                "A.Destroy",
                "B.Destroy",
                "Unloaded First",
                "C.Wake",
                "C.Enable",
                "D.Wake",
                "D.Enable",
                "E.Wake",
                "E.Enable",
                "Active Second",
                "Loaded Second",
                "C.Ready",
                "D.Ready",
                "E.Ready",
            ],
            Recorder.Calls.TakeWhile(call => !call.EndsWith("Update"))
        );
        Assert.Equal(["old scene \"\", its objects gone"], _events);
    }

    /// <summary>
    /// Witness sits on C, the first object to wake, and looks for E, the last one. It finds E and
    /// its collider only if the whole scene is built before any OnWake runs.
    /// </summary>
    [Fact]
    public void During_the_first_OnWake_the_scene_is_active_and_all_its_objects_can_be_found()
    {
        GameRun run = BeginInFirst();
        Scenes.Load("Second");
        run.Frame(Tick);
        Assert.Equal("Second: E found, E touched", Scenes.Find<Witness>()!.Seen);
    }

    [Fact]
    public void The_first_scene_of_a_run_is_announced_without_a_previous_one()
    {
        GameRun run = Begin();
        Scenes.ActiveChanged += (old, now) => _events.Add($"{old?.Name ?? "none"} to {now.Name}");
        run.Frame(Tick);
        Assert.Equal(["none to First"], _events);
        Assert.Equal(
            (2, "Second", null, "DontDestroyOnLoad", -1),
            (Scenes.Count, Scenes.NameAt(1), Scenes.NameAt(2), Scenes.Kept.Name, Scenes.Kept.Index)
        );

        // A load requested before the first frame replaces the first scene, so A must not wake in
        // this run. Calls up to the last A.Destroy are skipped because A did wake in the run
        // before.
        run = Begin();
        Scenes.Load("Second");
        run.Frame(Tick);
        Assert.Equal("Second", Scenes.Active.Name);
        Assert.DoesNotContain("A.Wake", Recorder.Calls.Skip(Recorder.Calls.LastIndexOf("A.Destroy") + 1));

        // With add, the first scene is opened as well, and it stays ahead of the added one.
        run = Begin();
        Scenes.Load("Second", add: true);
        run.Frame(Tick);
        Assert.Equal(["First", "Second"], Scenes.Open.Select(scene => scene.Name));
    }

    /// <summary>
    /// Load throws at the call, while a background load reports the error through IsFailed. The two
    /// attempts together leave one line in the log.
    /// </summary>
    [Theory]
    [InlineData("Third")]
    [InlineData("Broken")]
    public void A_scene_that_is_missing_or_broken_leaves_the_game_running(string name)
    {
        GameRun run = BeginInFirst();
        int frames = 0;
        Recorder recorder = Scenes.Find<Recorder>()!;
        recorder.StartRoutine(Count());
        Assert.Throws<ContentException>(() => Scenes.Load(name));
        SceneLoad load = Scenes.LoadInBackground(name);
        Worker.Await(() => load.IsDone, () => run.Frame(Tick));
        // The coroutine adds one each time it is resumed, so exactly one more after one frame
        // shows that the game neither stalls nor runs it twice.
        int before = frames;
        run.Frame(Tick);
        Assert.Equal((true, before + 1, "First"), (load.IsFailed, frames, Scenes.Active.Name));
        Assert.Single(Log.Lines);

        System.Collections.IEnumerator Count()
        {
            for (; ; frames++)
                yield return null;
        }
    }

    /// <summary>
    /// One frame is enough here: the coroutine asks for the load and yields, the scene is swapped
    /// and E gets OnReady, and only then is the coroutine resumed.
    /// </summary>
    [Fact]
    public void Kept_objects_survive_a_load_and_their_coroutines_resume_in_the_new_scene()
    {
        GameRun run = BeginInFirst();
        var keeper = new GameObject("Keeper").Add<Recorder>();
        keeper.GameObject.MoveTo(Scenes.Kept);
        string seen = "";
        keeper.StartRoutine(Change());
        run.Frame(Tick);
        Assert.Equal("Second, E ready", seen);
        Assert.True(keeper.IsActiveAndEnabled);

        System.Collections.IEnumerator Change()
        {
            Scenes.Load("Second");
            yield return null;
            seen = Scenes.Active.Name + (Recorder.Calls.Contains("E.Ready") ? ", E ready" : "");
        }
    }

    /// <summary>
    /// A gets its OnDestroy before B does, yet A must still count as alive and give its component
    /// while B handles both calls. It is gone only once the frame is over.
    /// </summary>
    [Fact]
    public void While_a_scene_closes_its_last_object_can_still_read_the_first()
    {
        GameRun run = BeginInFirst();
        Recorder first = Scenes.Find("A")!.Get<Recorder>()!,
            last = Scenes.Find("B")!.Get<Recorder>()!;
        List<bool> found = [];
        last.On["Disable"] = last.On["Destroy"] = () => found.Add(first.Alive() && first.GameObject.Get<Recorder>() == first);
        Scenes.Load("Second");
        run.Frame(Tick);
        Assert.Equal([true, true], found);
        Assert.False(first.Alive());
    }

    [Fact]
    public void Scenes_can_be_loaded_additively_and_unloaded()
    {
        GameRun run = BeginInFirst();
        // The Scene object is available from the load at once, before the frame that fills it with
        // objects.
        Scene first = Scenes.Active,
            second = Scenes.Load("Second", add: true).Scene;
        run.Frame(Tick);
        Assert.Equal([first, second], Scenes.Open);
        Assert.Equal((first, second), (Scenes.Active, Scenes.Find("C")!.Scene));
        // Scene events contain a space and component calls such as "C.Wake" do not, so this filter
        // keeps the events. An added scene does not become active, so no "Active" entry appears.
        Assert.Equal(["Loaded Second"], Recorder.Calls.Where(call => call.Contains(' ')));

        Scenes.Unload(first);
        // By now Second is the only scene left, so this request has no effect: it stays open,
        // becomes active and keeps E. Skip(1) below passes over "Loaded Second" from the first
        // half.
        Scenes.Unload(second);
        run.Frame(Tick);
        Assert.Equal((second, "", -1), (Scenes.Active, first.Name, first.Index));
        Assert.Equal(["Unloaded First", "Active Second"], Recorder.Calls.Where(call => call.Contains(' ')).Skip(1));
        Assert.Null(Scenes.Find("A"));
        Assert.NotNull(Scenes.Find("E"));
    }

    [Fact]
    public void A_load_does_not_parse_the_long_texts_that_its_scene_refers_to()
    {
        Write(
            "Story.json",
            $$"""{ "lines": [{{string.Join(", ", Enumerable.Range(0, 100_000).Select(line => $"\"{line}\""))}}] }"""
        );
        Write("Long.scene.json", """{ "objects": [{ "name": "Story" }] }""");
        GameRun run = BeginInFirst();
        // This counter covers all threads, so work done in the background is included. The limit
        // of 4,000,000 bytes also has to cover the frames that run while waiting.
        long before = GC.GetTotalAllocatedBytes(precise: true);
        SceneLoad load = Scenes.LoadInBackground("Long");
        Worker.Await(() => load.IsDone, () => run.Frame(Tick));
        Assert.InRange(GC.GetTotalAllocatedBytes(precise: true) - before, 0, 4_000_000);
    }

    [Fact]
    public void A_held_load_blocks_neither_the_game_nor_other_loads_and_can_be_dropped()
    {
        GameRun run = BeginInFirst();
        SceneLoad held = Scenes.LoadInBackground("Second", hold: true),
            dropped = Scenes.LoadInBackground("Second", hold: true);
        Worker.Await(() => held.IsReady && dropped.IsReady, () => run.Frame(Tick));
        // A held load stops at 0.9 when it is ready; the rest is added only by Activate and the
        // frame after it.
        Assert.Equal((0.9f, false, "First"), (held.Progress, held.IsDone, Scenes.Active.Name));
        Scenes.Load("First");
        run.Frame(Tick);
        Assert.Contains("Loaded First", Recorder.Calls);

        dropped.Discard();
        // Discard is final: the load counts as done, and activating it afterwards opens nothing.
        dropped.Activate();
        run.Frame(Tick);
        Assert.Equal((true, "First"), (dropped.IsDone, Scenes.Active.Name));
        Assert.DoesNotContain("C.Wake", Recorder.Calls);

        held.Activate();
        run.Frame(Tick);
        Assert.Equal((1f, true, held.Scene), (held.Progress, held.IsDone, Scenes.Active));
    }

    /// <summary>
    /// Calls is cleared and the handlers are attached after the first frame, so a test sees only
    /// what happens once First is open.
    /// </summary>
    private GameRun BeginInFirst()
    {
        GameRun run = Begin();
        run.Frame(Tick);
        Recorder.Calls.Clear();
        Scenes.ActiveChanged += (_, now) => Recorder.Calls.Add("Active " + now.Name);
        Scenes.Loaded += scene => Recorder.Calls.Add("Loaded " + scene.Name);
        Scenes.Unloaded += scene => Recorder.Calls.Add("Unloaded " + scene.Name);
        return run;
    }

    /// <summary>Inspects the scene in OnWake.</summary>
    public class Witness : Component
    {
        public string Seen { get; private set; } = "";

        public override void OnWake()
        {
            // If E is missing, its name is left out and the comparison fails with a readable text
            // instead of an exception here.
            Seen = $"{Scenes.Active.Name}: {Scenes.Find("E")?.Name} found";
            if (Physics2D.First(new Vector2(5, 0), Vector2.Zero, 0, Layers.Mask("Default"), out Hit2D hit))
                Seen += $", {hit.Collider.Name} touched";
        }
    }
}
