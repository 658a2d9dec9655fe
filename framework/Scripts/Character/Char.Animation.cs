namespace TLW;

/// <summary>How he is animated: what he is doing becomes what is seen of him.</summary>
public partial class Char
{
    public AnimationEngine animationEngine = AnimationEngine.SpritesFerrow;
    public string customAnimationClass = ""; // for the custom engine
    public Transform? spriteChild;

    protected AnimEngine? animEngine;
    protected SpriteRenderer? _spriteRenderer;
    protected Animator? _animator;
    protected bool animatorIsOnRoot;
    protected float sortingMapScale = 1;

    public bool AnimationControlledByAnimationShot => false;

    public string GetName(int languageNumber = 0) => Name;
    public string GetSpriteDirectionSuffix(bool ignoreFrameFlipping) => "D";
    public void SetSorting(int order) => throw new NotImplementedException();
    public void SetSorting(string layer) => throw new NotImplementedException();
    public void ReleaseSorting() => throw new NotImplementedException();

    public AnimEngine? GetAnimEngine()
    {
        if (animEngine == null) ResetAnimationEngine();
        return animEngine;
    }

    public void ResetAnimationEngine()
    {
        string name = animationEngine == AnimationEngine.Custom
            ? customAnimationClass.Length > 0 ? customAnimationClass : nameof(AnimEngine)
            : $"{nameof(AnimEngine)}_{animationEngine}";
        animEngine = Types.Create(name) as AnimEngine;
        animEngine?.Declare(this);
    }

    /// <summary>When he wakes, before his body is there: finds what animates him.</summary>
    private void PrepareAnimation() => ResetAnimationEngine();

    /// <summary>When the rest of him has woken: shows him standing.</summary>
    private void StartAnimation() => animEngine?.PlayIdle();

    private void AnimUpdate()
    {
        if (IsMovingHead() || animEngine is { updateHeadAlways: true }) AnimateHeadTurn();
    }

    private void PrepareSpriteChild(bool isTopDown, bool isFerrow2D) { }
    private void UpdateSpriteChild(bool isTopDown, bool isFerrow2D) { }
    private void UpdateScale() { }

    private void OnStartSpeech(Speech speech) { }
    private void OnStopSpeech(Speech speech) { }
    private void OnChangeLanguage(int language) { }
}
