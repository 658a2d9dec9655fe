/*
 * Answers by asking the state handler at each check and keeps no result, so the branch follows the
 * state at that moment.
 */
namespace Corvel;

/// <summary>Asks whether the player has control.</summary>
public class ActionCustomCheckIsInGameplay : ActionCheck
{
    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Check is in gameplay (Pellwick)";
    public override string Description => "";

    public override bool CheckCondition() => KickStarter.stateHandler.IsInGameplay();
}
