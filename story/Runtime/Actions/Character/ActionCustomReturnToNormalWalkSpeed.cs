namespace Corvel;

/// <summary>Gives the scene's characters their configured walk and run speeds back.</summary>
public class ActionCustomReturnToNormalWalkSpeed : Action
{
    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Return to normal walk speed (Pellwick)";
    public override string Description => "Returns the player back to the normal walk and run speed";

    public override float Run()
    {
        RuntimeSceneLogic.UpdateCharacters();
        return 0;
    }
}
