namespace Corvel;

/// <summary><c>$playerButton(player, attention)</c> plays the attention animation of the button that switches to a player.</summary>
public sealed class PlayerButtonCommand : InkCommand
{
    private PlayerData _playerData = null!;

    protected override void BindInk()
    {
        _playerData = NextPlayerData();
        NextBoolString("attention");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeMenu.PlayerButtonAttention(_playerData.Id);
        return defaultPauseTime;
    }
}
