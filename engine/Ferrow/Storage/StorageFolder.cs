using System.IO.Enumeration;

namespace Ferrow;

/// <summary>The folder that a run saves into. Files are replaced atomically, and any thread may use it.</summary>
internal sealed class StorageFolder(string path) : IDisposable
{
    private readonly Lock _lock = new();
    private string? _fullPath;

    /// <summary>
    /// The full path with "/" between its parts. The folder is made when missing. Where it cannot be made, there are no files, and
    /// a write fails.
    /// </summary>
    public string FullPath
    {
        get
        {
            lock (_lock)
                return _fullPath ??= Open().Replace('\\', '/').TrimEnd('/');
        }
    }

    /// <summary>The full path of an existing file, or null. Names are case-sensitive on every system.</summary>
    public string? Find(string file)
    {
        string path = PathOf(file);
        lock (_lock)
            return File.Exists(path) && Names().Contains(file) ? path : null;
    }

    /// <summary>The names that fit a pattern with "*" and "?", in order.</summary>
    public IEnumerable<string> FindAll(string pattern) =>
        Names()
            .Where(name => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false))
            .Order(StringComparer.Ordinal);

    public void Write(string file, ReadOnlySpan<byte> data)
    {
        string goal = PathOf(file);
        lock (_lock)
            AtomicFile.Write(goal, data);
    }

    public void Dispose()
    {
        if (path == "" && Directory.Exists(_fullPath))
            Directory.Delete(_fullPath, recursive: true);
    }

    private string Open()
    {
        // A run without a storage folder uses a temporary one, which is deleted when the run ends.
        if (path == "")
            return Directory.CreateTempSubdirectory("ferrow-").FullName;
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The folder for saved files cannot be made: {exception.Message}");
        }
        return Path.GetFullPath(path);
    }

    /// <summary>The folder may have been deleted during play; the next write creates it again.</summary>
    private IEnumerable<string> Names() =>
        (Directory.Exists(FullPath) ? Directory.GetFiles(FullPath) : [])
            .Select(static file => Path.GetFileName(file))
            .Where(static name => !name.EndsWith(AtomicFile.DraftSuffix, StringComparison.Ordinal));

    /// <summary>
    /// Names may come from players and old saves, so only plain file names are accepted: this prevents path traversal.
    /// </summary>
    private string PathOf(string file)
    {
        bool isPlain =
            file is not ("" or "." or "..")
            && !file.EndsWith(AtomicFile.DraftSuffix, StringComparison.Ordinal)
            && file.AsSpan().IndexOfAny("/\\:") < 0
            && file.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        return isPlain ? $"{FullPath}/{file}" : throw new ArgumentException($"\"{file}\" is no plain file name.", nameof(file));
    }
}
