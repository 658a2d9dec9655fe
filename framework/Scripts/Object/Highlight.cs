/*
 * Drives a brightness factor over time and applies it to an object's renderers. Calls such as
 * HighlightOn, Flash and Pulse set a state, a fade direction and a timer through Begin; _Update
 * then advances the fade by the frame's time, reads highlightCurve at the fraction reached and
 * changes the state when the fade ends. The instant variants set the brightness at once.
 * SetBrightness hands each change to the brighteners, which OnWake must have gathered first.
 */
namespace TLW;

public enum HighlightState
{
    None,
    Normal,
    Flash,
    Pulse,
    On,
}

/// <summary>What an action asks a highlight to do.</summary>
public enum HighlightType
{
    Enable,
    Disable,
    PulseOnce,
    PulseContinually,
}

/// <summary>Brightens an object to show that its hotspot is selected, flashing or pulsing.</summary>
public class Highlight : RegisteredComponent
{
    public bool highlightWhenSelected = true;
    public bool brightenMaterials = true;
    /// <summary>
    /// Read in OnWake, so a later change has no effect on the renderers already gathered.
    /// </summary>
    public bool affectChildren = true;
    public float fadeTime = 0.3f;
    public float flashHoldTime;

    /// <summary>The brightness factor over the fade. The first key is the brightness at rest.</summary>
    public Curve highlightCurve = new() { Keys = { new(0, 1, 1, 1), new(1, 2, 1, 1) } };
    public bool callEvents;
    public CallList onHighlightOn = new();
    public CallList onHighlightOff = new();

    private List<Brightener> _brighteners = [];
    private HighlightState _state;
    private Fade _fade = Fade.In;
    /// <summary>
    /// Seconds spent in the current fade or hold; Begin resets it, to 0 unless told otherwise.
    /// </summary>
    private float _timer;
    private float _brightness = 1;

    private enum Fade
    {
        In,
        Hold,
        Out,
    }

    public float MinHighlight => highlightCurve.Keys.Count > 0 ? highlightCurve.Keys[0].Value : 1;

    public static string ColorProperty =>
        KickStarter.Optional.settingsManager?.highlightMaterialPropertyOverride is { Length: > 0 } property ? property : "_Color";

    public override void OnWake()
    {
        List<Renderer> renderers = [];
        GameObject.GetAll(renderers, affectChildren ? Scope.Children : Scope.Self);
        _brighteners = renderers.ConvertAll(static renderer => new Brightener(renderer));
    }

    public void _Update()
    {
        // On has no branch of its own: its fade stays In with a full timer, so FadeIn keeps the
        // brightness at the curve's end.
        if (_state == HighlightState.None)
            SetBrightness(MinHighlight);
        else if (_fade == Fade.In)
            FadeIn();
        else if (_fade == Fade.Hold)
            Hold();
        else
            FadeOut();
    }

    public void HighlightOn()
    {
        if (_state == HighlightState.On || (_state == HighlightState.Normal && _fade == Fade.In))
            return;
        Begin(HighlightState.Normal, Fade.In, MirrorTimer(Fade.Out));
        Raise(onHighlightOn);
    }

    public void HighlightOff()
    {
        if (Maths.Same(_brightness, 1))
        {
            HighlightOffInstant();
            return;
        }
        // A fade-out already running keeps its timer, so repeated calls do not start it over.
        Begin(HighlightState.Normal, Fade.Out, _fade == Fade.Out ? _timer : MirrorTimer(Fade.In));
        Raise(onHighlightOff);
    }

    public void HighlightOnInstant()
    {
        // The full timer makes a later HighlightOff mirror to 0 and fade out over the whole
        // fadeTime.
        Begin(HighlightState.On, Fade.In, fadeTime);
        SetBrightness(highlightCurve.At(1));
        Raise(onHighlightOn);
    }

    public void HighlightOffInstant()
    {
        Begin(HighlightState.None, Fade.Out, fadeTime);
        SetBrightness(MinHighlight);
        Raise(onHighlightOff);
    }

