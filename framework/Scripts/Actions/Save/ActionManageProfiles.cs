/*
 * Carries out one operation on save game profiles in a single call of Run. Creating needs only a
 * label. The other operations first choose a profile, either by ID through ManageByID or by its
 * position in a list through ManageByPosition. AssignValues must run before, as it converts an old
 * label variable and resolves profileIndex.
 */
namespace TLW;

/// <summary>Creates, deletes, renames or switches to a profile.</summary>
public class ActionManageProfiles : Action
{
    public ManageProfileType manageProfileType;

    /// <summary>How the profile is chosen, for everything but creating one.</summary>
    public DeleteProfileType deleteProfileType;
    /// <summary>
    /// A profile ID with SetProfileID, a list position with SetSlotIndex. Run treats a negative
    /// value as 0 in both cases.
    /// </summary>
    public int profileIndex;
    public int profileIndexParameterID = -1;

    /// <summary>Superseded by <see cref="customLabel"/>: the global variable that holds the label.</summary>
    public int varID;
    /// <summary>
    /// The ID of the global variable that holds the position; read only with SlotIndexFromVariable.
    /// </summary>
    public int slotVarID;
    public string customLabel = "";
    /// <summary>
    /// Read only when creating a profile; renaming uses the label regardless.
    /// </summary>
    public bool useCustomLabel;
    public bool preProcessTokens = true;

    // The profiles list whose scroll offset is added to a position
    public string menuName = "";
    public string elementName = "";

    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Manage profiles";
    public override string Description => "Creates, deletes, renames or switches to a profile.";
    /// <summary>
    /// Repeating could hit another profile: once the one at position 1 is deleted, the next may
    /// have moved up to position 1.
    /// </summary>
    public override bool RepeatsWhenSkipped => false;

    private string Label => SlotChoice.Label(customLabel, preProcessTokens);

    /// <summary>
    /// The default of -1 means no variable, so Run creates the profile with an empty label; 0 is
    /// already a usable ID. The operation is not set because CreateProfile is the default.
    /// </summary>
    public static ActionManageProfiles CreateNew_CreateProfile(int labelVariableID = -1) =>
        new() { customLabel = SlotChoice.VariableToken(labelVariableID), useCustomLabel = labelVariableID >= 0 };

    public static ActionManageProfiles CreateNew_DeleteProfile(
        DeleteProfileType deleteProfileType,
        string menuName,
        string elementName,
        int slot
    ) => For(ManageProfileType.DeleteProfile, deleteProfileType, menuName, elementName, slot);

    public static ActionManageProfiles CreateNew_SwitchActiveProfile(
        DeleteProfileType deleteProfileType,
        string menuName,
        string elementName,
        int slot
    ) => For(ManageProfileType.SwitchActiveProfile, deleteProfileType, menuName, elementName, slot);

    public static ActionManageProfiles CreateNew_RenameProfile(
        int labelVariableID,
        DeleteProfileType deleteProfileType,
        string menuName,
        string elementName,
        int slot
    )
    {
        // The label is left in the old varID field. AssignValues turns it into customLabel, so it
        // has to run before Run reads Label.
        ActionManageProfiles action = For(ManageProfileType.RenameProfile, deleteProfileType, menuName, elementName, slot);
        action.varID = labelVariableID;
        return action;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        SlotChoice.UpgradeLabel(ref customLabel, ref varID);
        profileIndex = AssignInteger(parameters, profileIndexParameterID, profileIndex);
    }

    public override float Run()
    {
        // The order of the tests matters: creating comes first because it ignores
        // deleteProfileType. Switching to the active profile matches no branch and does nothing,
        // as that profile is already in use.
        if (!KickStarter.settingsManager.useProfiles)
            LogWarning("Save game profiles are not enabled - please set in Settings Manager to use this Action.");
        else if (manageProfileType == ManageProfileType.CreateProfile)
            Options.CreateProfile(useCustomLabel ? Label : "");
        else if (deleteProfileType == DeleteProfileType.SetProfileID)
            ManageByID(Math.Max(profileIndex, 0));
        else if (deleteProfileType != DeleteProfileType.ActiveProfile)
            ManageByPosition();
        else if (manageProfileType != ManageProfileType.SwitchActiveProfile)
            ManageByID(Options.GetActiveProfileID());
        return 0;
    }

    /// <summary>
    /// The slot goes into two fields because chosenBy decides its meaning. With SetSlotIndex, 2 is
    /// the position itself; with SlotIndexFromVariable, it is the ID of the variable that holds the
    /// position.
    /// </summary>
    private static ActionManageProfiles For(
        ManageProfileType operation,
        DeleteProfileType chosenBy,
        string menuName,
        string elementName,
        int slot
    ) =>
        new()
        {
            manageProfileType = operation,
            deleteProfileType = chosenBy,
            profileIndex = slot,
            slotVarID = slot,
            menuName = menuName,
            elementName = elementName,
        };

    /// <summary>
    /// The last branch can only be a switch, since Run deals with CreateProfile before it gets
    /// here.
    /// </summary>
    private void ManageByID(int profileID)
    {
        if (manageProfileType == ManageProfileType.DeleteProfile)
            KickStarter.saveSystem.DeleteProfileID(profileID);
        else if (manageProfileType == ManageProfileType.RenameProfile)
            Options.RenameProfileID(Label, profileID);
        else
            Options.SwitchProfileID(profileID);
    }

    private void ManageByPosition()
    {
        // Null only if the variable does not exist. A set position of -3 becomes 0, while a
        // variable's value is passed on unchanged.
        int? position =
            deleteProfileType == DeleteProfileType.SetSlotIndex
                ? Math.Max(profileIndex, 0)
                : GlobalVariables.GetVariable(slotVarID)?.IntegerValue;
        if (position == null)
        {
            LogWarning($"Could not {manageProfileType} - no variable found.");
            return;
        }

        SlotChoice choice = new(menuName, elementName, message => LogWarning(message));
        // Turns the position into an index, adding the list's scroll offset: position 1 in a list
        // scrolled by 3 gives 4. Without a result nothing is changed. The two values belong
        // together, so both are passed on below.
        if (choice.Profile(position.Value, "ProfilesLst") is not (int index, bool includesActive))
            return;

        if (manageProfileType == ManageProfileType.DeleteProfile)
            KickStarter.saveSystem.DeleteProfile(index, includesActive);
        else if (manageProfileType == ManageProfileType.RenameProfile)
            KickStarter.options.RenameProfile(Label, index, includesActive);
        else
            KickStarter.options.SwitchProfile(index, includesActive);
    }
}

public enum ManageProfileType
{
    /// <summary>
    /// Must stay the first value, because CreateNew_CreateProfile leaves the field at its default.
    /// </summary>
    CreateProfile,
    DeleteProfile,
    RenameProfile,
    SwitchActiveProfile,
}

public enum DeleteProfileType
{
    ActiveProfile,
    SetSlotIndex,
    SlotIndexFromVariable,
    SetProfileID,
}
