namespace Ink;

/// <summary>The text is not a valid compiled story or saved state; the message says where the error is.</summary>
public sealed class InkFormatException(string message, Exception? cause = null) : Exception(message, cause);
