namespace TLW;

/// <summary>
/// The worker that encodes and writes a save. The framework's services and its log hook belong to the main thread, so code
/// that can run on either thread reads the settings and logs through this class.
/// </summary>
internal static class SaveThread
{
    [ThreadStatic]
    private static SettingsManager? _workerSettings;

    public static bool IsCurrent => _workerSettings != null;

    public static SettingsManager Settings => _workerSettings ?? KickStarter.settingsManager;

    /// <summary>The work starts once <paramref name="previous"/> has ended, so an older save never replaces a newer one.</summary>
    public static Thread Start(System.Action work, Thread? previous)
    {
        SettingsManager settings = KickStarter.settingsManager;
        Thread thread = new(() =>
        {
            previous?.Join();
            _workerSettings = settings;
            work();
        })
        {
            Name = "Save",
        };
        thread.Start();
        return thread;
    }

    public static void Log(string message) => OnMainThread(() => TLWDebug.Log(message));

    public static void LogWarning(string message) => OnMainThread(() => TLWDebug.LogWarning(message));

    private static void OnMainThread(System.Action action)
    {
        if (IsCurrent)
            App.Post(action);
        else
            action();
    }
}
