namespace Corvel;

/// <summary>Beside a <see cref="SpineReAnimator"/>: the cross-fade time into one of its animations, in seconds.</summary>
public class SpineMixOverride : Component
{
    public string animationName = "";
    public float mixDuration;
}
