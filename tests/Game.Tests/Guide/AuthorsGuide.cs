using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Veskar.Tests;

/// <summary>
/// Follows the steps of the content folder's README in a copy of that folder. The step "./stories" needs Node, so
/// Compiled.json records what that step adds to the generated files, and the additions are grafted onto the current game.
/// </summary>
public static partial class AuthorsGuide
{
    private const string RecordSwitch = "RECORD_GUIDE";

    private static readonly string[] _generatedFiles =
    [
        "Stories/Main.json",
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

    public static void FollowIn(string folder)
    {
        CopyContent(folder);
        MatchCollection edits = Edit.Matches(File.ReadAllText(Path.Combine(folder, "README.md")).ReplaceLineEndings("\n"));
        foreach (Match edit in edits)
            Apply(edit, folder);

        string storyEdits = string.Concat(edits.Where(edit => edit.Value.StartsWith("--- Stories/")).Select(edit => edit.Value));
        string hash = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(storyEdits)));
        if (Environment.GetEnvironmentVariable(RecordSwitch) is null)
            Replay(folder, hash);
        else
            Record(folder, hash);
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
        Assert.True(around.Length == 2, $"The README expects {old} exactly once in {edit.Groups["file"]}.");
        File.WriteAllText(file, string.Join(added, around));
    }

    private static void Replay(string folder, string hash)
    {
        JsonNode record = Read(AppContext.BaseDirectory, "Guide/Compiled.json");
        Assert.True(
            (string?)record["hash"] == hash,
            $"The README's story has changed. Run this test once with {RecordSwitch}=1, which needs Node."
        );
        foreach (string file in _generatedFiles)
        {
            JsonNode generated = Read(folder, file);
            Graft(generated, record[file]!.AsObject());
            File.WriteAllText(Path.Combine(folder, file), generated.ToJsonString(new() { MaxDepth = _lenient.MaxDepth }));
        }
    }

    private static void Record(string folder, string hash)
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Veskar.slnx")))
            root = Path.GetDirectoryName(root)!;
        using (Process stories = Process.Start(Path.Combine(root, "stories"), [folder]))
        {
            stories.WaitForExit();
            Assert.Equal(0, stories.ExitCode);
        }

        JsonObject record = new() { ["hash"] = hash };
        foreach (string file in _generatedFiles)
            record[file] = Additions(Read(Play.ShippedContent, file), Read(folder, file));
        File.WriteAllText(Path.Combine(root, "tests/Game.Tests/Guide/Compiled.json"), record.ToJsonString() + "\n");
    }

    private static JsonNode Read(string folder, string file) =>
        JsonNode.Parse(File.ReadAllText(Path.Combine(folder, file)), documentOptions: _lenient)!;

    /// <summary>What only the second tree has. A key that starts with "+" holds a new child, any other the additions to an old one.</summary>
    private static JsonObject Additions(JsonNode? before, JsonNode? after)
    {
        Dictionary<string, JsonNode?> old = Children(before);
        JsonObject additions = [];
        foreach ((string key, JsonNode? child) in Children(after))
        {
            if (!old.TryGetValue(key, out JsonNode? oldChild))
                additions["+" + key] = child?.DeepClone();
            else if (Additions(oldChild, child) is { Count: > 0 } inner)
                additions[key] = inner;
        }
        return additions;
    }

    private static void Graft(JsonNode tree, JsonObject additions)
    {
        foreach ((string key, JsonNode? addition) in additions)
        {
            if (!key.StartsWith('+'))
                Graft(Children(tree)[key]!, addition!.AsObject());
            else if (tree is JsonArray array)
                array.Add(addition?.DeepClone());
            else
                tree[key[1..]] = addition?.DeepClone();
        }
    }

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
