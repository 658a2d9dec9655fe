namespace Veskar;

/// <summary>F11, or Alt and Return, fill the screen with the game and give it its window back.</summary>
public class FullScreen : Component
{
    public override void OnUpdate()
    {
        Keyboard keyboard = Input.Keyboard;
        bool isAltHeld = keyboard.IsHeld(Key.LeftAlt) || keyboard.IsHeld(Key.RightAlt);
        if (keyboard.WasPressed(Key.F11) || (isAltHeld && keyboard.WasPressed(Key.Return)))
            Switch();
    }

    public void Switch() => Screen.IsFullScreen = !Screen.IsFullScreen;
}
