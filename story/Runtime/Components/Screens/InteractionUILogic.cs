namespace Corvel;

/// <summary>Scales the interaction menu for the input method.</summary>
public sealed class InteractionUILogic : Component
{
    public Transform container = null!;

    public static InteractionUILogic? Instance
    {
        get => field.OrNull();
        private set;
    }

    public override void OnWake()
    {
        if (Instance is not null)
            return;
        Instance = this;
        container.SetMenuScale(RuntimeGameState.InputHandlerInfo.Settings.InteractionScale);
    }
}
