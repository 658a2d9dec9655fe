using System.Text.Json;
using System.Text.Json.Nodes;

namespace Veskar.Tests;

/// <summary>
/// Checks that no constant ID is written in two scenes or templates. The game itself notices only objects that meet in a scene.
/// </summary>
public sealed class ConstantIdCheck(string content, Mistakes mistakes)
{
    private static readonly JsonDocumentOptions _handWritten = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
    };

    public void Run()
    {
        Dictionary<int, string> owners = [];
        IEnumerable<string> files = new[] { "*.scene.json", "*.template.json" }.SelectMany(pattern =>
            Directory.GetFiles(content, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        );
        foreach (string file in files)
        {
            string name = Path.GetRelativePath(content, file).Replace('\\', '/');
            foreach ((string owner, int id) in ReadIds(file))
            {
                string found = $"\"{owner}\" in {name}";
                if (!owners.TryAdd(id, found))
                    mistakes.Add($"{found} has the constantID {id} of {owners[id]}: give it a free one");
            }
        }
    }

    /// <summary>The game itself reports a file that cannot be read, with the place of the mistake.</summary>
    private static (string Owner, int Id)[] ReadIds(string file)
    {
        try
        {
            return [.. IdsIn(JsonNode.Parse(File.ReadAllText(file), documentOptions: _handWritten))];
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or ArgumentException)
        {
            return [];
        }
    }

    /// <summary>The components of one object may share a number.</summary>
    private static IEnumerable<(string Owner, int Id)> IdsIn(JsonNode? node)
    {
        if (node is JsonArray array)
            return array.SelectMany(IdsIn);
        if (node is not JsonObject members)
            return [];
        string name = (string?)members["name"] ?? "an object without a name";
        return (members["components"] as JsonArray ?? [])
            .Select(component => (int?)component?["constantID"] ?? 0)
            .Where(id => id != 0)
            .Distinct()
            .Select(id => (name, id))
            .Concat(IdsIn(members["children"]))
            .Concat(IdsIn(members["objects"]));
    }
}
