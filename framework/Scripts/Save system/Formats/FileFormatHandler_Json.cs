/*
 * Turns records into JSON and back, refusing text that belongs to another kind of record.
 * Component records get a kind name when written, and reading checks that name and the signature
 * fields before the serializer builds anything. A mismatch returns null, whereas malformed JSON
 * throws InvalidDataException. Room lists are stored as separate JSON objects joined by a
 * delimiter, each read through the same checks.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace TLW;

/// <summary>Writes records as JSON, for saves that a person can read.</summary>
public sealed class FileFormatHandler_Json : iFileFormatHandler
{
    /// <summary>
    /// Stands between the scenes' JSON objects, so the joined text is not itself one JSON document
    /// and must be split before parsing.
    /// </summary>
    private const string RoomDelimiter = "|ROOMDELIMITER|";
    private const string KindProperty = "$kind";

    /// <summary>
    /// Fields are included because the serializer skips them by default. The number setting writes
    /// NaN and the infinities as strings such as "NaN"; without it, serializing them would throw.
    /// </summary>
    private static readonly JsonSerializerOptions _options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    /// <summary>
    /// Any JSON object decodes as any record, so a text must have its kind's signature field. Several kinds share a signature,
    /// which is why component records also carry their kind's name.
    /// </summary>
    private static readonly (Type Kind, string Field)[] _signatures =
    [
        (typeof(VideoPlayerData), nameof(VideoPlayerData.isPlaying)),
        (typeof(ActionListParamData), nameof(ActionListParamData.paramData)),
        (typeof(AnimatorData), nameof(AnimatorData.layerWeightData)),
        (typeof(ColliderData), nameof(ColliderData.isOn)),
        (typeof(ContainerData), nameof(ContainerData._linkedIDs)),
        (typeof(ConversationData), nameof(ConversationData._optionStates)),
        (typeof(FootstepSoundData), nameof(FootstepSoundData.walkSounds)),
        (typeof(HotspotData), nameof(HotspotData.buttonStates)),
        (typeof(MaterialData), nameof(MaterialData._materialIDs)),
        (typeof(MoveableData), nameof(MoveableData.trackValue)),
        (typeof(NameData), nameof(NameData.newName)),
        (typeof(NavMesh2DData), nameof(NavMesh2DData._linkedIDs)),
        (typeof(NPCData), nameof(NPCData.isHeadTurning)),
        (typeof(ParticleSystemData), nameof(ParticleSystemData.isPaused)),
        (typeof(ShapeableData), nameof(ShapeableData._activeKeyIDs)),
        (typeof(SoundData), nameof(SoundData.isPlaying)),
        (typeof(TimelineData), nameof(TimelineData.timelineAssetID)),
        (typeof(TrackData), nameof(TrackData.enabledStates)),
        (typeof(TransformData), nameof(TransformData.bringBack)),
        (typeof(TriggerData), nameof(TriggerData.isOn)),
        (typeof(VariablesData), nameof(VariablesData.variablesData)),
        (typeof(VideoPlayerData), nameof(VideoPlayerData.clipAssetID)),
        (typeof(VisibilityData), nameof(VisibilityData.useDefaultTintMap)),
    ];

    public string GetSaveMethod() => "Json";

    public string GetSaveExtension() => ".savj";

    public string SerializeObject<T>(T dataObject)
        where T : class
    {
        string json = JsonSerializer.Serialize(dataObject, _options);
        // Position 1 is just after the opening brace, so {"isOn":true} for a TriggerData becomes
        // {"$kind":"TriggerData","isOn":true}. The name comes from T, not from the object's
        // run-time type, so the reader must ask for the same T.
        return dataObject is RememberData ? json.Insert(1, $"\"{KindProperty}\":\"{typeof(T).Name}\",") : json;
    }

    public T? DeserializeObject<T>(string dataString)
        where T : class
    {
        try
        {
            using var document = JsonDocument.Parse(dataString);
            return IsOfKind(document.RootElement, typeof(T)) ? document.Deserialize<T>(_options) : null;
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }

    public string SerializeAllRoomData(List<SingleLevelData> dataObjects) =>
        string.Join(RoomDelimiter, dataObjects.Select(SerializeObject));

    public List<SingleLevelData>? DeserializeAllRoomData(string dataString)
    {
        List<SingleLevelData> scenes = [];
        foreach (string text in dataString.Split(RoomDelimiter, StringSplitOptions.RemoveEmptyEntries))
        {
            // One scene of the wrong kind rejects the whole list rather than dropping that scene.
            // Empty text has no pieces and gives an empty list, not null.
            if (DeserializeObject<SingleLevelData>(text) is not { } scene)
                return null;
            scenes.Add(scene);
        }
        return scenes;
    }

    public T? LoadScriptData<T>(string dataString)
        where T : class => DeserializeObject<T>(dataString);

    private static bool IsOfKind(JsonElement record, Type kind)
    {
        // Lists and other non-objects have no properties to check, so they are left to the
        // serializer.
        if (record.ValueKind != JsonValueKind.Object)
            return true;
        // A record without a kind name passes here, since only component records carry one.
        if (record.TryGetProperty(KindProperty, out JsonElement name) && name.ToString() != kind.Name)
            return false;
        // Every row that applies to the kind must match: VideoPlayerData has two rows and so needs
        // both isPlaying and clipAssetID. A kind with no row passes.
        return _signatures.All(signature =>
            !kind.IsAssignableTo(signature.Kind) || record.TryGetProperty(signature.Field, out _)
        );
    }
}
