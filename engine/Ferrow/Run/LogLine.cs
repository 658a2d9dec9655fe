namespace Ferrow;

/// <summary>A line of the log, and the thing that it is about.</summary>
public readonly record struct LogLine(LogKind Kind, string Text, FerrowObject? About);
