namespace Corvel;

/// <summary>Asks the platform host to push the saves to its cloud storage.</summary>
public static class CloudSaveUtils
{
    public enum SyncReason
    {
        PostSave,
    }

    public static void SyncCloudStorage(SyncReason reason)
    {
        if (App.IsEditor || SettingsResolver.GameHost is not { IsCloudSavesEnabled: true } host)
        {
            RuntimeGameState.CloudSyncStatus = CloudSyncStatus.NoSync;
            return;
        }
        RuntimeGameState.HiddenLastSyncMessage = null;
        RuntimeGameState.CloudSyncStatus = CloudSyncStatus.SyncPending;
        host.CloudSave();
    }
}
