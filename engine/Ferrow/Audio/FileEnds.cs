namespace Ferrow;

/// <summary>The first and last bytes of a long sound's file, which tell its format and length.</summary>
internal static class FileEnds
{
    private const int Length = 40 * 1024; // of each end: the pages of an Ogg file, of a second at most, are shorter

    /// <summary>Both ends in one array; null for a short file.</summary>
    public static byte[]? Read(string path)
    {
        using FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        if (file.Length <= 2 * Length)
            return null;
        var ends = new byte[2 * Length];
        file.ReadExactly(ends, 0, Length);
        file.Seek(-Length, SeekOrigin.End);
        file.ReadExactly(ends, Length, Length);
        return ends;
    }
}
