namespace TLW;

/// <summary>The progress of a menu's transition, and the pan and zoom that follow from it.</summary>
internal sealed class MenuFader(Menu menu)
{
    private float _startTime;

    public bool IsFading { get; private set; }
    public FadeType Direction { get; private set; }
    public float Progress { get; private set; }

    public float HiddenAmount =>
        menu.panMovement switch
        {
            PanMovement.Smooth => (1 - Progress) * (1 - Progress),
            PanMovement.CustomCurve when menu.timeCurve.Keys is [var first, .., var last] => 1
                - menu.timeCurve.At((last.Time - first.Time) * Progress),
            _ => 1 - Progress,
        };

    public float ZoomAmount => IsFading && menu.transitionType == MenuTransition.Zoom ? 1 - HiddenAmount : 1;

    /// <summary>How far from its place the menu is drawn, in GUI pixels.</summary>
    public Vector2 PanOffset =>
        menu.transitionType switch
        {
            _ when !IsFading => Vector2.Zero,
            MenuTransition.Pan or MenuTransition.FadeAndPan => PanAxis
                * HiddenAmount
                * menu.panDistance
                * MenuSpace.PlayableArea.Size,
            MenuTransition.Zoom => HiddenAmount * menu.GetRect().Size * MenuSpace.AnchorToFraction(menu.zoomAnchor),
            _ => Vector2.Zero,
        };

    private Vector2 PanAxis =>
        menu.panDirection switch
        {
            PanDirection.Up => -Vector2.UnitY,
            PanDirection.Down => Vector2.UnitY,
            PanDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };

    /// <summary>Starts a fade. Its start time is set back, so that a reversed fade goes on from where it is.</summary>
    public void Begin(FadeType direction)
    {
        IsFading = true;
        Direction = direction;
        float done = direction == FadeType.fadeIn ? Progress : 1 - Progress;
        _startTime = Time.RealNow - done * menu.fadeSpeed;
    }

    /// <summary>Brings the progress up to the present. True when the fade has reached its end.</summary>
    public bool Advance()
    {
        float done = menu.fadeSpeed > 0 ? Math.Min((Time.RealNow - _startTime) / menu.fadeSpeed, 1) : 1;
        Progress = Direction == FadeType.fadeIn ? done : 1 - done;
        return done >= 1;
    }

    public void Stop(float progress)
    {
        IsFading = false;
        Progress = progress;
    }
}

/// <summary>The transition of a framework-drawn menu.</summary>
public enum MenuTransition
{
    Fade,
    Pan,
    FadeAndPan,
    Zoom,
    None,
}

/// <summary>The side that a panning menu comes from and leaves to.</summary>
public enum PanDirection
{
    Up,
    Down,
    Left,
    Right,
}

/// <summary>The easing of a transition.</summary>
public enum PanMovement
{
    Linear,
    Smooth,
    CustomCurve,
}
