namespace Ferrow;

public static class Storage
{
    public static string Folder { get => throw null!; }
    public static bool Has(string file) => throw null!;
    public static string? ReadText(string file) => throw null!;
    public static byte[]? Read(string file) => throw null!;
    public static DateTime LastWritten(string file) => throw null!;
    public static void WriteText(string file, string text) => throw null!;
    public static void Write(string file, ReadOnlySpan<byte> data) => throw null!;
    public static void Delete(string file) => throw null!;
    public static void FindAll(List<string> into, string pattern) => throw null!;
}
