using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>
/// Follows the steps of the authors' guides. The step "./stories" needs Node, so a record beside this file holds what that step
/// adds to the generated files, and the additions are grafted onto the game.
/// </summary>
public static partial class AuthorsGuide
{
    private const string RecordSwitch = "RECORD_GUIDE";
    private const string Remedy = $"Run this test once with {RecordSwitch}=1, which needs Node.";

    private static readonly string[] _generatedFiles =
    [
        "Stories/Main.json",
        "Stories/Automation.json",
        "Stories/Metadata.json",
        "Managers/Speech.asset.json",
    ];
    private static readonly JsonDocumentOptions _lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        MaxDepth = 256,
    };

    /// <summary>A file's name, the text to replace if there is one, and the new text.</summary>
    [GeneratedRegex(@"^--- (?<file>\S+)\n(?:-(?<old>.*)\n)?(?:\+(?<new>.*)\n)+", RegexOptions.Multiline)]
    private static partial Regex Edit { get; }

    /// <summary>A block of commands for the shell.</summary>
    [GeneratedRegex(@"^```sh\n(?<commands>.*?)^```", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex Commands { get; }

    /// <summary>A file's name, and a block with all of its text.</summary>
    [GeneratedRegex(@"^`(?<file>\S+)`\n\n```\w+\n(?<text>.*?)^```", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex NewFile { get; }

    private static string Repository
    {
        get
        {
            string folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Veskar.slnx")))
                folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    /// <summary>Makes a copy of the game, and follows a guide that changes it.</summary>
    /// <param name="guide">The guide's path in the repository.</param>
    /// <param name="record">The record of the compiled story.</param>
    public static void ChangeGame(string guide, string folder, string record)
    {
        CopyContent(folder);
        string text = Read(guide);
        Follow(text, folder, folder);
        CompileStories(text, folder, record);
    }

    /// <summary>Makes the game of a guide that begins with an empty folder.</summary>
    /// <param name="guide">The guide's path in the repository.</param>
    /// <param name="name">The folder that the guide makes.</param>
    /// <param name="folder">The folder to make instead. It must not exist.</param>
    /// <param name="record">The record of the compiled story, if the game has one.</param>
    public static void MakeGame(string guide, string name, string folder, string? record = null)
    {
        string text = Read(guide).Replace(name, folder);
        Follow(text, folder, Repository);
        if (record is not null)
            CompileStories(text, folder, record);
    }

    public static void CopyContent(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(Play.ShippedContent, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(Play.ShippedContent, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private static string Read(string guide) => File.ReadAllText(Path.Combine(Repository, guide)).ReplaceLineEndings("\n");

    private static void Run(string program, string[] arguments, string folder)
    {
        using Process process = Process.Start(new ProcessStartInfo(program, arguments) { WorkingDirectory = folder })!;
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>Takes the steps of a guide in their order.</summary>
    /// <param name="folder">The game's folder.</param>
    /// <param name="shellFolder">Where the guide has its commands typed.</param>
    private static void Follow(string guide, string folder, string shellFolder)
    {
        IEnumerable<Match> steps = Commands.Matches(guide).Concat(NewFile.Matches(guide)).Concat(Edit.Matches(guide));
        foreach (Match step in steps.OrderBy(step => step.Index))
        {
            if (step.Groups["commands"] is { Success: true, Value: var commands })
                Run("bash", ["-ec", commands], shellFolder);
            else if (step.Groups["text"] is { Success: true, Value: var text })
                File.WriteAllText(Path.Combine(folder, step.Groups["file"].Value), text);
            else
                Apply(step, folder);
        }
    }

    private static void Apply(Match edit, string folder)
    {
        string file = Path.Combine(folder, edit.Groups["file"].Value);
        string added = string.Join('\n', edit.Groups["new"].Captures);
        if (edit.Groups["old"] is not { Success: true, Value: var old })
        {
            File.AppendAllText(file, added + "\n");
            return;
        }
        string[] around = File.ReadAllText(file).Split(old);
        Assert.True(around.Length == 2, $"The guide expects {old} exactly once in {edit.Groups["file"]}.");
        File.WriteAllText(file, string.Join(added, around));
    }

    private static void CompileStories(string guide, string folder, string record)
    {
        IEnumerable<Match> stories = Edit.Matches(guide)
            .Concat(NewFile.Matches(guide))
            .Where(match => match.Groups["file"].Value.StartsWith("Stories/"));
        string hash = Hash(string.Concat(stories));
        if (Environment.GetEnvironmentVariable(RecordSwitch) is null)
            Replay(folder, hash, record);
        else
            Record(folder, hash, record);
    }

    private static void Replay(string folder, string hash, string name)
    {
        JsonNode record = ReadJson(Path.Combine(AppContext.BaseDirectory, "Guide", name));
        Assert.True((string?)record["hash"] == hash, $"The guide's story has changed. {Remedy}");
        foreach (string file in _generatedFiles)
        {
            JsonNode generated = ReadJson(Path.Combine(folder, file));
            Graft(generated, record[file]!.AsObject());
            File.WriteAllText(Path.Combine(folder, file), generated.ToJsonString(new() { MaxDepth = _lenient.MaxDepth }));
        }
    }

    private static void Record(string folder, string hash, string name)
    {
        JsonNode[] before = Array.ConvertAll(_generatedFiles, file => ReadJson(Path.Combine(folder, file)));
        Run(Path.Combine(Repository, "stories"), [folder], Repository);

        JsonObject record = new() { ["hash"] = hash };
        foreach ((string file, JsonNode old) in _generatedFiles.Zip(before))
            record[file] = Additions(old, ReadJson(Path.Combine(folder, file)));
        File.WriteAllText(Path.Combine(Repository, "tests/Game.Tests/Guide", name), record.ToJsonString() + "\n");
    }

    /// <summary>A file that the guide has deleted counts as empty: the record then holds all of its successor.</summary>
    private static JsonNode ReadJson(string file) =>
        File.Exists(file) ? JsonNode.Parse(File.ReadAllText(file), documentOptions: _lenient)! : new JsonObject();

    /// <summary>
    /// What only the second tree has. A key that starts with "+" holds a new child, any other the additions to an old one.
    /// A section of the story whose own lines have changed is held whole, as "=", with the hash of its predecessor.
    /// </summary>
    private static JsonObject Additions(JsonNode? before, JsonNode? after)
    {
        Dictionary<string, JsonNode?> old = Children(before);
        JsonObject additions = [];
        foreach ((string key, JsonNode? child) in Children(after))
        {
            if (!old.TryGetValue(key, out JsonNode? oldChild))
                additions["+" + key] = child?.DeepClone();
            else if (key is not ("root" or "") && child is JsonArray section && HasOtherLines(oldChild!.AsArray(), section))
                additions[key] = new JsonObject { ["="] = child.DeepClone(), ["of"] = Hash(oldChild.ToJsonString()) };
            else if (Additions(oldChild, child) is { Count: > 0 } inner)
                additions[key] = inner;
        }
        return additions;
    }

    private static void Graft(JsonNode tree, JsonObject additions)
    {
        foreach ((string key, JsonNode? addition) in additions)
        {
            if (addition is JsonObject && addition["="] is { } changed)
            {
                bool isKnown = (string?)addition["of"] == Hash(tree[key]!.ToJsonString());
                Assert.True(isKnown, $"The story's section {key} has changed. {Remedy}");
                tree[key] = changed.DeepClone();
            }
            else if (!key.StartsWith('+'))
                Graft(Children(tree)[key]!, addition!.AsObject());
            else if (tree is JsonArray array)
                array.Add(addition?.DeepClone());
            else
                tree[key[1..]] = addition?.DeepClone();
        }
    }

    /// <summary>A section of the story ends with its inner sections, or null, which no other array does. Its own lines come before.</summary>
    private static bool HasOtherLines(JsonArray before, JsonArray after) =>
        after.Count > 0
        && KeyOf(after[^1]) is "" or "sections"
        && !JsonNode.DeepEquals(new JsonArray([.. LinesOf(before)]), new JsonArray([.. LinesOf(after)]));

    private static IEnumerable<JsonNode?> LinesOf(JsonArray container) => container.SkipLast(1).Select(line => line?.DeepClone());

    private static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private static Dictionary<string, JsonNode?> Children(JsonNode? node) =>
        node switch
        {
            JsonObject members => members.ToDictionary(),
            JsonArray array => array.Reverse().DistinctBy(KeyOf).Reverse().ToDictionary(KeyOf),
            _ => [],
        };

    /// <summary>Positions change with the game's story, so elements go by name. An ink container's last object holds its sections.</summary>
    private static string KeyOf(JsonNode? element) =>
        element switch
        {
            JsonObject members => (members["Name"] ?? members["lineID"])?.ToString() ?? "sections",
            JsonValue value => value.ToString(),
            _ => "",
        };
}
