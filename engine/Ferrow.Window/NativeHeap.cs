using System.Runtime.InteropServices;

namespace Ferrow.Window;

/// <summary>Settings of the C library's allocator, which holds decoded pictures and a software renderer's textures.</summary>
internal static class NativeHeap
{
    private const int MmapThreshold = -3; // M_MMAP_THRESHOLD
    private const int LargeBlock = 128 * 1024;

    /// <summary>
    /// Makes freeing a large block return it to the system. By default glibc raises its threshold for that to the largest block
    /// freed so far, and the textures of past scenes then remain as holes in its heaps.
    /// </summary>
    public static unsafe void ReturnLargeBlocks()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint mallopt))
            ((delegate* unmanaged<int, int, int>)mallopt)(MmapThreshold, LargeBlock);
    }
}
