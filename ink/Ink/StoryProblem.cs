namespace Ink;

/// <summary>An error or warning for the story's author, found at run time.</summary>
public readonly record struct StoryProblem(ProblemKind Kind, string Text);
