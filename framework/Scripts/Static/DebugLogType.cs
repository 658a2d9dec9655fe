namespace TLW;

/// <summary>How much a log message matters.</summary>
public enum DebugLogType
{
    Info,
    Warning,
    Error,
}
