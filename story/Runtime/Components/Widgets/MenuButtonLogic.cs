namespace Corvel;

/// <summary>Sizes a menu button for the input method, and dims its text while it is disabled.</summary>
public sealed class MenuButtonLogic : Component
{
    private const float DisabledAlpha = 0.3f;

    public UiButton button = null!;
    public UiText text = null!;

    public override void OnWake()
    {
        float height = RuntimeGameState.InputHandlerInfo.Settings.MenuButtonHeight;
        var rect = (RectTransform)Transform;
        rect.Size = rect.Size with { Y = height };
        if (GameObject.Get<UiLayoutSize>() is { } layoutSize)
            layoutSize.Min = layoutSize.Min with { Y = height };

        // A finger does not hover, so the last button touched would stay highlighted.
        if (ScreenUtils.UsesTouch)
            button.Colors = button.Colors with { Highlighted = button.Colors.Normal };
    }

    public override void OnUpdate() => text.SetAlpha(button.IsInteractable ? 1 : DisabledAlpha);
}
