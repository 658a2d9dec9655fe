namespace Ferrow;

/// <summary>
/// The Huffman tables of Motion JPEG. Cameras and capture programs leave them out of the frames, which are no JPEG pictures
/// without them: the decoder would show plain grey.
/// </summary>
internal static class MotionJpeg
{
    private const byte DefineTables = 0xC4;
    private const byte StartOfScan = 0xDA;

    /// <summary>The JPEG segment with the standard's example tables, which all such frames are written with.</summary>
    public static readonly byte[] Tables = Convert.FromHexString(
        "FFC401A20000010501010101010100000000000000000102030405060708090A0B01000301010101010101010100000000000001"
            + "02030405060708090A0B100002010303020403050504040000017D01020300041105122131410613516107227114328191A10823"
            + "42B1C11552D1F02433627282090A161718191A25262728292A3435363738393A434445464748494A535455565758595A63646566"
            + "6768696A737475767778797A838485868788898A92939495969798999AA2A3A4A5A6A7A8A9AAB2B3B4B5B6B7B8B9BAC2C3C4C5C6"
            + "C7C8C9CAD2D3D4D5D6D7D8D9DAE1E2E3E4E5E6E7E8E9EAF1F2F3F4F5F6F7F8F9FA11000201020404030407050404000102770001"
            + "02031104052131061241510761711322328108144291A1B1C109233352F0156272D10A162434E125F11718191A262728292A3536"
            + "3738393A434445464748494A535455565758595A636465666768696A737475767778797A82838485868788898A92939495969798"
            + "999AA2A3A4A5A6A7A8A9AAB2B3B4B5B6B7B8B9BAC2C3C4C5C6C7C8C9CAD2D3D4D5D6D7D8D9DAE2E3E4E5E6E7E8E9EAF2F3F4F5F6"
            + "F7F8F9FA"
    );

    /// <summary>Whether the frame has to be given the <see cref="Tables"/>, after its first two bytes.</summary>
    public static bool LacksTables(ReadOnlySpan<byte> jpeg)
    {
        for (int at = 2; at + 4 <= jpeg.Length && jpeg[at] == 0xFF; at += 2 + (jpeg[at + 2] << 8 | jpeg[at + 3]))
            if (jpeg[at + 1] is DefineTables or StartOfScan)
                return jpeg[at + 1] == StartOfScan;
        return false;
    }
}
