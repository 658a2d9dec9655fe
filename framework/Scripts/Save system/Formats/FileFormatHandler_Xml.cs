/*
 * Writes records as UTF-8 XML and reads them back, tolerating a method name, a byte order mark or
 * white space before the declaration. Text that is not XML, or whose root element belongs to
 * another type, gives null silently; a document that fails to parse gives null with a warning.
 * Room lists take the same path as single records.
 */
using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace TLW;

/// <summary>Writes records as XML documents. XML text is read with this handler whichever format is selected.</summary>
public sealed class FileFormatHandler_Xml : iFileFormatHandler
{
    private const string Method = "XML";

    // With the default settings, control characters throw and "\r\n" comes back as "\n".
    private static readonly XmlWriterSettings _writing = new()
    {
        Encoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false),
        CheckCharacters = false,
        NewLineHandling = NewLineHandling.Entitize,
    };
    /// <summary>
    /// Character checks are off here as well, because references to control characters that the
    /// writer emits would otherwise be rejected on reading. A document with a DTD raises
    /// XmlException.
    /// </summary>
    private static readonly XmlReaderSettings _reading = new()
    {
        CheckCharacters = false,
        DtdProcessing = DtdProcessing.Prohibit,
    };

    public string GetSaveMethod() => Method;

    public string GetSaveExtension() => ".savx";

    public string SerializeObject<T>(T dataObject)
        where T : class
    {
        using MemoryStream stream = new();
        // The writer must be disposed before the stream is read, or text still in its buffer would
        // be missing. Writing to a byte stream also makes the declaration say utf-8, where a
        // StringWriter would make it utf-16.
        using (var writer = XmlWriter.Create(stream, _writing))
            new XmlSerializer(typeof(T)).Serialize(writer, dataObject);
        return Encoding.UTF8.GetString(stream.ToArray());
    }

    public T? DeserializeObject<T>(string dataString)
        where T : class
    {
        if (!IsXml(dataString))
            return null;

        try
        {
            XmlSerializer serializer = new(typeof(T));
            using var reader = XmlReader.Create(new StringReader(Document(dataString).ToString()), _reading);
            // Checking the root element first turns a record of another type into null instead of
            // an exception.
            return serializer.CanDeserialize(reader) ? serializer.Deserialize(reader) as T : null;
        }
        catch (Exception exception) when (exception is InvalidOperationException or XmlException)
        {
            TLWDebug.LogWarning($"Could not XML deserialize datastring '{dataString}; Exception: {exception}");
            return null;
        }
    }

    public string SerializeAllRoomData(List<SingleLevelData> dataObjects) => SerializeObject(dataObjects);

    public List<SingleLevelData>? DeserializeAllRoomData(string dataString) =>
        DeserializeObject<List<SingleLevelData>>(dataString);

    public T? LoadScriptData<T>(string dataString)
        where T : class => DeserializeObject<T>(dataString);

    /// <summary>Only the start counts: a label or a text variable inside another format may mention XML too.</summary>
    internal static bool IsXml(string text) => Document(text).StartsWith("<?xml");

    private static ReadOnlySpan<char> Document(ReadOnlySpan<char> text)
    {
        if (text.StartsWith(Method))
            text = text[Method.Length..];
        // The mark goes first because TrimStart does not count it as white space. The parser needs
        // the declaration at the very start, so "XML", a mark and "<?xml" must reduce to "<?xml".
        return text.TrimStart('\uFEFF').TrimStart();
    }
}
