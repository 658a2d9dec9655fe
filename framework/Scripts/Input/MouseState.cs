namespace TLW;

/// <summary>What the pointer's button does in this frame.</summary>
public enum MouseState
{
    Normal,
    SingleClick,
    RightClick,
    DoubleClick,
    HeldDown,
    LetGo,
}
