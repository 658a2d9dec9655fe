// Not built yet: placeholders for types that have not landed. Delete each when the real one lands.
#pragma warning disable CA1050

public static class PendingLockedPaths
{
    extension(Player player)
    {
        public bool IsLockedToPath() => false;
    }
}
