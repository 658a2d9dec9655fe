/*
 * Switches the active player as the in-game menu would: RunInk refuses a hidden menu, the player
 * who is already active and a disabled one, in that order, before it starts the switch and waits
 * for its sections.
 */
namespace Corvel;

/// <summary><c>$_switchPlayer(player)</c> presses a player's button.</summary>
public sealed class AutomateSwitchPlayerCommand : AutomationCommand
{
    public const string CommandName = "_switchPlayer";

    private PlayerData _player = null!;

    protected override void BindInk() => _player = NextPlayerData();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RequireMenu(MenuName.InGame, "switching to new player");
        if (_player.Id == CurrentPlayer.ID)
            throw new InkException($"Automation tried to switch to the already active player \"{_player.Name}\"");
        // Asks the story's state, so a player can be valid when bound and still be refused here.
        if (!RuntimeInk.CheckPlayerEnabled(_player.Id))
            throw new InkException($"Automation tried to switch to inactive player \"{_player.Name}\"");

        AwaitSectionsOf(() => RuntimeMenu.SwitchToPlayer(_player.Id), $"Swith player \"{_player.Name}\"");
        return defaultPauseTime;
    }
}
