/*
 * Passes cursor changes, point-and-click paths and quick-time events on to their listeners. The
 * Call_ methods neither check nor convert their arguments, and do nothing when nobody listens. The
 * end of a quick-time event is the one case with a choice, where wasWon selects the event.
 */
namespace TLW;

/// <summary>Input events: the cursor, clicks to walk, and quick-time events.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnChangeCursorMode(int cursorID);
    public delegate void Delegate_OnSetHardwareCursor(Texture? cursorTexture, Vector2 clickOffset);
    public delegate void Delegate_OnCursorLock(bool isLocked);
    /// <summary>
    /// Listeners receive the same array object, not copies, so one that changes a point changes it
    /// for later listeners and for the caller.
    /// </summary>
    public delegate void Delegate_OnPointAndClick(Vector3[] pointArray, bool run);
    public delegate void Delegate_OnQTEBegin(QTEType qteType, string inputName, float duration);
    public delegate void Delegate_OnQTEWinLose(QTEType qteType);

    public static Delegate_OnChangeCursorMode? OnChangeCursorMode;
    public static Delegate_OnSetHardwareCursor? OnSetHardwareCursor;
    public static event Delegate_OnCursorLock? OnCursorLock;
    public static Delegate_OnPointAndClick? OnPointAndClick;
    public static event Delegate_OnQTEBegin? OnQTEBegin;
    public static event Delegate_OnQTEWinLose? OnQTEWin;
    public static event Delegate_OnQTEWinLose? OnQTELose;

    public static void Call_OnChangeCursorMode(int cursorID) => OnChangeCursorMode?.Invoke(cursorID);

    public static void Call_OnSetHardwareCursor(Texture? cursorTexture, Vector2 clickOffset) =>
        OnSetHardwareCursor?.Invoke(cursorTexture, clickOffset);

    public static void Call_OnCursorLock(bool isLocked) => OnCursorLock?.Invoke(isLocked);

    public static void Call_OnPointAndClick(Vector3[] pointArray, bool run) => OnPointAndClick?.Invoke(pointArray, run);

    public static void Call_OnQTEBegin(QTEType qteType, string inputName, float duration) =>
        OnQTEBegin?.Invoke(qteType, inputName, duration);

    /// <summary>
    /// The two outcomes are separate events, so a listener that must clean up after any ending has
    /// to subscribe to both.
    /// </summary>
    public static void Call_OnQTEEnd(QTEType qteType, bool wasWon) => (wasWon ? OnQTEWin : OnQTELose)?.Invoke(qteType);
}
