namespace Ferrow;

public record struct Neighbours(bool IsAutomatic, bool Wraps, UiControl? Up, UiControl? Down, UiControl? Left, UiControl? Right);
