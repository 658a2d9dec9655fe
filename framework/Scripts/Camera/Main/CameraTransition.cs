namespace TLW;

/// <summary>The main camera's timed blend from the view before the last switch to the attached game camera.</summary>
internal sealed class CameraTransition
{
    private _Camera? _previousCamera;
    private _Camera? _fromCamera;
    private GameCameraData _startView;
    private bool _retainsPreviousSpeed;
    private MoveMethod _moveMethod;
    private Curve? _timeCurve;
    private float _duration;
    private float _timeLeft;

    public bool IsRunning => _timeLeft > 0;

    /// <summary>The game camera that was attached before the last switch.</summary>
    public _Camera? PreviousCamera => _previousCamera.OrNull();

    /// <summary>The game camera that a running transition leads away from.</summary>
    public _Camera? FromCamera => IsRunning ? _fromCamera.OrNull() : null;

    /// <summary>Records where the next transition starts. One that interrupts another always starts from a frozen view.</summary>
    public void RecordSwitch(_Camera? from, _Camera to, in GameCameraData view, bool retainPreviousSpeed)
    {
        _previousCamera = from;
        _fromCamera = from == to ? null : from;
        _startView = view;
        _retainsPreviousSpeed = retainPreviousSpeed && !IsRunning;
    }

    public void Start(float duration, MoveMethod moveMethod, Curve? timeCurve)
    {
        _moveMethod = moveMethod;
        _timeCurve = timeCurve;
        _duration = duration;
        _timeLeft = duration;
    }

    public void Stop()
    {
        _timeLeft = 0;
        _fromCamera = null;
    }

    /// <summary>Advances by a frame and returns the blended view; null in the frame in which the time runs out.</summary>
    public GameCameraData? Update(_Camera to)
    {
        _timeLeft -= Time.Delta;
        if (!IsRunning)
        {
            Stop();
            return null;
        }
        if (_retainsPreviousSpeed && PreviousCamera is { } previous)
            _startView = new GameCameraData(previous);
        return Blend(_startView, new GameCameraData(to), 1 - _timeLeft / _duration, _moveMethod, _timeCurve);
    }

    public static GameCameraData Blend(
        in GameCameraData from,
        in GameCameraData to,
        float progress,
        MoveMethod moveMethod,
        Curve? timeCurve
    ) => from.CreateMix(to, TaleGame.Interpolate(progress, moveMethod, timeCurve), moveMethod == MoveMethod.Curved);
}
