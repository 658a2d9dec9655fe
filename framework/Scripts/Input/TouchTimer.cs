namespace TLW;

/// <summary>Tells a tap from a drag on a touch screen whose cursor is dragged: a tap is a short touch.</summary>
internal sealed class TouchTimer
{
    private const float TouchThreshold = 0.2f;

    private float _touchTime;
    private bool _isUsed;

    /// <summary>True for the one frame after a short touch was released.</summary>
    public bool WasTapped { get; private set; }

    /// <summary>The current touch is still short enough to become a tap.</summary>
    public bool IsShortTouch => _touchTime is > 0 and < TouchThreshold;

    public bool IsLongTouch => _touchTime > TouchThreshold;

    public void Update(int touchCount)
    {
        WasTapped = touchCount == 0 && IsShortTouch && !_isUsed;
        if (touchCount == 0)
        {
            _touchTime = 0;
            _isUsed = false;
        }
        else if (KickStarter.settingsManager.CanDragCursor())
            _touchTime += Time.RealDelta;
    }

    /// <summary>The current touch has already clicked, so its release must not click again.</summary>
    public void MarkUsed() => _isUsed = true;
}
