// Not built yet: placeholders for types that have not landed. Delete each when the real one lands.
#pragma warning disable CA1050
public abstract class DocumentBehaviour : Component;

public sealed class AudioPauseListener : Component;

public static class OptionsUILogic
{
    public static void OnGameInitialized() { }
}

public sealed class InventoryUILogic
{
    public static InventoryUILogic? Instance => null;

    public void Refresh() { }
}

public static class PendingLockedPaths
{
    extension(Player player)
    {
        public bool IsLockedToPath() => false;
    }
}
