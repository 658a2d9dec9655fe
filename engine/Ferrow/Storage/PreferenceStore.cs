namespace Ferrow;

/// <summary>The preferences in memory and on disk.</summary>
internal sealed class PreferenceStore
{
    /// <summary>Writes changes, at most twice a second.</summary>
    public void Save() { }

    public void SaveNow() { }
}
