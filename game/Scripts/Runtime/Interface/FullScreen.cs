namespace Veskar;

/// <summary>Toggles full-screen mode on F11, and restores the last choice at start-up.</summary>
public sealed class FullScreen : Component
{
    private const string PreferenceKey = "FullScreen";

    public static void Set(bool isOn)
    {
        Screen.IsFullScreen = isOn;
        Preferences.Set(PreferenceKey, isOn ? 1 : 0);
    }

    public override void OnWake() => Screen.IsFullScreen = Preferences.GetInt(PreferenceKey) == 1;

    public override void OnUpdate()
    {
        if (Input.Keyboard.WasPressed(Key.F11))
            Set(!Screen.IsFullScreen);
    }
}
