using System.IO.MemoryMappedFiles;
using System.Text;

namespace Ferrow;

/// <summary>
/// The fonts installed on the player's machine, as a fallback for scripts that the game's fonts lack. They are opened on the
/// first such character and stay open, each read only as far as needed.
/// </summary>
internal sealed class SystemFonts(params string[] folders)
{
    private static readonly string[] _endings = [".ttf", ".otf", ".ttc"];
    private static readonly string[] _styleNames =
    [
        "Bold",
        "Italic",
        "Oblique",
        "Light",
        "Thin",
        "Black",
        "Condensed",
        "Serif",
        "Mono",
    ];

    private readonly Dictionary<Rune, FontFile?> _found = [];
    private List<FontFile>? _files;

    public static SystemFonts Installed { get; } = new(FontFolders());

    /// <summary>The first font that has the character, preferring regular faces to bold, italic and other styles.</summary>
    public FontFile? Find(Rune letter)
    {
        if (_found.TryGetValue(letter, out FontFile? file))
            return file;
        _files ??= OpenAll();
        file = _files.Find(candidate => candidate.GlyphOf(letter) is > 0 and var glyph && !candidate.IsEmpty(glyph));
        if (file is not null)
        {
            // Move it to the front: the rest of the text will most likely need the same font.
            _files.Remove(file);
            _files.Insert(0, file);
        }
        return _found[letter] = file;
    }

    private List<FontFile> OpenAll()
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return
        [
            .. folders
                .Where(Directory.Exists)
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*", options))
                .Where(file => _endings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase))
                .OrderBy(file => _styleNames.Count(Path.GetFileName(file).Contains))
                .ThenBy(file => file, StringComparer.Ordinal)
                .Select(Open)
                .OfType<FontFile>(),
        ];
    }

    private static unsafe FontFile? Open(string path)
    {
        try
        {
            long length = new FileInfo(path).Length;
            if (length is 0 or > int.MaxValue)
                return null;
            using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
            MemoryMappedViewAccessor view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
            byte* data = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
            bool isValid = FontCheck.IsValid(new ReadOnlySpan<byte>(data, (int)length), withChecksums: false);
            if (isValid && FontFile.Open(data, view) is { } font)
                return font;
            view.SafeMemoryMappedViewHandle.ReleasePointer();
            view.Dispose();
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null; // an unreadable font counts as not installed
        }
    }

    private static string[] FontFolders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string local = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), Path.Combine(local, "Microsoft/Windows/Fonts")];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(local, "fonts"), Path.Combine(home, ".fonts")];
    }
}
