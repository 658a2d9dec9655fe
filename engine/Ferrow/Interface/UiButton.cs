namespace Ferrow;

/// <summary>Does something when it is clicked with the left button, or submitted while selected.</summary>
public class UiButton : UiControl
{
    /// <summary>What content has it do, before <see cref="Clicked"/>.</summary>
    public CallList Calls { get; set; } = new();

    public event Action? Clicked;

    internal override void EngineClick()
    {
        Calls.Run();
        Clicked.Raise(this);
    }
}
