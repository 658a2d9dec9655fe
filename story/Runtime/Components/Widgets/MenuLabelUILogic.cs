namespace Corvel;

/// <summary>Sizes a menu label for the input method.</summary>
public sealed class MenuLabelUILogic : Component
{
    public UiText label = null!;

    public override void OnWake() =>
        label.SetFontSize(label.Style.Size * RuntimeGameState.InputHandlerInfo.Settings.MenuLabelFontModifier);
}
