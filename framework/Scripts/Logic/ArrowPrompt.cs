namespace TLW;

/// <summary>Arrows on the screen that run an action list each.</summary>
public class ArrowPrompt : Component
{
    public void DrawArrows() => throw new NotImplementedException();
}
