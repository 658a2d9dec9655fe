/*
 * Converts records to and from JSON text; unreadable JSON is logged and becomes null, so callers
 * must check the result.
 */
using System.Text.Json;

namespace TLW;

public sealed class FileFormatHandler_Json : iFileFormatHandler
{
    /// <summary>
    /// The serializer skips public fields unless told otherwise, so records made of fields would be
    /// written as empty objects without this.
    /// </summary>
    private static readonly JsonSerializerOptions _options = new() { IncludeFields = true };

    public string GetSaveMethod() => "Json";

    public string SerializeObject<T>(T dataObject)
        where T : class => JsonSerializer.Serialize(dataObject, _options);

    public T? DeserializeObject<T>(string dataString)
        where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(dataString, _options);
        }
        catch (JsonException exception)
        {
            TLWDebug.LogWarning($"Could not read a saved {typeof(T).Name}: {exception.Message}");
            return null;
        }
    }

    public T? LoadScriptData<T>(string dataString)
        where T : class => DeserializeObject<T>(dataString);
}
