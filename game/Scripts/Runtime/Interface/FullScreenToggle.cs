namespace Veskar;

/// <summary>The full-screen row of the options.</summary>
public sealed class FullScreenToggle : Component
{
    public UiToggle toggle = null!;

    public override void OnWake() => toggle.Changed += FullScreen.Set;

    // The keys work while the options are open, too.
    public override void OnUpdate()
    {
        if (toggle.Value != Screen.IsFullScreen)
            toggle.SetQuietly(Screen.IsFullScreen);
    }
}
