namespace TLW;

/// <summary>Remembers what an animator was showing.</summary>
public class RememberAnimator : Remember
{
}
