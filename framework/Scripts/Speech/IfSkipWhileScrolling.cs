namespace TLW;

/// <summary>What skipping does to a line that is still scrolling.</summary>
public enum IfSkipWhileScrolling
{
    DisplayFullText,
    SkipToNextWaitToken,
    EndLine,
    DoNothing,
}
