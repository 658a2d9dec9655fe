namespace TLW;

/// <summary>Turns the records of saved games into text and back. Each format puts its name before the texts it writes.</summary>
public interface iFileFormatHandler
{
    string GetSaveMethod();
    string SerializeObject<T>(T dataObject)
        where T : class;

    /// <summary>Null when the text is no such record.</summary>
    T? DeserializeObject<T>(string dataString)
        where T : class;

    /// <summary>Reads the saved state of one component of a scene object.</summary>
    T? LoadScriptData<T>(string dataString)
        where T : class;
}
