namespace TLW;

/// <summary>The severity of a log message.</summary>
public enum DebugLogType
{
    Info,
    Warning,
    Error,
}
