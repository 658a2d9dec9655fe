namespace TLW;

/// <summary>The numbers of the three layers that switch hotspots, cached so that a frame looks nothing up by name.</summary>
internal static class HotspotLayers
{
    private static CachedLayer _active;
    private static CachedLayer _distant;
    private static CachedLayer _deactivated;

    static HotspotLayers() => GameRun.RegisterReset(() => _active = _distant = _deactivated = default);

    /// <summary>The only layer that detection sees.</summary>
    public static int Active => _active.Find(KickStarter.settingsManager.hotspotLayer);

    /// <summary>On, but out of the player's reach or of no use for the selected verb or item.</summary>
    public static int Distant => _distant.Find(KickStarter.settingsManager.distantHotspotLayer);

    public static int Deactivated => _deactivated.Find(KickStarter.settingsManager.deactivatedLayer);

    private struct CachedLayer
    {
        private string? _name;
        private int _number;

        public int Find(string name)
        {
            if (!ReferenceEquals(name, _name))
            {
                _name = name;
                _number = Layers.Find(name);
            }
            return _number;
        }
    }
}
