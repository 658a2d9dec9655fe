/*
 * Polls the keyboard each frame and inverts the screen's current mode, so a held key switches only
 * once, on the frame it goes down.
 */
namespace Veskar;

/// <summary>Toggles full-screen mode on F11 or Alt+Return.</summary>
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
