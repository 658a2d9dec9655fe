namespace Ink;

/// <summary>A text is no compiled story, or no saved state of one; the message says where it goes wrong.</summary>
public sealed class InkFormatException(string message, Exception? cause = null) : Exception(message, cause);
