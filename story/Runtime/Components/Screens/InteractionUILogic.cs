namespace Corvel;

/// <summary>Scales the interaction menu for the input method.</summary>
public sealed class InteractionUILogic : SingletonScreen<InteractionUILogic>
{
    public Transform container = null!;

    protected override void OnBecomeInstance() =>
        container.SetMenuScale(RuntimeGameState.InputHandlerInfo.Settings.InteractionScale);
}
