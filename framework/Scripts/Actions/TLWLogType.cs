namespace TLW;

/// <summary>Whether an action's comment is logged, and how much weight it has there.</summary>
public enum TLWLogType
{
    No,
    AsInfo,
    AsWarning,
    AsError,
}
