namespace Corvel;

/// <summary>The top-level stitches that the code knows by name.</summary>
public enum KnownGlobalStitch
{
    _onGameLoaded,
    _onSituationEnd,
    _onPreHotspotIcon,
    _onPreExamine,
    _onPreItemCombine,
    _onPreItemOnHotspot,
    _onUnhandledItemCombine,
    _onUnhandledItemHotspot,
    _onGlobalLeavingScene,
    _onGlobalPlayersTalk,
    _onGlobalItemGive,
    _onGlobalUnhandledItemGive,
    _onGlobalItemTransfer,
    _onGlobalUnhandledItemTransfer,
}
