/*
 * Tells subscribers when variables change, when their values are to be exchanged with scripts, and
 * how timers progress. Each Call_ method invokes one static delegate with the arguments it was
 * given, and does nothing when that delegate is null. No state is kept, so the caller decides when
 * and in which order to raise them.
 */
namespace TLW;

/// <summary>Variables, whose changes scripts may follow and whose values they may supply, and timers.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnVariableChange(GVar variable);
    /// <summary>
    /// Returns nothing, so a listener that supplies a value has to do it through the objects it is
    /// given. The second argument may be null.
    /// </summary>
    public delegate void Delegate_OnVariableUpload(GVar variable, Variables? variables);
    public delegate void Delegate_Timer(Timer variableTimer);

    /// <summary>
    /// ClearListeners selects fields by their delegate type, so these are emptied for a new run
    /// along with the events.
    /// </summary>
    public static Delegate_OnVariableChange? OnVariableChange;
    public static Delegate_OnVariableUpload? OnUploadVariable;
    public static Delegate_OnVariableUpload? OnDownloadVariable;
    public static Delegate_Timer? OnTimerStart;
    public static Delegate_Timer? OnTimerUpdate;
    public static Delegate_Timer? OnTimerComplete;

    public static void Call_OnVariableChange(GVar variable) => OnVariableChange?.Invoke(variable);

    public static void Call_OnUploadVariable(GVar variable, Variables? variables) =>
        OnUploadVariable?.Invoke(variable, variables);

    public static void Call_OnDownloadVariable(GVar variable, Variables? variables) =>
        OnDownloadVariable?.Invoke(variable, variables);

    public static void Call_OnTimerStart(Timer variableTimer) => OnTimerStart?.Invoke(variableTimer);

    public static void Call_OnTimerUpdate(Timer variableTimer) => OnTimerUpdate?.Invoke(variableTimer);

    public static void Call_OnTimerComplete(Timer variableTimer) => OnTimerComplete?.Invoke(variableTimer);
}
