namespace Corvel;

/// <summary>Follows the output whose number is the current player's ID.</summary>
public class ActionCustomCheckMultiplePlayer : ActionCheckMultiple
{
    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Check active player (Pellwick)";
    public override string Description => "Determens different paths based on who is the current player.";

    public override int GetNextOutputIndex() => KickStarter.player?.ID ?? -1;
}
