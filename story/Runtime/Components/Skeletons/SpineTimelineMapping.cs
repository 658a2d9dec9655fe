namespace Corvel;

/// <summary>Beside a <see cref="SpineReAnimator"/>: a timeline that plays in place of one of its animations.</summary>
public class SpineTimelineMapping : Component
{
    public bool isBypassed;
    public string animationName = "";
    public Director? director;
}
