namespace Ink;

/// <summary>A mistake in the story, met while it runs. It ends the flow and becomes a <see cref="StoryProblem"/>.</summary>
internal sealed class StoryError(string message) : Exception(message);
