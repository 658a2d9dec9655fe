using System.Numerics;
using NVorbis.Contracts;

namespace Ferrow;

/// <summary>
/// Refuses the Vorbis setup headers on which the decoder would run out of memory: a few bytes can claim a codebook of any size.
/// </summary>
internal static class VorbisSetup
{
    private const int HeaderStart = 7 * 8; // its kind and "vorbis"
    private const int CodebookMark = 0x564342;
    private const int MostSizeBits = 24; // of a codebook's entries and dimensions together; encoders keep to it

    /// <summary>Reads the header's codebooks; throws if one is too large or breaks off.</summary>
    public static void Check(IPacket header)
    {
        header.SkipBits(HeaderStart);
        for (int left = Read(header, 8) + 1; left > 0; left--)
        {
            if (Read(header, 24) != CodebookMark)
                throw new InvalidDataException("a codebook is damaged");
            int dimensions = Read(header, 16);
            int entries = Read(header, 24);
            if (dimensions == 0 || BitLength(dimensions) + BitLength(entries) > MostSizeBits)
                throw new InvalidDataException($"a codebook cannot have {entries} entries of {dimensions} numbers");
            SkipCodewords(header, entries);
            SkipValues(header, entries, dimensions);
        }
    }

    private static void SkipCodewords(IPacket header, int entries)
    {
        bool isOrdered = Read(header, 1) == 1;
        if (isOrdered)
        {
            Read(header, 5);
            for (int i = 0; i < entries; )
                i += Read(header, BitLength(entries - i));
            return;
        }
        bool isSparse = Read(header, 1) == 1;
        for (int i = 0; i < entries; i++)
            if (!isSparse || Read(header, 1) == 1)
                Read(header, 5);
    }

    private static void SkipValues(IPacket header, int entries, int dimensions)
    {
        int kind = Read(header, 4);
        if (kind == 0)
            return;
        header.SkipBits(64); // the least value and the step
        int bits = Read(header, 4) + 1;
        Read(header, 1);
        int count = kind == 1 ? RootOf(entries, dimensions) : entries * dimensions;
        for (int i = 0; i < count; i++)
            Read(header, bits);
    }

    /// <summary>The largest whole number whose power by the dimensions is no more than the entries.</summary>
    private static int RootOf(int entries, int dimensions)
    {
        int root = 1;
        while (BigInteger.Pow(root + 1, dimensions) <= entries)
            root++;
        return root;
    }

    private static int BitLength(int value) => 32 - BitOperations.LeadingZeroCount((uint)value);

    private static int Read(IPacket header, int bits) => (int)header.ReadBits(bits);
}
