/*
 * Eases the scroll view each frame towards a target that TargetSelection derives, while "Vertical"
 * is held, from the selected control's place in the list collected once in OnReady.
 */
namespace Corvel;

/// <summary>Scrolls the scroll view on its object so that it follows the keyboard or controller selection.</summary>
public sealed class AutoScrollViewUILogic : Component
{
    public float scrollSpeed = 10;

    private readonly List<UiControl> _selectables = [];
    private UiScrollView _scrollRect = null!;
    private InputAction? _verticalAction;
    private Vector2 _nextScrollPosition = Vector2.UnitY;

    public override void OnWake() => _scrollRect = Find.Component<UiScrollView>(GameObject);

    public override void OnReady()
    {
        _scrollRect.Content?.GameObject.GetAll(_selectables, Scope.Children);
        _verticalAction = ControlsReader.Instance?.GetInputAction("Vertical");
        _scrollRect.Position = _nextScrollPosition;
    }

    public override void OnUpdate()
    {
        if (_selectables.Count == 0)
            return;
        if (_verticalAction is { IsHeld: true })
            TargetSelection();

        // Real time: these lists are open while the game is paused.
        float share = Math.Clamp(scrollSpeed * Time.RealDelta, 0, 1);
        // Covers a share of the remaining way: speed 10 and a 0.02 s frame give 0.2. Capped at 1,
        // a long frame lands on the target.
        _scrollRect.Position = Vector2.Lerp(_scrollRect.Position, _nextScrollPosition, share);
    }

    private void TargetSelection()
    {
        if (EventSystem.Current?.Selected?.Get<UiControl>() is not { } selected)
            return;
        int index = _selectables.IndexOf(selected);
        // The first control gives 1 and the last 0; of 5 controls, index 1 gives 0.75. The lower
        // bound of 1 keeps a single control from dividing by zero.
        if (index >= 0)
            _nextScrollPosition = new Vector2(0, 1 - index / Math.Max(_selectables.Count - 1f, 1));
    }
}
