namespace Corvel;

/// <summary>Runs the list that switches the player.</summary>
public class ActionCustomSwitchToPlayer() : ActionCustomRunActionListBase("_SwitchToPlayer")
{
    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Switch to player (Pellwick)";
    public override string Description => "Switches to a new player.";
}
