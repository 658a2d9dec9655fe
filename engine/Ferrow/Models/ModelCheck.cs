using System.Buffers.Binary;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Refuses compressed glTF files, and the damaged ones on which the model library would hang or run out of memory.
/// </summary>
internal static class ModelCheck
{
    private const int DeepestNode = 500;
    private const int MostValuesWithoutData = 1_000_000;

    // A binary file begins with "glTF", its version, its length, and the length and kind of its JSON chunk.
    private const int JsonLengthOffset = 12;
    private const int JsonOffset = 20;

    /// <summary>Throws for such a file, and for one without readable JSON.</summary>
    public static void Run(byte[] file)
    {
        using JsonDocument document = JsonDocument.Parse(JsonOf(file));
        foreach (JsonElement extension in ItemsOf(document.RootElement, "extensionsRequired"))
            if (extension.GetString() is { } name && name.EndsWith("_compression", StringComparison.Ordinal))
                throw new NotSupportedException($"the model is compressed ({name}): export it without compression");
        CheckHierarchy(ItemsOf(document.RootElement, "nodes"));
        foreach (JsonElement accessor in ItemsOf(document.RootElement, "accessors"))
            CheckCount(accessor);
    }

    private static MemoryStream JsonOf(byte[] file)
    {
        if (!file.StartsWith("glTF"u8))
            return new MemoryStream(file);
        int length = file.Length >= JsonOffset ? BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(JsonLengthOffset)) : -1;
        return length >= 0 && length <= file.Length - JsonOffset
            ? new MemoryStream(file, JsonOffset, length)
            : throw new InvalidDataException("the file breaks off");
    }

    /// <summary>The library walks from every node up to its root, and never arrives from below a cycle.</summary>
    private static void CheckHierarchy(JsonElement[] nodes)
    {
        Dictionary<int, int> parents = [];
        for (int node = 0; node < nodes.Length; node++)
            foreach (JsonElement child in ItemsOf(nodes[node], "children"))
                if (!parents.TryAdd(child.GetInt32(), node))
                    throw new InvalidDataException($"node {child} has two parents");

        foreach (int node in parents.Keys)
            for (int at = node, depth = 0; parents.TryGetValue(at, out at); depth++)
                if (depth == DeepestNode)
                    throw new InvalidDataException($"node {node} lies in a cycle, or below more than {DeepestNode} others");
    }

    /// <summary>An accessor without a buffer view stands for zeros, so the size of the file sets it no limit.</summary>
    private static void CheckCount(JsonElement accessor)
    {
        if (accessor.TryGetProperty("bufferView", out _) || !accessor.TryGetProperty("count", out JsonElement count))
            return;
        if (count.GetDouble() > MostValuesWithoutData)
            throw new InvalidDataException($"an accessor has no data for its {count} values");
    }

    private static JsonElement[] ItemsOf(JsonElement owner, string list) =>
        owner.TryGetProperty(list, out JsonElement items) ? [.. items.EnumerateArray()] : [];
}
