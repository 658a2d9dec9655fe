using System.Text.Json;

namespace Corvel;

/// <summary>
/// A save format in the story layer's compact JSON. A game that wants it assigns it to <c>SaveSystem.FileFormatHandler</c>.
/// </summary>
public sealed class JsonFileFormatHandler : iFileFormatHandler
{
    public string GetSaveMethod() => "Json";

    public string GetSaveExtension() => ".json";

    public string SerializeObject<T>(T dataObject)
        where T : class => JsonUtils.Serialize(dataObject, JsonUtils.Usage.FileHandlerObject);

    public T? DeserializeObject<T>(string dataString)
        where T : class => Read<T>(dataString, JsonUtils.Usage.FileHandlerObject);

    public string SerializeAllRoomData(List<SingleLevelData> dataObjects) =>
        JsonUtils.Serialize(dataObjects, JsonUtils.Usage.FileHandlerAllRoomData);

    public List<SingleLevelData>? DeserializeAllRoomData(string dataString) =>
        Read<List<SingleLevelData>>(dataString, JsonUtils.Usage.FileHandlerAllRoomData);

    // The framework offers every record of an object to each of its components, so a record must tell its kind.
    public T? LoadScriptData<T>(string dataString)
        where T : class =>
        JsonUtils.HasOnlyMembersOf<T>(dataString) ? Read<T>(dataString, JsonUtils.Usage.FileHandlerLoadScriptData) : null;

    private static T Read<T>(string json, JsonUtils.Usage usage)
    {
        try
        {
            return JsonUtils.Deserialize<T>(json, usage);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }
}
