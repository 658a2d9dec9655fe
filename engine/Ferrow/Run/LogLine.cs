namespace Ferrow;

public readonly record struct LogLine(LogKind Kind, string Text, FerrowObject? About);
