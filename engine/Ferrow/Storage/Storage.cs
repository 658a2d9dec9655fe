using System.Text;

namespace Ferrow;

/// <summary>Files that the game saves, by plain names in one folder. Any thread may use it.</summary>
public static class Storage
{
    /// <summary>The folder's path, with "/" between its parts; it is made when missing.</summary>
    public static string Folder => Files.FullPath;

    /// <summary>Whether a file of exactly this name exists.</summary>
    public static bool Has(string file) => Files.Find(file) is not null;

    /// <summary>The file's text, or null when there is none.</summary>
    public static string? ReadText(string file) => Files.Find(file) is { } path ? File.ReadAllText(path) : null;

    /// <summary>The file's bytes, or null when there is none.</summary>
    public static byte[]? Read(string file) => Files.Find(file) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>The last write time, in local time; the minimum date for a missing file.</summary>
    public static DateTime LastWritten(string file) => Files.Find(file) is { } path ? File.GetLastWriteTime(path) : default;

    /// <summary>Replaces the file atomically with a text in UTF-8.</summary>
    public static void WriteText(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));

    /// <summary>Replaces the file atomically: if it throws, the old file is untouched.</summary>
    public static void Write(string file, ReadOnlySpan<byte> data) => Files.Write(file, data);

    /// <summary>Deletes the file, if it exists.</summary>
    public static void Delete(string file)
    {
        if (Files.Find(file) is { } path)
            File.Delete(path);
    }

    /// <summary>Replaces the list's content with the names that fit a pattern such as "*.save", in order.</summary>
    public static void FindAll(List<string> into, string pattern)
    {
        into.Clear();
        into.AddRange(Files.FindAll(pattern));
    }

    private static StorageFolder Files => GameRun.Current.Storage;
}
