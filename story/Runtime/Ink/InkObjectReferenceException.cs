namespace Corvel;

/// <summary>A story line names an object, player, item, asset or scene that cannot be found.</summary>
public class InkObjectReferenceException(string message, FerrowObject? context = null) : InkParseException(message, context);