    /// <summary>Fades in, holds and fades out once. Ignored while the highlight is on or fading in.</summary>
    public void Flash()
    {
        // The state is tested first because _fade starts as In, which would otherwise block the
        // first flash of an object at rest.
        if (_state != HighlightState.None && (_state == HighlightState.Flash || _fade != Fade.Out))
            return;
        Begin(HighlightState.Flash, Fade.In);
        Raise(onHighlightOn);
    }

    /// <summary>Fades in and out until another call changes the state.</summary>
    public void Pulse() => Begin(HighlightState.Pulse, Fade.In);

    public void CancelFlash()
    {
        if (_state != HighlightState.Flash || _fade == Fade.Out)
            return;
        Begin(HighlightState.Flash, Fade.Out);
        Raise(onHighlightOff);
    }

    public float GetHighlightIntensity() => _brightness - 1;

    public float GetHighlightAlpha() => _brightness - 1;

    /// <summary>The alpha of an icon that only shows during a flash, given the alpha it has now.</summary>
    public float GetFlashAlpha(float currentAlpha) =>
        _state == HighlightState.Flash ? _brightness - 1 : Maths.Lerp(currentAlpha, 0, Time.Delta * 5);

    /// <summary>
    /// Both fades, without flashHoldTime: 0.6 for a fadeTime of 0.3.
    /// </summary>
    public float GetFlashTime() => 2 * fadeTime;

    public float GetFadeTime() => fadeTime;

    /// <summary>Sets the intensity at rest; 0 leaves the object as it is.</summary>
    public void SetMinHighlight(float intensity)
    {
        // Moves the start of every fade-in along with the rest level: an intensity of 0.2 gives a
        // first key of 1.2, and a negative one gives 1.
        if (highlightCurve.Keys.Count > 0)
            highlightCurve.Keys[0] = highlightCurve.Keys[0] with { Value = MathF.Max(intensity, 0) + 1 };
    }

    private void Begin(HighlightState state, Fade fade, float timer = 0)
    {
        _state = state;
        _fade = fade;
        _timer = timer;
    }

    /// <summary>Reversing a fade continues from the brightness that it has reached.</summary>
    private float MirrorTimer(Fade reversed) => _fade == reversed && _timer > 0 ? fadeTime - _timer : 0;

    /// <summary>Returns the completed fraction of the fade.</summary>
    private float AdvanceFade()
    {
        // The cap keeps a mirrored timer from going below 0.
        _timer = MathF.Min(_timer + Time.Delta, fadeTime);
        // A fadeTime of 0 completes at once instead of dividing by zero.
        return fadeTime > 0 ? _timer / fadeTime : 1;
    }

    private void FadeIn()
    {
        float progress = AdvanceFade();
        SetBrightness(highlightCurve.At(progress));
        if (progress < 1)
            return;

        if (_state == HighlightState.Pulse)
            Begin(HighlightState.Pulse, Fade.Out);
        else if (_state == HighlightState.Flash)
            Begin(HighlightState.Flash, Fade.Hold);
        else
            _state = HighlightState.On;
    }

    private void Hold()
    {
        _timer += Time.Delta;
        // Ends the hold through CancelFlash, which also raises onHighlightOff as the fade-out
        // begins.
        if (_timer >= flashHoldTime)
            CancelFlash();
    }

    private void FadeOut()
    {
        float progress = AdvanceFade();
        // The curve is read backwards; the last step gives exactly 1, and MinHighlight follows
        // from the None branch of the next _Update.
        SetBrightness(progress < 1 ? highlightCurve.At(1 - progress) : 1);
        if (progress < 1)
            return;

        if (_state == HighlightState.Pulse)
            Pulse();
        else
            _state = HighlightState.None;
    }

    private void SetBrightness(float brightness)
    {
        // Spares the materials while nothing changes; at a rest level of 1 they stay untouched
        // until the first highlight.
        if (Maths.Same(brightness, _brightness))
            return;
        // Recorded even when materials are not brightened, because the intensity and alpha getters
        // read it.
        _brightness = brightness;
        if (!brightenMaterials)
            return;
        foreach (Brightener brightener in _brighteners)
            brightener.Apply(brightness, ColorProperty);
    }

    private void Raise(CallList calls)
    {
        if (callEvents)
            calls.Run();
    }
}
