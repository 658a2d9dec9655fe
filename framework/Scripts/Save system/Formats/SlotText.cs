using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace TLW;

/// <summary>
/// The outer form of a save slot: the main record's text, "||", and the scene list's text. When compressed, it is the Base64
/// of that text's UTF-8 length (4 bytes, little-endian) and its gzip stream.
/// </summary>
internal static class SlotText
{
    private const int MaxLength = 256 * 1024 * 1024;

    /// <summary>The gzip stream of no bytes, for which <see cref="GZipStream"/> may write nothing at all.</summary>
    private static ReadOnlySpan<byte> EmptyGzip => [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 3, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static string Merge(string mainText, string sceneText) =>
        Escape(mainText) + SaveSystem.mainDataDivider + Escape(sceneText);

    public static string MainPart(string slotText) => Unescape(slotText[..RequireDivider(slotText)]);

    public static string ScenePart(string slotText) =>
        Unescape(slotText[(RequireDivider(slotText) + SaveSystem.mainDataDivider.Length)..]);

    public static string Compress(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        Span<byte> length = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);

        using MemoryStream output = new();
        output.Write(length);
        if (bytes.Length == 0)
        {
            output.Write(EmptyGzip);
        }
        else
        {
            using GZipStream gzip = new(output, CompressionLevel.Fastest, leaveOpen: true);
            gzip.Write(bytes);
        }
        return Convert.ToBase64String(output.ToArray());
    }

    /// <summary>The stated length is not trusted: memory is only taken for bytes that really inflate.</summary>
    public static string Decompress(string compressedText)
    {
        byte[] raw = FromBase64(compressedText);
        if (!BinaryPrimitives.TryReadInt32LittleEndian(raw, out int length) || length is < 0 or > MaxLength)
            throw new InvalidDataException("It is not a compressed save slot.");

        using GZipStream gzip = new(new MemoryStream(raw, sizeof(int), raw.Length - sizeof(int)), CompressionMode.Decompress);
        using MemoryStream output = new();
        Span<byte> chunk = stackalloc byte[16 * 1024];
        while (output.Length <= length && gzip.Read(chunk) is > 0 and int count)
            output.Write(chunk[..count]);

        if (output.Length != length)
            throw new InvalidDataException("The compressed data does not have its stated length.");
        return Encoding.UTF8.GetString(output.GetBuffer(), 0, length);
    }

    public static byte[] FromBase64(string text)
    {
        try
        {
            return Convert.FromBase64String(text);
        }
        catch (FormatException exception)
        {
            throw new InvalidDataException("It is not valid Base64 text.", exception);
        }
    }

    private static int RequireDivider(string slotText) =>
        SaveSystem.GetDivider(slotText) is >= 0 and int index ? index : throw new InvalidDataException("It has no scene list.");

    private static string Escape(string text) => text.Replace(SaveSystem.mainDataDivider, SaveSystem.mainDataDivider_Replacement);

    private static string Unescape(string text) =>
        text.Replace(SaveSystem.mainDataDivider_Replacement, SaveSystem.mainDataDivider);
}
