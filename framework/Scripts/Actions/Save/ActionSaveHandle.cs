/*
 * Starts a save or a load and keeps the action list waiting until an event reports success or
 * failure. The first call of Run subscribes to the events and calls StartSave or StartLoad; later
 * calls just look at _isAwaitingReport. The event handlers end in OnComplete, which unsubscribes
 * and clears that flag. An operation that never started sends no report to wait for, so
 * PerformSaveOrLoad calls OnComplete itself.
 */
namespace TLW;

/// <summary>Saves or loads a game, and waits until the save system reports the outcome.</summary>
public class ActionSaveHandle : Action
{
    public SaveHandling saveHandling;
    public SelectSaveType selectSaveType;

    /// <summary>A position in the slot list, or with <see cref="SelectSaveType.SetSaveID"/> a save ID.</summary>
    public int saveIndex;
    public int saveIndexParameterID = -1;

    /// <summary>Superseded by <see cref="customLabelText"/>: the global variable that holds the label.</summary>
    public int varID;
    public int slotVarID;

    // The saves list whose scroll offset is added to a position
    public string menuName = "";
    public string elementName = "";

    public bool updateLabel;
    public bool customLabel;
    public string customLabelText = "";
    public bool preProcessTokens = true;

    public bool doSelectiveLoad;
    public SelectiveLoad selectiveLoad = new();

    /// <summary>
    /// True from just before the operation starts until OnComplete. Run waits on it, and
    /// RunNormallyWhenSkip uses it to keep a skipped save waiting.
    /// </summary>
    private bool _isAwaitingReport;

    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Save or load";
    public override string Description => "Saves or loads a game.";
    public override bool RepeatsWhenSkipped => false;

    /// <summary>Even a skip waits for the save, which must not hold the effects of the following actions.</summary>
    public override bool RunNormallyWhenSkip => IsSaving && (!HasPlayed || _isAwaitingReport);

    /// <summary>A load replaces the running game, so nothing can follow it.</summary>
    public override int NumSockets => IsSaving ? 1 : 0;

    private bool IsSaving => saveHandling is SaveHandling.OverwriteExistingSave or SaveHandling.SaveNewGame;

    /// <summary>
    /// With the default of -1 the save gets no custom label. Otherwise Run turns varID into a text
    /// token through UpgradeLabel before the label is read.
    /// </summary>
    public static ActionSaveHandle CreateNew_SaveNew(int labelVariableID = -1) =>
        new()
        {
            saveHandling = SaveHandling.SaveNewGame,
            varID = labelVariableID,
            customLabel = labelVariableID >= 0,
        };

    /// <summary>
    /// Leaves selectSaveType at its zero value, Autosave, which is what directs the save there.
    /// CreateNew_LoadAutosave depends on the same default.
    /// </summary>
    public static ActionSaveHandle CreateNew_SaveAutosave() => new() { saveHandling = SaveHandling.OverwriteExistingSave };

    public static ActionSaveHandle CreateNew_SaveInSlot(string menuName, string elementName, int slot) =>
        ForSlot(SaveHandling.OverwriteExistingSave, menuName, elementName, slot);

    public static ActionSaveHandle CreateNew_LoadAutosave() => new() { saveHandling = SaveHandling.LoadGame };

    public static ActionSaveHandle CreateNew_LoadFromSlot(string menuName, string elementName, int slot) =>
        ForSlot(SaveHandling.LoadGame, menuName, elementName, slot);

    public static ActionSaveHandle CreateNew_ContinueLast() => new() { saveHandling = SaveHandling.ContinueFromLastSave };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        saveIndex = AssignInteger(parameters, saveIndexParameterID, saveIndex);

    public override float Run()
    {
        SlotChoice.UpgradeLabel(ref customLabelText, ref varID);
        // If isRunning has been reset while the report is still due and the list is being skipped,
        // this keeps Run from starting the same save a second time.
        bool wasSkippedWhileSaving = _isAwaitingReport && ParentList is { IsSkipping: true };
        if (!isRunning && !wasSkippedWhileSaving)
        {
            isRunning = true;
            // Has to be set before the start, because OnComplete may run inside PerformSaveOrLoad.
            // Set afterwards, it would stay true and the action would wait forever.
            _isAwaitingReport = true;
            PerformSaveOrLoad();
        }

        return WaitWhile(_isAwaitingReport);
    }

    private static ActionSaveHandle ForSlot(SaveHandling saveHandling, string menuName, string elementName, int slot) =>
        new()
        {
            saveHandling = saveHandling,
            selectSaveType = SelectSaveType.SetSlotIndex,
            saveIndex = slot,
            menuName = menuName,
            elementName = elementName,
        };

    /// <summary>A position beyond the list is used as a save ID, unless that would hit another slot or the autosave.</summary>
    private static int SaveIDAt(int position)
    {
        // With three saves found, position 1 gives the ID of the second. Position 5 gives ID 5 if
        // that is below SlotCount and unused, otherwise -1. Position 0 in an empty list also gives
        // -1, because ID 0 is the autosave.
        List<SaveFile> slots = KickStarter.saveSystem.foundSaveFiles;
        if (position >= 0 && position < slots.Count)
            return slots[position].saveID;
        return position is > 0 and < SlotRules.SlotCount && !SaveSystem.DoesSaveExist(position) ? position : -1;
    }

