namespace Ferrow;

/// <summary>A key that was pressed ("A", "Return"), or the character that it typed, with the key "None".</summary>
public record struct KeyStroke(string Key, char Character, bool IsShift);
