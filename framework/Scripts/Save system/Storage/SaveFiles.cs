using System.Text;

namespace TLW;

/// <summary>File access for slots, screenshots and options, in which a disk error is a warning and never an exception.</summary>
internal static class SaveFiles
{
    public static bool TryWrite(string path, string text) => TryWrite(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Replaces the file atomically: after a failure the old file is untouched.</summary>
    public static bool TryWrite(string path, byte[] data)
    {
        try
        {
            AtomicFile.Write(path, data);
            return true;
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            SaveThread.LogWarning($"Could not save data to file '{path}'. Exception: {exception}");
            return false;
        }
    }

    /// <summary>The empty text for a file that is missing or cannot be read.</summary>
    public static string ReadText(string path) => Read(path, File.ReadAllText) ?? "";

    public static byte[]? ReadBytes(string path) => Read(path, File.ReadAllBytes);

    /// <summary>False when there was no such file, or it is still there.</summary>
    public static bool TryDelete(string path)
    {
        if (!File.Exists(path))
            return false;

        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            TLWDebug.LogWarning($"Could not delete file '{path}'. Exception: {exception}");
            return false;
        }
    }

    public static FileInfo[] List(string directory, string pattern)
    {
        try
        {
            return Directory.Exists(directory) ? new DirectoryInfo(directory).GetFiles(pattern) : [];
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            TLWDebug.LogWarning($"Could not list the files in '{directory}'. Exception: {exception}");
            return [];
        }
    }

    private static T? Read<T>(string path, Func<string, T> read)
        where T : class
    {
        try
        {
            return File.Exists(path) ? read(path) : null;
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            TLWDebug.LogWarning($"Could not read file '{path}'. Exception: {exception}");
            return null;
        }
    }

    private static bool IsDiskError(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
