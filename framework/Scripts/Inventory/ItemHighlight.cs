/*
 * Tracks one highlighted item and draws its active picture with an opacity that changes over time.
 * Set and Start choose the item and the state; Draw then advances the pulse itself, so the
 * animation only runs while Draw is called, and a second call in one frame would double its speed.
 * A fade-out or a single flash ends by clearing the item.
 */
namespace TLW;

/// <summary>Fades or pulses one item's active picture in framework-drawn menus.</summary>
internal sealed class ItemHighlight
{
    private HighlightState _state;
    /// <summary>
    /// Opacity factor from 0 to 1, ignored while the state is None, which draws at full strength.
    /// </summary>
    private float _pulse;
    private int _direction;

    public InvInstance? Instance { get; private set; }

    /// <summary>Highlights the item at once; null ends the highlight.</summary>
    public void Set(InvInstance? instance)
    {
        Instance = instance;
        _state = HighlightState.None;
        // Starting at 1 lets a later Disable fade out from full strength.
        _pulse = instance == null ? 0 : 1;
    }

    public void Start(InvInstance? instance, HighlightType type)
    {
        // The item is replaced even when it is invalid, which stops the drawing.
        Instance = instance;
        if (!InvInstance.IsValid(instance))
            return;

        _state = type switch
        {
            HighlightType.PulseOnce => HighlightState.Flash,
            HighlightType.PulseContinually => HighlightState.Pulse,
            _ => HighlightState.Normal,
        };
        _direction = type == HighlightType.Disable ? -1 : 1;
        // Flash and Pulse begin dark, but a plain fade continues from the current opacity, so
        // reversing it midway causes no jump.
        if (_state != HighlightState.Normal)
            _pulse = 0;
        EventManager.Call_OnInventoryHighlight(instance, type);
    }

    public void Draw(Rect rect)
    {
        if (!InvInstance.IsValid(Instance) || Instance.ActiveTex is not { } active)
            return;

        // Read before Advance, which may clear Instance; the plain picture is then still drawn in
        // that last frame.
        Texture? plain = Instance.Tex;
        if (_state != HighlightState.None)
            Advance();

        if (Instance != null)
        {
            Color tint = Gui.Color;
            Gui.Color = tint with { A = tint.A * (_state == HighlightState.None ? 1 : _pulse) };
            Gui.Draw(active, rect);
            Gui.Color = tint;
        }
        bool isFullyOn = Instance != null && _state == HighlightState.None;
        if (plain != null && !isFullyOn)
            Gui.Draw(plain, rect);
    }

    private void Advance()
    {
        // From 0.9 with a rising step of 0.2, the pulse reaches 1.1 and is held at 1; a plain fade
        // then settles in None, while Flash and Pulse turn downwards. At the bottom only Pulse
        // rises again.
        _pulse += _direction * KickStarter.settingsManager.inventoryPulseSpeed * Time.Delta;
        if (_pulse > 1)
        {
            _pulse = 1;
            if (_state == HighlightState.Normal)
                _state = HighlightState.None;
            else
                _direction = -1;
        }
        else if (_pulse < 0)
        {
            _pulse = 0;
            if (_state == HighlightState.Pulse)
                _direction = 1;
            else
                Set(null);
        }
    }
}
