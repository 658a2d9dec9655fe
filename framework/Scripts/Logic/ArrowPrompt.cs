namespace TLW;

/// <summary>Arrows on the screen that run an action list each. Not built yet.</summary>
public class ArrowPrompt : RegisteredComponent
{
    public void DrawArrows() { }
}
