namespace Ferrow;

/// <summary>Atomic file replacement: after a crash or a full disk, the old or the new content is there whole.</summary>
public static class AtomicFile
{
    /// <summary>Appended to a file's name while its new content is being written.</summary>
    internal const string DraftSuffix = "~";

    /// <summary>Writes beside the file, flushes to the disk and renames. A missing folder is created. Any thread may call it.</summary>
    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        string draftPath = path + DraftSuffix;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        try
        {
            using (var draft = new FileStream(draftPath, FileMode.Create, FileAccess.Write))
            {
                draft.Write(data);
                draft.Flush(flushToDisk: true);
            }
            File.Move(draftPath, path, overwrite: true);
            FolderSync.Flush(Path.GetDirectoryName(Path.GetFullPath(path))!);
        }
        catch
        {
            if (File.Exists(draftPath))
                File.Delete(draftPath);
            throw;
        }
    }
}
