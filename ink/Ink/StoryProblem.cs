namespace Ink;

/// <summary>Something the story's author should know, found while the story played.</summary>
public readonly record struct StoryProblem(ProblemKind Kind, string Text);

/// <summary>How bad a problem is: after an error the story cannot go on from where it stood.</summary>
public enum ProblemKind { Note, Warning, Error }
