using System.Text.Json;
using System.Text.Json.Nodes;

namespace Corvel.Tests;

/// <summary>Puts a subject's game together: the files of <c>Content/Games/Base</c>, with the subject's own laid over them.</summary>
internal static class TestContent
{
    public const string Base = "Base";
    private const string SceneEnding = ".scene.json";

    private static readonly string _root = Directory.CreateTempSubdirectory("corvel-content").FullName;

    static TestContent() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(_root, recursive: true);

    /// <summary>The folder to run the subject's game from, made once a process.</summary>
    public static string FolderOf(string subject)
    {
        string folder = Path.Combine(_root, subject);
        if (Directory.Exists(folder))
            return folder;
        CopyGame(Base, folder);
        CopyGame(subject, folder);

        string project = Path.Combine(folder, "game.json");
        JsonNode json = JsonNode.Parse(File.ReadAllText(project), null, new() { CommentHandling = JsonCommentHandling.Skip })!;
        string[] scenes = [LibraryConstants.TitleScreenSceneName, .. RoomsIn(folder)];
        json["scenes"] = JsonSerializer.SerializeToNode(scenes.Select(scene => $"Scenes/{scene}"));
        File.WriteAllText(project, json.ToJsonString());
        return folder;
    }

    /// <summary>The names of all scenes but the title screen.</summary>
    public static IEnumerable<string> RoomsIn(string folder) =>
        Directory
            .GetFiles(Path.Combine(folder, "Scenes"), "*" + SceneEnding)
            .Select(file => Path.GetFileName(file)[..^SceneEnding.Length])
            .Where(scene => scene != LibraryConstants.TitleScreenSceneName)
            .Order(StringComparer.Ordinal);

    /// <summary>The knots and stitches of a compiled story. A knot without stitches counts as a top-level stitch too.</summary>
    public static StoryMetadata ReadSections(string compiledStory)
    {
        StoryMetadata story = new();
        foreach (
            (string name, JsonNode? knot) in NamedChildren(JsonNode.Parse(compiledStory, null, new() { MaxDepth = 512 })!["root"])
        )
        {
            List<string> stitches = [.. NamedChildren(knot).Select(stitch => stitch.Key)];
            story.Knots.Add(new KnotMeadata { Name = name, Stitches = stitches });
            if (stitches.Count == 0)
                story.Stitches.Add(name);
        }
        return story;
    }

    /// <summary>A compiled container is an array whose last element holds its named children, beside its flags.</summary>
    private static IEnumerable<KeyValuePair<string, JsonNode?>> NamedChildren(JsonNode? container) =>
        (container!.AsArray()[^1] as JsonObject ?? []).Where(child => child.Value is JsonArray);

    private static void CopyGame(string subject, string folder)
    {
        string source = Path.Combine(AppContext.BaseDirectory, "Content", "Games", subject);
        foreach (string file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }
}
