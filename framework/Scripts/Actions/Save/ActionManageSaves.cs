/*
 * Carries out one change on one save, picked as the autosave, by save ID or by list position.
 * AssignValues has to come before Run, because it settles the save number and the label text that
 * Run uses. Run then hands over to Rename or Delete. Both send positions through ChoosePosition,
 * which adds the list's scroll offset, while an ID or the autosave goes to the save system without
 * it.
 */
namespace TLW;

/// <summary>Deletes or renames a saved game.</summary>
public class ActionManageSaves : Action
{
    public ManageSaveType manageSaveType;
    public SelectSaveType selectSaveType = SelectSaveType.SetSlotIndex;

    /// <summary>A position in the slot list, or with <see cref="SelectSaveType.SetSaveID"/> a save ID.</summary>
    public int saveIndex;
    public int saveIndexParameterID = -1;

    /// <summary>Superseded by <see cref="customLabel"/>: the global variable that holds the label.</summary>
    public int varID;
    public string customLabel = "";
    public bool preProcessTokens = true;
    public int slotVarID;

    // The saves list whose scroll offset is added to a position
    public string menuName = "";
    public string elementName = "";

    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Manage saves";
    public override string Description => "Deletes or renames a saved game.";
    public override bool RepeatsWhenSkipped => false;

    /// <summary>A negative slot is the autosave.</summary>
    public static ActionManageSaves CreateNew_DeleteSave(string menuName, string elementName, int slot) =>
        new()
        {
            selectSaveType = slot >= 0 ? SelectSaveType.SetSlotIndex : SelectSaveType.Autosave,
            saveIndex = slot,
            menuName = menuName,
            elementName = elementName,
        };

    /// <summary>
    /// A negative slot does not mean the autosave here: selectSaveType stays SetSlotIndex, so
    /// ChoosePosition raises the slot to 0. Setting varID to -1 keeps an empty newLabel empty,
    /// since UpgradeLabel would otherwise make a token for variable 0.
    /// </summary>
    public static ActionManageSaves CreateNew_RenameSave(string menuName, string elementName, int slot, string newLabel = "") =>
        new()
        {
            manageSaveType = ManageSaveType.RenameSave,
            saveIndex = slot,
            varID = -1,
            customLabel = newLabel,
            menuName = menuName,
            elementName = elementName,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        SlotChoice.UpgradeLabel(ref customLabel, ref varID);
        saveIndex = AssignInteger(parameters, saveIndexParameterID, saveIndex);
    }

    public override float Run()
    {
        if (manageSaveType == ManageSaveType.RenameSave)
            Rename(SlotChoice.Label(customLabel, preProcessTokens));
        else
            Delete();
        return 0;
    }

    private void Delete()
    {
        // The static DeleteSave takes a save ID, and 0 is the autosave's. The instance overload
        // further down takes a list position.
        if (selectSaveType == SelectSaveType.Autosave)
            SaveSystem.DeleteSave(0);
        else if (selectSaveType == SelectSaveType.SetSaveID)
            SaveSystem.DeleteSave(saveIndex);
        else if (ChoosePosition() is { } position)
            KickStarter.saveSystem.DeleteSave(position, -1, false);
    }

    private void Rename(string label)
    {
        if (selectSaveType == SelectSaveType.Autosave)
            LogWarning("The Autosave file cannot be renamed.");
        else if (selectSaveType == SelectSaveType.SetSaveID)
            KickStarter.saveSystem.RenameSaveByID(label, saveIndex);
        else if (ChoosePosition() is { } position)
            KickStarter.saveSystem.RenameSave(label, position);
    }

    /// <summary>
    /// Returns null when the slot variable is missing, and the callers then do nothing. With
    /// saveIndex 2 and a list scrolled by 5 the result is 7. A fixed index is raised to at least 0,
    /// but a variable's value is used as it is.
    /// </summary>
    private int? ChoosePosition()
    {
        int? position =
            selectSaveType == SelectSaveType.SetSlotIndex
                ? Math.Max(saveIndex, 0)
                : GlobalVariables.GetVariable(slotVarID)?.IntegerValue;
        if (position == null)
        {
            LogWarning("Could not rename save - no variable found.");
            return null;
        }
        // Handing over the position makes SavesOffset warn when no element is named; the offset is
        // then 0 and the position stands unchanged.
        return position + new SlotChoice(menuName, elementName, message => LogWarning(message)).SavesOffset(position);
    }
}

public enum ManageSaveType
{
    DeleteSave,
    RenameSave,
}
