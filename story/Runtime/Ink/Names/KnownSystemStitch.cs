namespace Corvel;

/// <summary>The stitches of the knot <c>System</c> that the code runs.</summary>
public enum KnownSystemStitch
{
    _onNewGameStarted,
    _onLoadGameClicked,
    _onSwitchPlayer,
    _onSeedRandom,
    _onHintMenuShow,
    _onItemGive,
    _onPlayersTalk,
    _onUnhandledItemGive,
    _onItemTransfer,
    _onUnhandledItemTransfer,
    _onDisabledItemTransfer,
    _onAutomaticSituationEnd,
}
