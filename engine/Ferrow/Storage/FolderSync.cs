using System.Runtime.InteropServices;
using System.Text;

namespace Ferrow;

/// <summary>Flushes a folder's entries to the disk, without which a renamed file can be lost in a power cut.</summary>
internal static class FolderSync
{
    private const string Library = "libc";
    private const int ReadOnly = 0;

    /// <summary>Some file systems cannot do this. The file is whole all the same, so a failure is no error.</summary>
    public static void Flush(string folder)
    {
        // Windows has no such call: there the rename itself is journalled.
        if (OperatingSystem.IsWindows())
            return;
        int handle = Open(Encoding.UTF8.GetBytes(folder + '\0'), ReadOnly);
        if (handle < 0)
            return;
        _ = Sync(handle);
        _ = Close(handle);
    }

    [DllImport(Library, EntryPoint = "open")]
    private static extern int Open(byte[] path, int flags);

    [DllImport(Library, EntryPoint = "fsync")]
    private static extern int Sync(int handle);

    [DllImport(Library, EntryPoint = "close")]
    private static extern int Close(int handle);
}
