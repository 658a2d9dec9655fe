namespace Ink;

/// <summary>How often the story was in a container, and in which turn last.</summary>
internal readonly record struct Visit(int Count, int Turn);
