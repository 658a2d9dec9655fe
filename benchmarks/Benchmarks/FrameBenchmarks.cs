/*
 * Plays a mixed scene of sprites, animators, colliders, waiting routines and a menu, and measures
 * one whole frame of it. Open writes the animation files to a temporary folder, starts a run on
 * that folder, fills the scene and plays 60 frames so that start-up work is over. Close ends the
 * run and removes the folder.
 */
using System.Collections;

namespace Benchmarks;

/// <summary>What does a frame of steady play cost, all of the engine together?</summary>
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private string _content = "";
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _content = Directory.CreateTempSubdirectory("frame").FullName;
        File.WriteAllText(Path.Combine(_content, "game.json"), "{}");
        File.WriteAllText(
            Path.Combine(_content, "walk.clip.json"),
            """{ "wrap": "Loop", "parts": [ { "path": "Body", "keys": [ { "time": 0, "y": 0, "angle": -4 }, { "time": 1, "y": 1, "angle": 4 }, { "time": 2, "y": 0, "angle": -4 } ] } ] }"""
        );
        File.WriteAllText(
            Path.Combine(_content, "walker.animator.json"),
            """{ "layers": [ { "states": [ { "name": "Walk", "clip": "walk" } ] } ] }"""
        );

        _run = new GameRun(new RunOptions { Content = _content, Seed = 1 });
        _run.Frame(1 / 60f);
        new GameObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -10);
        var sprite = new Sprite(new Texture(64, 64), new Rect(0, 0, 64, 64));
        // Found by the name of walker.animator.json, whose only state plays the clip from
        // walk.clip.json.
        var controller = Assets.Find<AnimatorController>("walker");
        // The limits below nest: thing 10 gets every component, thing 50 an animator, a collider
        // and a routine, thing 150 only a collider, and thing 300 just its sprite.
        for (int i = 0; i < 400; i++)
        {
            var it = new GameObject("Thing");
            it.Transform.Position = new Vector3(Chance.Float(-8, 8), Chance.Float(-5, 5), Chance.Float(0, 5));
            // The child must be called Body, since the clip's path names it; the clip then moves
            // the picture while the thing itself stays put.
            new GameObject("Body", it.Transform).Add<SpriteRenderer>().Sprite = sprite;
            if (i < 60)
                it.Add<Animator>().Controller = controller;
            if (i < 200)
                it.Add<CircleCollider2D>();
            if (i < 20)
                it.Add<Body2D>().IsKinematic = true;
            if (i < 100)
                it.Add<Waiter>();
        }
        OpenMenu();
        for (int i = 0; i < 60; i++)
            _run.Frame(1 / 60f);
    }

    [GlobalCleanup]
    public void Close()
    {
        // The run goes first, because the folder is its content.
        _run.Dispose();
        Directory.Delete(_content, recursive: true);
    }

    [Benchmark(Description = "400 sprites, 60 animators, 200 colliders, 100 waiting routines, an open menu")]
    public void Frame() => _run.Frame(1 / 60f);

    private static void OpenMenu()
    {
        var canvas = new GameObject("Menu").Add<Canvas>();
        new GameObject("Events").Add<EventSystem>();
        for (int i = 0; i < 8; i++)
        {
            // Buttons are 60 apart, from y = -240 for the first to 180 for the eighth.
            var button = new GameObject("Button", canvas.Transform);
            ((RectTransform)button.Transform).Offset = new Vector2(0, i * 60 - 240);
            button.Add<UiImage>();
            button.Add<UiButton>();
            new GameObject("Label", button.Transform).Add<UiText>().Text = "Choice " + i;
        }
    }

    private sealed class Waiter : Component
    {
        /// <summary>
        /// Shared by all waiters, so that waiting creates no new objects.
        /// </summary>
        private static readonly Wait _long = new(1e6f);

        public override void OnReady() => StartRoutine(WaitForEver());

        private static IEnumerator WaitForEver()
        {
            // Keeps the routine alive: should a wait ever end, the next one begins.
            while (true)
                yield return _long;
        }
    }
}
