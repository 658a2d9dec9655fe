namespace Corvel;

/// <summary>Beside a <see cref="SpineReAnimator"/>: how fast one of its animations plays.</summary>
public class SpineTimeScaleOverride : Component
{
    public string AnimationName = "";
    public float TimeScale = 1;
}
