namespace Corvel;

/// <summary>A timeline marker that a pause line waits for.</summary>
/// <param name="Text">The story text that named it.</param>
public sealed record InkMarkerInfo(string Text, Director? Director, string MarkerTitle);
