namespace Corvel;

/// <summary>Runs the list that toggles the narration.</summary>
public class ActionCustomToggleNarration() : ActionCustomRunActionListBase("_ToggleNarration")
{
    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Toggle narration (Pellwick)";
    public override string Description => "";
}
