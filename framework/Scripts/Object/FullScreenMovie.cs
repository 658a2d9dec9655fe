namespace TLW;

/// <summary>Plays one video on black, over the scene and the menus, and destroys its object afterwards.</summary>
internal sealed class FullScreenMovie : Component
{
    private readonly Texture _backdrop = new(1, 1);
    private VideoPlayer _player = null!;
    private bool _canSkip;
    private long _startedIn;

    private static bool WasAnythingPressed
    {
        get
        {
            foreach (Touch touch in Input.Touchscreen.Touches)
                if (touch.Phase == TouchPhase.Began)
                    return true;
            return Input.Keyboard.WasAnyPressed || Input.Mouse.WasPressed(0) || Input.Gamepad.WasAnyButtonPressed;
        }
    }

    /// <param name="canSkip">Any key, button, click or touch ends it.</param>
    public static FullScreenMovie Play(VideoClip clip, bool canSkip)
    {
        FullScreenMovie movie = new GameObject("Full-screen movie").Add<FullScreenMovie>();
        movie._backdrop.Pixels[0] = 0xFF000000;
        movie._canSkip = canSkip;
        movie._startedIn = Time.Frame;
        movie._player = movie.GameObject.Add<VideoPlayer>();
        movie._player.Target = VideoTarget.None;
        movie._player.Clip = clip;
        movie._player.Play();
        return movie;
    }

    public override void OnLate()
    {
        // The click that started the movie must not skip it.
        bool isSkipped = _canSkip && Time.Frame != _startedIn && WasAnythingPressed;
        if (isSkipped || !_player.IsPlaying)
            GameObject.Destroy();
    }

    public override void OnGui()
    {
        Rect screen = new(0, 0, Screen.Width, Screen.Height);
        Gui.Depth = int.MinValue;
        Gui.Draw(_backdrop, screen);
        if (_player.Texture is { } picture)
            Gui.Draw(picture, screen, Fit.Inside);
    }
}
