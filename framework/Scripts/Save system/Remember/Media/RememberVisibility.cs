/*
 * Saves and restores an object's visibility through whichever component controls it: a
 * LimitVisibility first, then the renderer, then a canvas. Colour follows a similar choice, as a
 * SpriteFader takes the place of the plain sprite colour even when saveColour is on. The start
 * state is applied when the scene is initialised, and loaded data replaces it. IsVisible and
 * SetVisible must agree on which component counts, or a save would not restore what it read.
 */
namespace TLW;

/// <summary>Saves whether an object is visible, its running fade and its tint, and optionally its colour.</summary>
public class RememberVisibility : Remember
{
    /// <summary>
    /// Applies whether or not there is saved data; LoadData overrides it afterwards.
    /// </summary>
    public TLW_OnOff startState;
    public bool affectChildren;
    public bool saveColour;

    private Renderer? Renderer => GameObject.Get<Renderer>();

    private LimitVisibility? Limiter => GameObject.Get<LimitVisibility>();

    public override string SaveData()
    {
        VisibilityData data = new() { isOn = IsVisible() };
        SpriteRenderer? sprite = GameObject.Get<SpriteRenderer>();
        if (GameObject.Get<SpriteFader>() is { } fader)
        {
            SaveFade(fader, data);
        }
        else if (saveColour && sprite != null)
        {
            data.colourR = sprite.Color.R;
            data.colourG = sprite.Color.G;
            data.colourB = sprite.Color.B;
            data.colourA = sprite.Color.A;
        }

        GameObject.Get<FollowTintMap>()?.SaveData(data);
        return Write(data);
    }

    public override void LoadData(string stringData)
    {
        if (Read<VisibilityData>(stringData) is not { } data)
            return;

        // Makes the same choice as SaveData, because a record written with a fader holds the fade
        // fields and not the colour.
        if (GameObject.Get<SpriteFader>() is { } fader)
            LoadFade(fader, data);
        else if (saveColour)
            GameObject.Get<SpriteRenderer>()?.Color = new Color(data.colourR, data.colourG, data.colourB, data.colourA);

        GameObject.Get<FollowTintMap>()?.LoadData(data);
        SetVisible(data.isOn);

        // The camera was restored earlier, perhaps while the start state still locked the limiter off.
        Limiter?.Refresh();
        // The canvas is the last resort in IsVisible too. SetVisible does not touch it, so it is
        // switched here.
        if (Limiter == null && Renderer == null)
            GameObject.Get<Canvas>()?.Enabled = data.isOn;
    }

    protected override void OnInitialiseScene() => SetVisible(startState == TLW_OnOff.On);

    /// <summary>
    /// Type, length and start time matter only for a running fade; otherwise the alpha is enough to
    /// restore the look.
    /// </summary>
    private static void SaveFade(SpriteFader fader, VisibilityData data)
    {
        data.isFading = fader.IsFading;
        data.fadeAlpha = fader.GetAlpha();
        if (!fader.IsFading)
            return;

        data.isFadingIn = fader.FadeType == FadeType.fadeIn;
        data.fadeTime = fader.FadeTime;
        data.fadeStartTime = fader.FadeStartTime;
    }

    private static void LoadFade(SpriteFader fader, VisibilityData data)
    {
        // A fader also counts as fading before its first fade. Finishing that one would make the sprite opaque.
        if (data.isFading && data.fadeTime > 0)
        {
            // The saved alpha is handed over with the type and length, so a fade caught at 0.4
            // goes on from there and not from its beginning.
            fader.Fade(data.isFadingIn ? FadeType.fadeIn : FadeType.fadeOut, data.fadeTime, data.fadeAlpha);
            return;
        }
        // The fade is ended first and the alpha set last, so that the saved value is the one that
        // remains.
        fader.EndFade();
        fader.SetAlpha(data.fadeAlpha);
    }

    private bool IsVisible()
    {
        // With a limiter, its lock gives the answer, whatever the renderer's own enabled state is.
        if (Limiter is { } limiter)
            return !limiter.IsLockedOff;

        // The cast gives both sides of the ?? operator a common type.
        Component? shown = (Component?)Renderer ?? GameObject.Get<Canvas>();
        // The one child renderer found here stands for them all, as SetVisible gives them the same
        // state. With nothing to show, the object counts as invisible.
        if (shown == null && affectChildren)
            shown = GameObject.Get<Renderer>(Scope.Children);
        return shown?.Enabled == true;
    }

    private void SetVisible(bool isVisible)
    {
        if (affectChildren)
        {
            List<Renderer> renderers = [];
            GameObject.GetAll(renderers, Scope.Children);
            foreach (Renderer renderer in renderers)
                renderer.Enabled = isVisible;
        }

        // A limiter gets only the lock; LoadData then calls its Refresh.
        if (Limiter is { } limiter)
            limiter.IsLockedOff = !isVisible;
        else
            Renderer?.Enabled = isVisible;
    }
}
