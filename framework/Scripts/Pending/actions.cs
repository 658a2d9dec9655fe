namespace TLW;

internal static class PendingForActions
{
    // Not built yet: direct control along a locked path.
    extension(Player player)
    {
        public void SetLockedPath(Paths path, bool canReverse, PathSnapping snapping, int node) =>
            TLWDebug.LogWarning($"Cannot lock Player to path '{path}' - locked paths are not built yet.", player);

        public bool IsLockedToPath() => false;
    }
}
