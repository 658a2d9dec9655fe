/*
 * Replays the recorded stories in the Cases folder, one test per recording. A name links the
 * story, name.json, to its recording, name.expected.json, whose steps run in order on one Replay
 * because they build on each other's state.
 */
using System.Text.Json.Nodes;

namespace Ink;

public sealed class RecordedStoryTests
{
    private static readonly string _folder = Path.Combine(AppContext.BaseDirectory, "Cases");

    /// <summary>
    /// The name ends at the first dot, so a story's name can't contain one.
    /// </summary>
    public static TheoryData<string> Names =>
        [.. Directory.GetFiles(_folder, "*.expected.json").Select(file => Path.GetFileName(file).Split('.')[0]).Order()];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_story_plays_as_it_was_recorded(string name)
    {
        Replay replay = new(File.ReadAllText(Path.Combine(_folder, $"{name}.json")));
        JsonNode recording = JsonNode.Parse(File.ReadAllText(Path.Combine(_folder, $"{name}.expected.json")))!;
        int number = 0;
        foreach (JsonObject step in recording["steps"]!.AsArray().Cast<JsonObject>())
        {
            JsonObject expected = Replay.Expected(step),
                actual = replay.Do(step);
            number++;
            // Object properties may differ in order, but array items may not.
            Assert.True(
                JsonNode.DeepEquals(expected, actual),
                $"Step {number}, {step["do"]}:\n  recorded {expected.ToJsonString()}\n  played   {actual.ToJsonString()}"
            );
        }
    }
}
