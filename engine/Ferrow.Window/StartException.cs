namespace Ferrow.Window;

/// <summary>The game could not be started, for a reason that its player or author can do something about.</summary>
public sealed class StartException(string message) : Exception(message);
