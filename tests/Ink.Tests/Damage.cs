/*
 * Generates damaged variants of a JSON text for property tests. Letters edits raw characters and
 * may break the syntax; Parts swaps whole nodes, so the result still parses but has the wrong
 * shape.
 */
using System.Text.Json.Nodes;
using CsCheck;

namespace Ink;

/// <summary>
/// Corrupts a file: characters are lost, doubled or changed, or one part replaces another, as in a bad hand edit, which leaves it
/// well-formed but wrong.
/// </summary>
public static class Damage
{
    public static Gen<string> To(string json) => Gen.OneOf(Letters(json), Parts(json));

    /// <summary>
    /// Cuts up to 20 characters and inserts up to 20 copied from elsewhere, both clamped at the
    /// end. With "abcdef", start 1, length 2, from 4 and added 1, the result is "aedef".
    /// </summary>
    private static Gen<string> Letters(string json) =>
        Gen.Select(Gen.Int[0, json.Length - 1], Gen.Int[0, 20], Gen.Int[0, json.Length - 1], Gen.Int[0, 20])
            .Select(
                (start, length, from, added) =>
                    json.Remove(start, Math.Min(length, json.Length - start))
                        .Insert(start, json.Substring(from, Math.Min(added, json.Length - from)))
            );

    private static Gen<string> Parts(string json)
    {
        // Numbers start at 1 because part 0 is the root, which has no parent to be replaced in.
        int count = PartsOf(JsonNode.Parse(json)!).Count();
        return Gen.Select(Gen.Int[1, count - 1], Gen.Int[1, count - 1])
            .Array[1, 3]
            .Select(edits =>
            {
                JsonNode root = JsonNode.Parse(json)!;
                foreach ((int target, int source) in edits)
                {
                    // Listed anew for each edit: a replacement can shrink the tree, hence the
                    // bounds check too. The clone is needed because a node can have only one
                    // parent.
                    List<JsonNode> parts = [.. PartsOf(root)];
                    if (target < parts.Count && source < parts.Count && parts[target].Parent != null)
                        parts[target].ReplaceWith(parts[source].DeepClone());
                }
                return root.ToJsonString();
            });
    }

    private static IEnumerable<JsonNode> PartsOf(JsonNode node)
    {
        yield return node;
        IEnumerable<JsonNode?> children = node switch
        {
            JsonArray array => array,
            JsonObject properties => properties.Select(property => property.Value),
            _ => [],
        };
        foreach (JsonNode part in children.OfType<JsonNode>().SelectMany(PartsOf))
            yield return part;
    }
}
