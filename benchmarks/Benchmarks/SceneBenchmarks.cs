/*
 * Measures starting a game with a tiny scene, and opening a scene of 2,000 objects in a game that
 * already runs. Write creates the game's files in a temporary folder, which Delete removes at the
 * end. The scene benchmark gets a fresh run from Begin before each iteration and End disposes of
 * it, so neither is part of its figure.
 */
using System.Text;

namespace Benchmarks;

/// <summary>How long does the player wait for the game to begin, and for a scene?</summary>
[MemoryDiagnoser]
public class SceneBenchmarks
{
    private string _folder = "";
    private GameRun? _run;

    [GlobalSetup]
    public void Write()
    {
        _folder = Directory.CreateTempSubdirectory("benchmark-").FullName;
        File.WriteAllText(Path.Combine(_folder, "game.json"), """{ "scenes": ["Small"] }""");
        File.WriteAllText(
            Path.Combine(_folder, "Small.scene.json"),
            """{ "objects": [{ "name": "Camera", "components": [{ "type": "Camera" }] }] }"""
        );

        var scene = new StringBuilder("""{ "objects": [""");
        for (int i = 0; i < 500; i++)
        {
            // Each pass writes four objects: a thing, its icon, the icon's text and a shadow, so
            // 500 passes make 2,000. Each button targets the icon of the next thing, and thing 499
            // that of thing 0, so most references point forward to objects further down. In this
            // string only double braces insert values; single ones are plain JSON.
            scene.Append(
                $$"""
                { "name": "Thing {{i}}", "position": [{{i}}, 1.5, 0], "components": [
                    { "type": "SpriteRenderer", "order": {{i}}, "color": "#FF8800FF" },
                    { "type": "BoxCollider2D", "size": [1, 2] },
                    { "type": "UiButton", "target": "#Thing {{(i + 1)
                    % 500}}/Icon", "calls": [{ "target": "#Thing {{i}}", "method": "IsActive", "argument": false }] }],
                  "children": [
                    { "name": "Icon", "components": [{ "type": "UiImage" }], "children": [{ "name": "Text", "components": [{ "type": "UiText", "text": "A thing" }] }] },
                    { "name": "Shadow", "components": [{ "type": "SpriteRenderer" }] }] },
                """
            );
        }
        File.WriteAllText(Path.Combine(_folder, "Large.scene.json"), scene.Append("] }").ToString());
    }

    [GlobalCleanup]
    public void Delete() => Directory.Delete(_folder, recursive: true);

    [Benchmark]
    public void BeginARun()
    {
        // Disposed within the method, so the figure includes shutting the run down.
        using var run = new GameRun(new RunOptions { Content = _folder });
        run.Frame(1 / 60f);
    }

    /// <summary>
    /// The large scene has to be opened from the small one each time, not from a copy of itself.
    /// </summary>
    [IterationSetup(Target = nameof(OpenASceneOf2000Objects))]
    public void Begin()
    {
        _run = new GameRun(new RunOptions { Content = _folder });
        _run.Frame(1 / 60f);
    }

    [Benchmark]
    public void OpenASceneOf2000Objects()
    {
        Scenes.Load("Large");
        // The frame after the load belongs to the player's wait, so it is measured too.
        _run!.Frame(1 / 60f);
    }

    [IterationCleanup(Target = nameof(OpenASceneOf2000Objects))]
    public void End() => _run!.Dispose();
}
