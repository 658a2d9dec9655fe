namespace Ink;

/// <summary>A runtime error in the story. It ends the flow and becomes a <see cref="StoryProblem"/>.</summary>
internal sealed class StoryError(string message) : Exception(message);
