namespace Corvel;

/// <summary>One button of the in-game bar that switches to another player. The current player's is larger and lit.</summary>
public sealed class SwitchPlayerButtonInfo
{
    private static readonly Vector2 _highlightedPlayerButtonSize = new(100, 100);
    private static readonly Vector2 _normalPlayerButtonSize = new(80, 80);

    static SwitchPlayerButtonInfo() => GameRun.RegisterReset(() => Ready = null);

    /// <summary>Raised once for each button, when its logic component has been found.</summary>
    public static event Action<SwitchPlayerButtonInfo>? Ready;

    public required int PlayerId { get; init; }
    public required MenuButton MenuButton { get; init; }

    /// <summary>Null until the bar's canvas exists and a highlight has been asked for.</summary>
    public SwitchPlayerButtonLogic? LogicComponent { get; private set; }
    public bool IsPlayerEnabled { get; set; }

    public void UpdateHighlight(int newPlayerId)
    {
        if (FindLogicComponent() is not { } logic)
            return;
        bool isHighlighted =
            Maths.Same(logic.buttonRect.Size, _highlightedPlayerButtonSize)
            && Maths.Same(logic.imageRect.Size, _highlightedPlayerButtonSize);
        bool shouldBeHighlighted = newPlayerId == PlayerId;
        if (isHighlighted == shouldBeHighlighted)
            return;

        Vector2 size = shouldBeHighlighted ? _highlightedPlayerButtonSize : _normalPlayerButtonSize;
        logic.buttonRect.Size = size;
        logic.imageRect.Size = size;
        UpdateColors(shouldBeHighlighted);
    }

    public void UpdateColors(bool isHighlighted)
    {
        if (LogicComponent?.button is not { } button)
            return;
        ControlColors colors = button.Colors;
        button.Colors = isHighlighted
            ? colors with
            {
                Normal = colors.Highlighted,
                Disabled = colors.Highlighted,
            }
            : SwitchPlayerButtonLogic.defaultButtonColors;
    }

    private SwitchPlayerButtonLogic? FindLogicComponent()
    {
        if (LogicComponent.Alive())
            return LogicComponent;
        LogicComponent = ConstantID.GetComponent<SwitchPlayerButtonLogic>(MenuButton.linkedUiID);
        if (LogicComponent is not null)
            Ready?.Invoke(this);
        return LogicComponent;
    }
}
