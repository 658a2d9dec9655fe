namespace Ink;

/// <summary>An invalid request to the story, or a story error that had no listener.</summary>
public sealed class StoryException(string message) : Exception(message);
