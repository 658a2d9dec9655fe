/*
 * Announces documents that are opened, closed, added or removed, and objectives that are updated
 * or selected. For documents a bool picks one of two opposite events; for objectives the instance
 * is split into its linked objective and current state, so listeners do not receive the instance
 * itself.
 */
namespace TLW;

/// <summary>Events of documents and objectives.</summary>
public partial class EventManager
{
    public delegate void Delegate_HandleDocument(DocumentInstance documentInstance);
    public delegate void Delegate_HandleObjective(Objective objective, ObjectiveState? state);

    public static event Delegate_HandleDocument? OnDocumentOpen;
    public static event Delegate_HandleDocument? OnDocumentClose;
    public static event Delegate_HandleDocument? OnDocumentAdd;
    public static event Delegate_HandleDocument? OnDocumentRemove;
    public static event Delegate_HandleObjective? OnObjectiveUpdate;
    public static event Delegate_HandleObjective? OnObjectiveSelect;

    public static void Call_OnHandleDocument(DocumentInstance documentInstance, bool isOpening) =>
        (isOpening ? OnDocumentOpen : OnDocumentClose)?.Invoke(documentInstance);

    public static void Call_OnAddRemoveDocument(DocumentInstance documentInstance, bool isAdded) =>
        (isAdded ? OnDocumentAdd : OnDocumentRemove)?.Invoke(documentInstance);

    /// <summary>
    /// The instance must have its linkedObjective set, since the ! only silences the compiler.
    /// Without a listener the arguments are not evaluated and the instance is not read.
    /// </summary>
    public static void Call_OnObjectiveUpdate(ObjectiveInstance objectiveInstance) =>
        OnObjectiveUpdate?.Invoke(objectiveInstance.linkedObjective!, objectiveInstance.CurrentState);

    public static void Call_OnObjectiveSelect(ObjectiveInstance objectiveInstance) =>
        OnObjectiveSelect?.Invoke(objectiveInstance.linkedObjective!, objectiveInstance.CurrentState);
}
