using System.Collections.Concurrent;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// The text and JSON files that this process has read. They outlive a run, so that the next one begins in milliseconds; a
/// file that was changed on disk meanwhile is read again. Any thread may ask.
/// </summary>
internal static class ContentFiles
{
    // Content is written by hand: notes and a comma too many are welcome, a key written twice is a mistake.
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

    /// <summary>The file's JSON; <paramref name="name"/> is what an error calls the file.</summary>
    public static JsonElement ReadJson(string path, string name)
    {
        DateTime written = File.GetLastWriteTimeUtc(path);
        if (_jsons.TryGetValue(path, out var known) && known.Written == written)
            return known.Json;
        try
        {
            JsonElement json = JsonDocument.Parse(File.ReadAllBytes(path), _options).RootElement;
            if (json.ValueKind != JsonValueKind.Object)
                throw new ContentException($"{name}: it must be an object in braces");
            _jsons[path] = (written, json);
            return json;
        }
        catch (Exception exception) when (exception is not ContentException)
        {
            string line = exception is JsonException { LineNumber: { } number } ? $"line {number + 1}: " : "";
            // The message ends with the line as well, counted from 0.
            throw new ContentException($"{name}: {line}{exception.Message.Split(" LineNumber:")[0]}");
        }
    }
}
