/*
 * Offers a log message to the OnDebugLog listeners and returns their object in its place, or the
 * message itself when nobody listens.
 */
namespace TLW;

/// <summary>The framework's log; a listener may replace any message.</summary>
public partial class EventManager
{
    /// <summary>
    /// A listener with nothing to change must return the message it was given. With several
    /// listeners, the last return value counts.
    /// </summary>
    public delegate object Delegate_OnDebugLog(
        object message,
        DebugLogType debugLogType,
        FerrowObject? context,
        bool isDisplayed
    );

    public static event Delegate_OnDebugLog? OnDebugLog;

    public static object Call_OnDebugLog(object message, DebugLogType debugLogType, FerrowObject? context, bool isDisplayed) =>
        OnDebugLog is null ? message : OnDebugLog(message, debugLogType, context, isDisplayed);
}
