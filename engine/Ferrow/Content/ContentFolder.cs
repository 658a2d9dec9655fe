namespace Ferrow;

/// <summary>The files of a run's content, by their path inside the folder: "Art/door.png", with "/" on every system.</summary>
internal sealed class ContentFolder
{
    private readonly string _root;
    private readonly HashSet<string> _files = [];

    /// <summary>Lists the folder's files; without a folder there are none.</summary>
    public ContentFolder(string root)
    {
        _root = root;
        if (root == "")
            return;
        if (!Directory.Exists(root))
            throw new ContentException($"There is no content folder \"{root}\".");
        int start = Path.GetFullPath(root).TrimEnd(Path.DirectorySeparatorChar).Length + 1;
        foreach (string file in Directory.EnumerateFiles(Path.GetFullPath(root), "*", SearchOption.AllDirectories))
            _files.Add(file[start..].Replace(Path.DirectorySeparatorChar, '/'));
    }

    /// <summary>True when the run has no content folder.</summary>
    public bool IsNone => _root == "";
    public IReadOnlyCollection<string> Files => _files;

    /// <summary>The name of a scene or asset: the last segment of its path.</summary>
    public static string TitleOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>Case-sensitive on every system, so that a game made on one runs on the others.</summary>
    public bool Has(string file) => _files.Contains(file);

    /// <summary>True when a path on the disk leads to one of the folder's files.</summary>
    public bool HasFullPath(string path) => Has(NameOf(path));

    /// <summary>The path inside the folder of a file on the disk.</summary>
    public string NameOf(string fullPath) => Path.GetRelativePath(_root, fullPath).Replace(Path.DirectorySeparatorChar, '/');

    public string FullPath(string file) => Path.GetFullPath(Path.Combine(_root, file));
}
