namespace Ink;

/// <summary>Something the story's author should know, found while the story played.</summary>
public readonly record struct StoryProblem(ProblemKind Kind, string Text);
