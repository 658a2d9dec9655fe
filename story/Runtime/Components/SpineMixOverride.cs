namespace Corvel;

/// <summary>Beside a <see cref="SpineReAnimator"/>: the seconds in which one of its animations takes over from the one before.</summary>
public class SpineMixOverride : Component
{
    public string animationName = "";
    public float mixDuration;
}
