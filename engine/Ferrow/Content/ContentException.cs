namespace Ferrow;

/// <summary>Something is wrong in a content file; the message names file, object and field.</summary>
public sealed class ContentException(string message) : Exception(message);
