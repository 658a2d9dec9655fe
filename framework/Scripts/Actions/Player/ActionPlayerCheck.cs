/*
 * Compares the active player's ID with playerID, which AssignValues can first replace with a
 * parameter's value.
 */
namespace TLW;

/// <summary>Checks which playable character is active.</summary>
public class ActionPlayerCheck : ActionCheck
{
    public int playerID;
    public int playerIDParameterID = -1;

    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Check";
    public override string Description => "Checks which playable character is active.";

    public static ActionPlayerCheck CreateNew(int playerIDToCheck) => new() { playerID = playerIDToCheck };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        playerID = AssignInteger(parameters, playerIDParameterID, playerID);

    /// <summary>
    /// With no active player the left side is null, which equals no number, so the check fails even
    /// for playerID 0.
    /// </summary>
    public override bool CheckCondition() => KickStarter.player?.ID == playerID;
}
