using System.Runtime.InteropServices;

namespace Ferrow.Window;

/// <summary>Settings of glibc's allocator, which holds decoded pictures and a software renderer's textures.</summary>
internal static class NativeHeap
{
    private const int MmapThreshold = -3; // M_MMAP_THRESHOLD
    private const int ArenaLimit = -8; // M_ARENA_MAX

    /// <summary>Keeps freed memory from piling up in the allocator. Does nothing with another C library.</summary>
    public static unsafe void Configure()
    {
        if (
            !OperatingSystem.IsLinux()
            || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address)
        )
            return;
        var mallopt = (delegate* unmanaged<int, int, int>)address;

        // Larger blocks go back to the system when freed. By default the threshold rises to the largest block freed so far, and
        // the textures of past scenes remain as holes in the heap.
        mallopt(MmapThreshold, 128 * 1024);

        // With an arena for each thread, what one has freed is of no use to the others.
        mallopt(ArenaLimit, 1);
    }
}
