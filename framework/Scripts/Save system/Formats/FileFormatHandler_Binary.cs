using System.Buffers.Binary;
using System.Text;
using MessagePack;
using MessagePack.Resolvers;

namespace TLW;

/// <summary>
/// The default format: the Base64 of a header (version, kind tag, payload length, checksum) and a MessagePack payload.
/// Any public class with public fields and a parameterless constructor can be a record. The reader names the type that it
/// wants and the tag is only compared with it, so a file can never choose what is instantiated.
/// </summary>
public sealed class FileFormatHandler_Binary : iFileFormatHandler
{
    /// <summary>As the first byte, this makes the Base64 start with "A", which no format's name does.</summary>
    private const byte Version = 1;
    private const int KindOffset = 1;
    private const int LengthOffset = 5;
    private const int ChecksumOffset = 9;
    private const int HeaderSize = 13;

    private static readonly MessagePackSerializerOptions _options = ContractlessStandardResolver.Options.WithSecurity(
        MessagePackSecurity.UntrustedData
    );

    public string GetSaveMethod() => "Binary";

    public string GetSaveExtension() => ".save";

    public string SerializeObject<T>(T dataObject)
        where T : class
    {
        byte[] payload = MessagePackSerializer.Serialize(dataObject, _options);
        Span<byte> bytes = new byte[HeaderSize + payload.Length];
        bytes[0] = Version;
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[KindOffset..], Kind<T>.Tag);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[LengthOffset..], payload.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[ChecksumOffset..], Checksum(payload));
        payload.CopyTo(bytes[HeaderSize..]);
        return Convert.ToBase64String(bytes);
    }

    public T? DeserializeObject<T>(string dataString)
        where T : class
    {
        byte[] bytes = SlotText.FromBase64(dataString);
        if (bytes.Length < HeaderSize || bytes[0] != Version)
            throw new InvalidDataException("It is not a binary save record.");
        if (BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(KindOffset)) != Kind<T>.Tag)
            return null;

        try
        {
            return MessagePackSerializer.Deserialize<T>(VerifiedPayload(bytes), _options);
        }
        catch (MessagePackSerializationException exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }

    public string SerializeAllRoomData(List<SingleLevelData> dataObjects) => SerializeObject(dataObjects);

    public List<SingleLevelData>? DeserializeAllRoomData(string dataString) =>
        DeserializeObject<List<SingleLevelData>>(dataString);

    public T? LoadScriptData<T>(string dataString)
        where T : class => DeserializeObject<T>(dataString);

    /// <summary>Bytes after the payload are padding and are ignored.</summary>
    private static ReadOnlyMemory<byte> VerifiedPayload(byte[] bytes)
    {
        int length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(LengthOffset));
        if (length < 0 || length > bytes.Length - HeaderSize)
            throw new InvalidDataException("The record is cut short.");

        ReadOnlyMemory<byte> payload = bytes.AsMemory(HeaderSize, length);
        if (BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(ChecksumOffset)) != Checksum(payload.Span))
            throw new InvalidDataException("The record's checksum is wrong.");
        return payload;
    }

    /// <summary>CRC-32C. MessagePack alone accepts many damaged records.</summary>
    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        for (; bytes.Length >= sizeof(ulong); bytes = bytes[sizeof(ulong)..])
            crc = BitOperations.Crc32C(crc, BinaryPrimitives.ReadUInt64LittleEndian(bytes));
        foreach (byte value in bytes)
            crc = BitOperations.Crc32C(crc, value);
        return ~crc;
    }

    /// <summary>The tag is derived from the type's full name: renaming a record class makes its saved records unreadable.</summary>
    private static class Kind<T>
    {
        public static readonly uint Tag = Checksum(Encoding.UTF8.GetBytes(typeof(T).ToString()));
    }
}
