namespace TLW;

/// <summary>
/// Turns save records into text and back. The reading operations give null for a record of another kind, and null or an
/// <see cref="InvalidDataException"/> for damaged text. Writing may run on the save thread.
/// </summary>
public interface iFileFormatHandler
{
    /// <summary>The format's name, which is written in front of top-level texts.</summary>
    string GetSaveMethod();

    /// <summary>The extension of slot files, with its dot.</summary>
    string GetSaveExtension();

    string SerializeObject<T>(T dataObject)
        where T : class;

    T? DeserializeObject<T>(string dataString)
        where T : class;

    string SerializeAllRoomData(List<SingleLevelData> dataObjects);

    List<SingleLevelData>? DeserializeAllRoomData(string dataString);

    /// <summary>Reads the record of a <see cref="Remember"/> component.</summary>
    T? LoadScriptData<T>(string dataString)
        where T : class;
}
