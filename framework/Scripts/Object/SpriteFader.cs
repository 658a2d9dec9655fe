using System.Collections;

namespace TLW;

/// <summary>Fades its object's sprite in and out. Alphas from 0 to 1 are mapped to the range from minAlpha to maxAlpha.</summary>
public class SpriteFader : Component
{
    public bool affectChildren;
    public float minAlpha;
    public float maxAlpha = 1;

    private readonly List<SpriteRenderer> _sprites = [];
    private Routine? _fade;

    /// <summary>Also true before the first fade.</summary>
    public bool IsFading { get; private set; } = true;
    public float FadeStartTime { get; private set; }
    public float FadeTime { get; private set; }
    public FadeType FadeType { get; private set; }

    /// <summary>The object's own sprite comes first. Gathered on first use, because other components may call before this one wakes.</summary>
    private List<SpriteRenderer> Sprites
    {
        get
        {
            if (_sprites.Count == 0)
                GameObject.GetAll(_sprites, affectChildren ? Scope.Children : Scope.Self);
            return _sprites;
        }
    }

    public override void OnWake() => SetAlpha(GetAlpha());

    public float GetAlpha()
    {
        if (Sprites is not [var sprite, ..] || Maths.Same(maxAlpha, minAlpha))
            return 1;
        return Math.Clamp((sprite.Color.A - minAlpha) / (maxAlpha - minAlpha), 0, 1);
    }

    public void SetAlpha(float alpha)
    {
        foreach (SpriteRenderer sprite in Sprites)
            sprite.Color = sprite.Color with { A = TaleGame.Lerp(minAlpha, maxAlpha, alpha) };
    }

    /// <param name="fadeTime">The duration of a whole fade; one that starts part of the way takes less.</param>
    /// <param name="startAlpha">Below 0: the current alpha.</param>
    public void Fade(FadeType fadeType, float fadeTime, float startAlpha = -1)
    {
        _fade?.Stop();
        if (startAlpha < 0 && Sprites is [{ Enabled: false }, ..])
        {
            EnableSprites();
            if (fadeType == FadeType.fadeIn)
                startAlpha = 0;
        }
        if (startAlpha >= 0)
            SetAlpha(startAlpha);
        else
            startAlpha = GetAlpha();

        float progress = fadeType == FadeType.fadeIn ? startAlpha : 1 - startAlpha;
        FadeStartTime = Time.Now - progress * fadeTime;
        FadeTime = fadeTime;
        FadeType = fadeType;
        if (fadeTime > 0 && GameObject.IsActiveInScene)
            _fade = StartRoutine(FadeOverTime());
        else
            EndFade();
    }

    /// <summary>Jumps to the end of the fade.</summary>
    public void EndFade()
    {
        _fade?.Stop();
        IsFading = false;
        SetAlpha(FadeType == FadeType.fadeIn ? 1 : 0);
    }

    private IEnumerator FadeOverTime()
    {
        EnableSprites();
        IsFading = true;
        while (TaleGame.Interpolate(FadeStartTime, FadeTime, MoveMethod.Linear) is < 1 and float progress)
        {
            SetAlpha(FadeType == FadeType.fadeIn ? progress : 1 - progress);
            yield return null;
        }
        EndFade();
    }

    private void EnableSprites()
    {
        foreach (SpriteRenderer sprite in Sprites)
            sprite.Enabled = true;
    }
}
