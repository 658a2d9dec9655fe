using System.Buffers.Binary;

namespace Ferrow;

/// <summary>
/// Validates font files. The font library follows offsets without bounds checks, so a truncated or corrupt file would crash the
/// game instead of being reported.
/// </summary>
internal static class FontCheck
{
    private const uint Collection = 0x74746366; // "ttcf": several fonts in one file, of which the first is used
    private const uint Head = 0x68656164;
    private const int TableEntrySize = 16;
    private static readonly uint[] _versions = [0x00010000, 0x4F54544F, 0x74727565]; // TrueType, "OTTO", "true"

    /// <summary>True when all tables lie within the file and, if requested, their checksums match.</summary>
    public static bool IsValid(ReadOnlySpan<byte> file, bool withChecksums)
    {
        if (file.Length < 16)
            return false;
        long start = Number(file, 0) == Collection ? Number(file, 12) : 0;
        if (start + 12 > file.Length || !_versions.Contains(Number(file, (int)start)))
            return false;

        int count = BinaryPrimitives.ReadUInt16BigEndian(file[((int)start + 4)..]);
        if (start + 12 + count * TableEntrySize > file.Length)
            return false;
        for (int i = 0; i < count; i++)
        {
            int entry = (int)start + 12 + i * TableEntrySize;
            uint tag = Number(file, entry),
                sum = Number(file, entry + 4),
                offset = Number(file, entry + 8),
                length = Number(file, entry + 12);
            if ((long)offset + length > file.Length)
                return false;
            if (withChecksums && Sum(file.Slice((int)offset, (int)length), isHead: tag == Head) != sum)
                return false;
        }
        return count > 0;
    }

    private static uint Sum(ReadOnlySpan<byte> table, bool isHead)
    {
        uint sum = 0;
        int at = 0;
        for (; at + 4 <= table.Length; at += 4)
            sum += Number(table, at);
        for (int shift = 24; at < table.Length; at++, shift -= 8)
            sum += (uint)table[at] << shift;
        // The head table holds an adjustment computed from all checksums, including its own, so it counts as 0.
        return isHead && table.Length >= 12 ? sum - Number(table, 8) : sum;
    }

    private static uint Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
}
