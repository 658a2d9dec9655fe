namespace TLW;

/// <summary>The devices the game is played with.</summary>
public enum InputMethod
{
    MouseAndKeyboard,
    KeyboardOrController,
    TouchScreen,
}