    private void PerformSaveOrLoad()
    {
        // Clearing first prevents a double subscription when the action runs again. The handlers
        // are attached before the start so that a report sent during the call itself is not
        // missed.
        ClearAllEvents();
        if (IsSaving)
        {
            EventManager.OnFinishSaving += OnFinishSaving;
            EventManager.OnFailSaving += OnFail;
        }
        else
        {
            EventManager.OnFinishLoading += OnFinishLoading;
            EventManager.OnFailLoading += OnFail;
        }

        bool hasStarted = IsSaving ? StartSave() : StartLoad();
        if (hasStarted)
            return;
        // StartLoad has already handed over the selective options, so they are replaced with fresh
        // ones to keep them from applying to a later load.
        if (doSelectiveLoad)
            KickStarter.saveSystem.SetSelectiveLoadOptions(new SelectiveLoad());
        OnComplete();
    }

    private bool StartSave()
    {
        // The slot is chosen for new saves and autosaves too, although their branches ignore its
        // value. With Autosave selected, ChooseSlot simply returns saveIndex and cannot fail.
        if (ChooseSlot() is not { } slot || PlayerMenus.IsSavingLocked(this, true))
            return false;

        if (saveHandling == SaveHandling.SaveNewGame)
            SaveSystem.SaveNewGame(customLabel, Label());
        else if (selectSaveType == SelectSaveType.Autosave)
            SaveSystem.SaveAutoSave();
        else
            SaveSystem.SaveGame(
                selectSaveType == SelectSaveType.SetSaveID ? slot : SaveIDAt(slot),
                updateLabel,
                updateLabel ? Label() : ""
            );
        return true;
    }

    private bool StartLoad()
    {
        // The options must be in place before one of the load calls below begins.
        if (doSelectiveLoad)
            KickStarter.saveSystem.SetSelectiveLoadOptions(selectiveLoad);
        if (saveHandling == SaveHandling.ContinueFromLastSave)
            return SaveSystem.ContinueGame();

        if (selectSaveType == SelectSaveType.Autosave)
        {
            // LoadAutoSave is called either way, so this earlier look is what tells
            // PerformSaveOrLoad whether to expect a report.
            bool exists = SaveSystem.DoesSaveExist(0);
            SaveSystem.LoadAutoSave();
            return exists;
        }

        if (ChooseSlot() is not { } slot)
            return false;
        return selectSaveType == SelectSaveType.SetSaveID ? SaveSystem.LoadGame(slot) : SaveSystem.LoadGame(slot, -1, false);
    }

    /// <summary>The list position or save ID; null when its variable is missing.</summary>
    private int? ChooseSlot()
    {
        if (selectSaveType is SelectSaveType.Autosave or SelectSaveType.SetSaveID)
            return saveIndex;

        int? position =
            selectSaveType == SelectSaveType.SetSlotIndex ? saveIndex : GlobalVariables.GetVariable(slotVarID)?.IntegerValue;
        if (position == null)
        {
            LogWarning("Could not get save slot index - no variable found.");
            return null;
        }
        // Position 2 in a list scrolled by 3 becomes 5. Negative positions are not raised to 0
        // here, and without a named element the offset is 0 and no warning is given.
        return position + new SlotChoice(menuName, elementName, message => LogWarning(message)).SavesOffset();
    }

    private string Label() => customLabel ? SlotChoice.Label(customLabelText, preProcessTokens) : "";

    private void OnFinishSaving(SaveFile? saveFile) => OnComplete();

    private void OnFinishLoading(int saveID) => OnComplete();

    /// <summary>
    /// A failure ends the wait just as a success does, so the actions after a save run in both
    /// cases.
    /// </summary>
    private void OnFail(int saveID) => OnComplete();

    private void OnComplete()
    {
        ClearAllEvents();
        _isAwaitingReport = false;
    }

    /// <summary>
    /// Detaches all four handlers whichever pair was attached, as removing an absent one does
    /// nothing. The events are static and would otherwise keep this action alive and call it for
    /// other saves and loads.
    /// </summary>
    private void ClearAllEvents()
    {
        EventManager.OnFinishSaving -= OnFinishSaving;
        EventManager.OnFailSaving -= OnFail;
        EventManager.OnFinishLoading -= OnFinishLoading;
        EventManager.OnFailLoading -= OnFail;
    }
}

public enum SaveHandling
{
    LoadGame,
    ContinueFromLastSave,
    OverwriteExistingSave,
    SaveNewGame,
}

/// <summary>
/// Shared with ActionManageSaves, which sets its own default. Autosave must stay the zero value,
/// since the autosave factories of ActionSaveHandle do not set this choice.
/// </summary>
public enum SelectSaveType
{
    Autosave,
    SetSlotIndex,
    SlotIndexFromVariable,
    SetSaveID,
}
