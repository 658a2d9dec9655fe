namespace Ferrow;

public record struct KeyStroke(string Key, char Character, bool IsShift);
