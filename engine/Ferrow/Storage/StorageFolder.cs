using System.IO.Enumeration;

namespace Ferrow;

/// <summary>
/// The folder with what a run saves. A write never harms the old file: the new one is written beside it, under a name that
/// ends in "~", reaches the disk, and only then takes its place. Any thread may use the folder.
/// </summary>
internal sealed class StorageFolder(string path) : IDisposable
{
    private const string Draft = "~";

    private readonly Lock _lock = new();
    private string? _fullPath;

    /// <summary>The full path with "/" between its parts; the folder is made when missing.</summary>
    public string FullPath
    {
        get
        {
            lock (_lock)
            {
                // A run that was given no folder saves into one of its own, which goes with it.
                DirectoryInfo Open() =>
                    path == "" ? Directory.CreateTempSubdirectory("ferrow-") : Directory.CreateDirectory(path);
                return _fullPath ??= Open().FullName.Replace('\\', '/').TrimEnd('/');
            }
        }
    }

    /// <summary>The full path of a file that is there, or null. Names are compared exactly, also where the system does not.</summary>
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
        {
            try
            {
                using (var draft = new FileStream(goal + Draft, FileMode.Create, FileAccess.Write))
                {
                    draft.Write(data);
                    draft.Flush(flushToDisk: true);
                }
                File.Move(goal + Draft, goal, overwrite: true);
            }
            catch
            {
                if (File.Exists(goal + Draft))
                    File.Delete(goal + Draft);
                throw;
            }
        }
    }

    public void Dispose()
    {
        if (path == "" && Directory.Exists(_fullPath))
            Directory.Delete(_fullPath, recursive: true);
    }

    private IEnumerable<string> Names() =>
        Directory
            .EnumerateFiles(FullPath)
            .Select(static file => Path.GetFileName(file))
            .Where(static name => !name.EndsWith(Draft, StringComparison.Ordinal));

    /// <summary>Names may come from players and old saves: only plain ones are taken, so that none leads out of the folder.</summary>
    private string PathOf(string file)
    {
        bool isPlain =
            file is not ("" or "." or "..")
            && !file.EndsWith(Draft, StringComparison.Ordinal)
            && file.AsSpan().IndexOfAny("/\\:") < 0
            && file.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        return isPlain ? $"{FullPath}/{file}" : throw new ArgumentException($"\"{file}\" is no plain file name.", nameof(file));
    }
}
