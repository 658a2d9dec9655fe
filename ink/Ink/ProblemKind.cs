namespace Ink;

/// <summary>How bad a problem is: after an error the story cannot go on from where it stood.</summary>
public enum ProblemKind
{
    Note,
    Warning,
    Error,
}
