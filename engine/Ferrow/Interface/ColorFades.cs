/*
 * Keeps at most one running fade per control: Begin replaces the control's entry, and each Advance
 * writes the interpolated tint to the graphic and drops the entry once its time is up.
 */
namespace Ferrow;

/// <summary>Runs the colour transitions between the states of controls, in real time.</summary>
internal sealed class ColorFades
{
    private readonly List<Fade> _fades = [];

    /// <summary>Fades a control's graphic from its current tint to a colour; instantly for 0 seconds.</summary>
    public void Begin(UiControl owner, UiGraphic? graphic, Color to, float seconds)
    {
        // Comes before the other checks, so that an older fade can't overwrite a tint set at once
        // below.
        _fades.RemoveAll(fade => fade.Owner == owner);
        if (graphic is null)
            return;
        if (seconds > 0 && graphic.Tint != to)
            _fades.Add(new Fade(owner, graphic, graphic.Tint, to, seconds, 0));
        else
            graphic.Tint = to;
    }

    public void Advance(float seconds)
    {
        // Runs backwards, so that RemoveAt shifts only entries already advanced.
        for (int i = _fades.Count - 1; i >= 0; i--)
        {
            Fade fade = _fades[i] with { Passed = _fades[i].Passed + seconds };
            // Capped against overshoot: 0.12 of 0.1 seconds gives 1.2, which becomes 1 and ends
            // the fade.
            float share = MathF.Min(fade.Passed / fade.Seconds, 1);
            fade.Graphic.Tint = new Color(
                Maths.Lerp(fade.From.R, fade.To.R, share),
                Maths.Lerp(fade.From.G, fade.To.G, share),
                Maths.Lerp(fade.From.B, fade.To.B, share),
                Maths.Lerp(fade.From.A, fade.To.A, share)
            );
            if (share < 1)
                _fades[i] = fade;
            else
                _fades.RemoveAt(i);
        }
    }

    private readonly record struct Fade(UiControl Owner, UiGraphic Graphic, Color From, Color To, float Seconds, float Passed);
}
