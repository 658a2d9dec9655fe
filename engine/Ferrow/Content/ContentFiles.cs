using System.Collections.Concurrent;
using System.Text;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// A process-wide, thread-safe cache of text and JSON files. It outlives a run, so that the next one starts in milliseconds; a
/// file that has changed on disk is read again.
/// </summary>
internal static class ContentFiles
{
    // Content is written by hand: comments and trailing commas are allowed, a duplicate key is an error.
    private static readonly JsonDocumentOptions _options = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    private static readonly ConcurrentDictionary<string, (DateTime Written, string Text)> _texts = new();
    private static readonly ConcurrentDictionary<string, (DateTime Written, JsonElement Json)> _jsons = new();

    public static string ReadText(string path)
    {
        DateTime written = File.GetLastWriteTimeUtc(path);
        if (_texts.TryGetValue(path, out var known) && known.Written == written)
            return known.Text;
        string text = File.ReadAllText(path);
        _texts[path] = (written, text);
        return text;
    }

    /// <summary>Parses a JSON file; <paramref name="name"/> identifies it in error messages.</summary>
    public static JsonElement ReadJson(string path, string name)
    {
        DateTime written = File.GetLastWriteTimeUtc(path);
        if (_jsons.TryGetValue(path, out var known) && known.Written == written)
            return known.Json;
        try
        {
            ReadOnlyMemory<byte> bytes = File.ReadAllBytes(path);
            if (bytes.Span.StartsWith(Encoding.Unicode.Preamble) || bytes.Span.StartsWith(Encoding.BigEndianUnicode.Preamble))
                throw new ContentException($"{name}: it is saved as UTF-16; save it as UTF-8");
            // Some editors begin a file with a byte order mark, which the parser refuses.
            if (bytes.Span.StartsWith(Encoding.UTF8.Preamble))
                bytes = bytes[Encoding.UTF8.Preamble.Length..];
            JsonElement json = JsonDocument.Parse(bytes, _options).RootElement;
            if (json.ValueKind != JsonValueKind.Object)
                throw new ContentException($"{name}: it must be an object in braces");
            _jsons[path] = (written, json);
            return json;
        }
        catch (Exception exception) when (exception is not ContentException)
        {
            string line = exception is JsonException { LineNumber: { } number } ? $"line {number + 1}: " : "";
            // Cut off the parser's own line number, which counts from 0.
            throw new ContentException($"{name}: {line}{exception.Message.Split(" LineNumber:")[0]}");
        }
    }
}
