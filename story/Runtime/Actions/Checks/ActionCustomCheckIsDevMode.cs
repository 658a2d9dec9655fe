namespace Corvel;

/// <summary>Asks whether the game runs in dev mode.</summary>
public class ActionCustomCheckIsDevMode : ActionCheck
{
    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Check is dev mode (Pellwick)";
    public override string Description => "";

    public override bool CheckCondition() => SettingsResolver.Settings.IsDevMode;
}
