/*
 * Measures how 200 hotspots get their interactions from the stitches of one knot, and what a frame
 * costs afterwards. Open creates the hotspots and adds their stitch names, runs the measured setup
 * once, opens the in-game bars and lets the scene settle. It then counts the buttons, so that a
 * setup that connected nothing cannot pass as a fast one.
 */
using Corvel;
using Corvel.Tests;
using TLW;

namespace Benchmarks;

/// <summary>What does the story layer cost in a large scene: once to set it up, and in every idle frame?</summary>
[MemoryDiagnoser]
public class StorySceneBenchmarks
{
    private const int HotspotCount = 200;

    // With the five icons, these make 25 stitches a hotspot, all of which name an interaction or an item.
    private static readonly string[] Icons = ["Look", "Pick", "Use", "Talk", "Exit"];
    private static readonly string[] Players = ["", "_Ann", "_Bo", "_Cy"];
    private static readonly string[] Items = ["Key", "Key_Bo", "Rope", "Card", "UnhandledItem"];

    private StoryRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = StoryRun.Open();
        List<string> stitches = InkUtils.GetKnotFromMetadata("Yard")!.Stitches;
        // Five icons times four players give 20 endings, and the five items make 25. Hotspot 7
        // gets Spot7_Look_Ann and Spot7_Rope, among others.
        string[] endings = [.. Icons.SelectMany(icon => Players.Select(player => icon + player)), .. Items];
        for (int i = 0; i < HotspotCount; i++)
        {
            string name = $"Spot{i}";
            // Lays the hotspots out in 20 columns and 10 rows: number 0 lands at (-10, -5), number
            // 199 at (9, 4).
            AddHotspot(name, new Vector3(i % 20 - 10, i / 20 - 5, 0));
            stitches.AddRange(endings.Select(ending => $"{name}_{ending}"));
        }

        SetUpScene();
        Input.Mouse.MoveTo(new Vector2(Screen.Width, Screen.Height) / 2);
        _run.Play("$inGameMenu(show)");
        _run.Seconds(10);
        if (RuntimeGameState.SceneHotspots.Count(hotspot => hotspot.useButtons.Count == Icons.Length) != HotspotCount)
            throw new InvalidOperationException("Every hotspot should have a button for each icon.");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    /// <summary>
    /// Open has already run this once, so the figures are for setting up a scene again whose
    /// hotspots have their buttons.
    /// </summary>
    [Benchmark(Description = "giving 200 hotspots their interactions from a knot of 5,000 stitches")]
    public void SetUpScene()
    {
        RuntimeSceneLogic.LocateSceneCharacters();
        RuntimeSceneLogic.LocateSceneHotspots();
        RuntimeSceneLogic.AddHotspotInteractionsBasedOnStitches();
        RuntimeSceneLogic.UpdateHotspotCursorBasedOnInteractions(shouldCheckForEmpty: true);
    }

    [Benchmark(Description = "an idle frame of that scene, with the in-game bars open")]
    public void IdleFrame() => _run.Frames();

    private static void AddHotspot(string name, Vector3 position)
    {
        // Stays inactive until collider and hotspot are configured, so that it becomes active with
        // its final settings.
        GameObject spot = new(name) { IsActive = false };
        spot.Transform.Position = position;
        spot.Add<BoxCollider2D>().IsTrigger = true;
        spot.Add<Hotspot>().interactionSource = InteractionSource.CustomScript;
        spot.IsActive = true;
    }
}
