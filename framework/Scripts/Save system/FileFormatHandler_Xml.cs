/*
 * Converts records to and from XML text with XmlSerializer; text that cannot be read is logged and
 * becomes null, so callers must check the result.
 */
using System.Xml.Serialization;

namespace TLW;

public sealed class FileFormatHandler_Xml : iFileFormatHandler
{
    public string GetSaveMethod() => "XML";

    public string SerializeObject<T>(T dataObject)
        where T : class
    {
        using StringWriter text = new();
        new XmlSerializer(typeof(T)).Serialize(text, dataObject);
        return text.ToString();
    }

    public T? DeserializeObject<T>(string dataString)
        where T : class
    {
        try
        {
            // XmlSerializer wraps parsing errors in InvalidOperationException, which is why
            // catching that type covers malformed XML too.
            return new XmlSerializer(typeof(T)).Deserialize(new StringReader(dataString)) as T;
        }
        catch (InvalidOperationException exception)
        {
            TLWDebug.LogWarning($"Could not XML deserialize datastring '{dataString}; Exception: {exception}");
            return null;
        }
    }

    public T? LoadScriptData<T>(string dataString)
        where T : class => DeserializeObject<T>(dataString);
}
