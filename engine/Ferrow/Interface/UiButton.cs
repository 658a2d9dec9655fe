namespace Ferrow;

/// <summary>A button, activated by a left click or by submit while it is selected.</summary>
public class UiButton : UiControl
{
    private bool _isClicking;

    /// <summary>Calls defined in content, made before <see cref="Clicked"/>.</summary>
    public CallList Calls { get; set; } = new();

    /// <summary>Raised by a left click or a submit.</summary>
    public event Action? Clicked;

    internal override void EngineClick()
    {
        if (_isClicking)
        {
            Log.Error($"The button \"{Name}\" clicks itself: remove that call from its calls or listeners.", this);
            return;
        }
        _isClicking = true;
        Calls.Run();
        Clicked.Raise(this);
        _isClicking = false;
    }
}
