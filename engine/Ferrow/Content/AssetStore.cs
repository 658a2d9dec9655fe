namespace Ferrow;

/// <summary>The assets of a run, and the loads under way.</summary>
internal sealed class AssetStore
{
    /// <summary>Ends the loads that have finished since the last frame.</summary>
    public void Update() { }
}
