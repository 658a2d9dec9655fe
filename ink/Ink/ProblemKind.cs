namespace Ink;

/// <summary>A problem's severity: after an error the story cannot continue from its position.</summary>
public enum ProblemKind
{
    Note,
    Warning,
    Error,
}
