using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>
/// The story layer's JSON conventions: members keep their exact names and order, enumerations are numbers, nulls are left out
/// when writing and ignored when reading, and unknown members are ignored.
/// </summary>
public static class JsonUtils
{
    private static readonly JsonSerializerOptions _compact = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private static readonly JsonSerializerOptions _indented = new(_compact) { WriteIndented = true };

    private static readonly JsonDocumentOptions _handWritten = new()
    {
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        CommentHandling = JsonCommentHandling.Skip,
    };

    public enum Usage
    {
        GameSettings,
        GameMetadata,
        GameSettingsBackup,
        FileHandlerLoadScriptData,
        FileHandlerAllRoomData,
        ExtendedSaveState,
        ExtendedOptionsState,
        FileHandlerObject,
        InkComment,
    }

    public static JsonSerializerOptions GetSettings(Usage usage) =>
        usage is Usage.GameSettings or Usage.GameSettingsBackup ? _indented : _compact;

    public static string Serialize(object value, Usage usage) => JsonSerializer.Serialize(value, GetSettings(usage));

    /// <exception cref="JsonException">The text is no <typeparamref name="T"/>; the message names the record and the place.</exception>
    public static T Deserialize<T>(string json, Usage usage)
    {
        try
        {
            JsonNode? tree = JsonNode.Parse(json, documentOptions: _handWritten);
            RemoveNullMembers(tree);
            return tree.Deserialize<T>(GetSettings(usage)) ?? throw new JsonException("The text holds no value.");
        }
        catch (JsonException exception)
        {
            throw new JsonException($"Cannot read {typeof(T).Name}: {Describe(exception)}", exception);
        }
    }

    /// <summary>
    /// The reader counts lines from 0. When a value has the wrong type, its line is one of the cleaned copy and not of the file, so
    /// that only the member's path tells the place.
    /// </summary>
    private static string Describe(JsonException exception)
    {
        if (exception.Path is ['$', '.', .. var member])
            return $"{member} has a value of the wrong kind";
        string reason = Regex.Replace(exception.Message, @" \|? ?LineNumber: .*", "");
        return exception is { Path: null, LineNumber: { } line } ? $"line {line + 1}: {reason}" : reason;
    }

    /// <summary>Whether the text is an object all of whose members <typeparamref name="T"/> has.</summary>
    public static bool HasOnlyMembersOf<T>(string json)
    {
        try
        {
            return JsonNode.Parse(json) is JsonObject members
                && members.All(member => typeof(T).GetMember(member.Key).Length > 0);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static void RemoveNullMembers(JsonNode? node)
    {
        if (node is JsonArray array)
        {
            foreach (JsonNode? element in array)
                RemoveNullMembers(element);
        }
        else if (node is JsonObject members)
        {
            foreach ((string name, JsonNode? value) in members.ToArray())
            {
                if (value is null)
                    members.Remove(name);
                else
                    RemoveNullMembers(value);
            }
        }
    }
}
