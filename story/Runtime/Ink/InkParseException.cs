namespace Corvel;

/// <summary>A story line with wrong syntax or a wrong value.</summary>
public class InkParseException(string message, FerrowObject? context = null) : InkException(message, context);
