namespace Ferrow;

/// <summary>A log entry and the object that it concerns.</summary>
public readonly record struct LogLine(LogKind Kind, string Text, FerrowObject? About);
