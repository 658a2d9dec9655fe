namespace Ferrow;

/// <summary>The severity of a log line.</summary>
public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}
