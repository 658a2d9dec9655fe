namespace Ink;

/// <summary>A container's visit count and the turn of its last visit.</summary>
internal readonly record struct Visit(int Count, int Turn);
