/*
 * Passes messages to the engine's log after listeners have seen them and possibly replaced them.
 * The public log methods end in Write, which asks CanDisplay, raises the event through
 * RaiseLogEvent, and only then drops a hidden message or logs it by severity. The overloads that
 * take an action add a suffix that tells where the message comes from. The only state is a flag
 * that is set while listeners run.
 */
namespace TLW;

/// <summary>The framework's log. Listeners may replace any message; the settings decide which are shown.</summary>
public static class TLWDebug
{
    private const string hr = "\n\n -> TLW debug logger";

    /// <summary>
    /// While this is set, a message logged by a listener skips the event and goes straight on to
    /// the log.
    /// </summary>
    private static bool _isInListener;

    public static void Log(object message, FerrowObject? context = null) => Write(message, DebugLogType.Info, "", context);

    public static void LogWarning(object message, FerrowObject? context = null) =>
        Write(message, DebugLogType.Warning, "", context);

    public static void LogError(object message, FerrowObject? context = null) => Write(message, DebugLogType.Error, "", context);

    /// <summary>
    /// Without a usable context, the action list becomes the context object of the message.
    /// </summary>
    public static void Log(object message, ActionList? actionList, Action? action, FerrowObject? context = null) =>
        Write(message, DebugLogType.Info, GetActionListSuffix(actionList, action), context.OrNull() ?? actionList);

    public static void LogWarning(object message, ActionList? actionList, Action? action, FerrowObject? context = null) =>
        Write(message, DebugLogType.Warning, GetActionListSuffix(actionList, action), context.OrNull() ?? actionList);

    public static void LogError(object message, ActionList? actionList, Action? action, FerrowObject? context = null) =>
        Write(message, DebugLogType.Error, GetActionListSuffix(actionList, action), context.OrNull() ?? actionList);

    /// <summary>Whether messages of this severity are shown. Until the settings are loaded, all are.</summary>
    public static bool CanDisplay(DebugLogType debugLogType)
    {
        if (KickStarter.Optional.settingsManager is not { } settings)
            return true;
        return settings.showDebugLogs switch
        {
            ShowDebugLogs.Always => true,
            ShowDebugLogs.OnlyWarningsOrErrors => debugLogType != DebugLogType.Info,
            _ => false,
        };
    }

    /// <summary>Names the action that a message comes from, so that an author can find it.</summary>
    public static string GetActionListSuffix(ActionList? actionList, Action? action)
    {
        if (action == null)
            return "";
        // The index is -1 when the list is gone or doesn't contain the action. The suffix then
        // gives the action's category and title instead of its position.
        int index = actionList.Alive() ? actionList.actions.IndexOf(action) : -1;
        return index >= 0
            ? $"\n(From Action #{index} in ActionList '{actionList!.Name}')"
            : $"\n(From Action '{action.Category}: {action.Title}')";
    }

    private static void Write(object message, DebugLogType type, string suffix, FerrowObject? context)
    {
        // Decided before the event, so a listener that changes the setting affects later messages
        // only. Listeners also get hidden messages, and are told that they are hidden.
        bool isDisplayed = CanDisplay(type);
        message = RaiseLogEvent(message, type, context, isDisplayed);
        if (!isDisplayed)
            return;

        // Added after the event, so listeners get the bare message and a replaced one still names
        // its action.
        string text = message + suffix + hr;
        switch (type)
        {
            case DebugLogType.Info:
                Ferrow.Log.Info(text, context);
                break;
            case DebugLogType.Warning:
                Ferrow.Log.Warning(text, context);
                break;
            case DebugLogType.Error:
                Ferrow.Log.Error(text, context);
                break;
        }
    }

    /// <summary>Guards against recursion from a listener that logs, and against exceptions from listeners.</summary>
    private static object RaiseLogEvent(object message, DebugLogType type, FerrowObject? context, bool isDisplayed)
    {
        if (_isInListener || KickStarter.Optional.eventManager is null)
            return message;
        _isInListener = true;
        try
        {
            return EventManager.Call_OnDebugLog(message, type, context, isDisplayed);
        }
        catch (Exception exception)
        {
            // Written directly to the engine's log, so it appears whatever the settings say. The
            // message itself then goes on unchanged.
            Ferrow.Log.Error(exception, context);
            return message;
        }
        finally
        {
            // Without this reset after an exception, listeners would get no further messages.
            _isInListener = false;
        }
    }
}
