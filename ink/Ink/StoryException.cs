namespace Ink;

/// <summary>The story was asked for something it cannot do, or met a mistake that nobody listened for.</summary>
public sealed class StoryException(string message) : Exception(message);
