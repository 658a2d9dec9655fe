namespace TLW;

/// <summary>The object that a third-person camera looks at instead of its target, and how far the view has blended to it.</summary>
internal sealed class LookAtBlend
{
    private Transform? _subject;
    private bool _isLeaving;
    private float _duration;
    private float _timeLeft;

    /// <summary>Stays set while the view blends back.</summary>
    public Transform? Subject => _subject.OrNull();

    /// <summary>From 0 (on the target) to 1 (on the subject).</summary>
    public float Influence { get; private set; }

    public void Set(Transform subject, float seconds)
    {
        if (subject == _subject && !_isLeaving)
            return;
        _subject = subject;
        Begin(seconds, isLeaving: false);
    }

    public void Clear(float seconds)
    {
        Begin(seconds, isLeaving: true);
        if (seconds <= 0)
            _subject = null;
    }

    public void Update(Curve curve)
    {
        _timeLeft -= Time.Delta;
        if (_timeLeft <= 0 && _isLeaving)
            _subject = null;

        if (Subject is null)
            Influence = 0;
        else if (_timeLeft <= 0)
            Influence = 1;
        else
            Influence = curve.At(_isLeaving ? _timeLeft / _duration : 1 - _timeLeft / _duration);
    }

    private void Begin(float seconds, bool isLeaving)
    {
        Influence = 0;
        _isLeaving = isLeaving;
        _duration = seconds;
        _timeLeft = seconds;
    }
}
