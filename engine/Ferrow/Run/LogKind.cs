namespace Ferrow;

public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}
