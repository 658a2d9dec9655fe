namespace Corvel;

/// <summary>The story's lists that the code knows by name.</summary>
public enum KnownInkList
{
    _scene,
    _player,
    _item,
    _objective,
    _titleScreenReason,
    _itemTransferEnabledPlayers,
}
