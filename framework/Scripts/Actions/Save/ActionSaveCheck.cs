/*
 * Answers one yes-or-no question about saves or profiles, chosen by saveCheck, so that an action
 * list can branch on it. AssignValues may replace intValue with a parameter's value, and
 * CheckCondition then puts the question to the save system, the options or the menus. Profiles
 * looked up by position or by name go through helper methods, which answer false when their list
 * or variable cannot be used.
 */
namespace TLW;

/// <summary>Branches on the number of saves or profiles, on whether one exists, or on whether saving is possible now.</summary>
public class ActionSaveCheck : ActionCheck
{
    public SaveCheck saveCheck;
    public bool includeAutoSaves = true;

    /// <summary><see cref="intValue"/> is a list position instead of an ID.</summary>
    public bool checkByElementIndex;

    /// <summary>
    /// Its meaning follows saveCheck: the number a count is compared with, or the ID or position of
    /// a save or profile. The checks for a profile name and for whether saving is possible ignore
    /// it.
    /// </summary>
    public int intValue;
    public int checkParameterID = -1;
    public IntCondition intCondition;

    // The profiles list whose scroll offset is added to a position
    public string menuName = "";
    public string elementName = "";

    /// <summary>The global variable that holds the profile name to look for.</summary>
    public int profileVarID;

    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Check";
    public override string Description => "Queries the saved games and the profiles.";

    public static ActionSaveCheck CreateNew_NumberOfSaveGames(
        int value,
        bool includeAutoSaves = true,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            saveCheck = SaveCheck.NumberOfSaveGames,
            intValue = value,
            includeAutoSaves = includeAutoSaves,
            intCondition = condition,
        };

    public static ActionSaveCheck CreateNew_NumberOfProfiles(int value, IntCondition condition = IntCondition.EqualTo) =>
        new()
        {
            saveCheck = SaveCheck.NumberOfProfiles,
            intValue = value,
            intCondition = condition,
        };

    public static ActionSaveCheck CreateNew_IsSlotEmpty(int saveID) =>
        new() { saveCheck = SaveCheck.IsSlotEmpty, intValue = saveID };

    public static ActionSaveCheck CreateNew_IsSavingPossible() => new() { saveCheck = SaveCheck.IsSavingPossible };

    public static ActionSaveCheck CreateNew_DoesProfileExist(int profileID) =>
        new() { saveCheck = SaveCheck.DoesProfileExist, intValue = profileID };

    /// <summary>
    /// Builds the action without looking anything up; the variable is read when CheckCondition
    /// runs, so the name can still change until then.
    /// </summary>
    public static ActionSaveCheck DoesProfileNameExist(int variableID) =>
        new() { saveCheck = SaveCheck.DoesProfileNameExist, profileVarID = variableID };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        intValue = AssignInteger(parameters, checkParameterID, intValue);

    /// <summary>
    /// The slot check passes intValue as both ID and position, and the last argument says which one
    /// counts. No scroll offset is added there, unlike in HasProfileAtPosition.
    /// </summary>
    public override bool CheckCondition() =>
        saveCheck switch
        {
            SaveCheck.NumberOfSaveGames => intCondition.Holds(KickStarter.saveSystem.GetNumSaves(includeAutoSaves), intValue),
            SaveCheck.NumberOfProfiles => intCondition.Holds(Options.GetNumProfiles(), intValue),
            SaveCheck.IsSavingPossible => !PlayerMenus.IsSavingLocked(this, false),
            SaveCheck.IsSlotEmpty => !SaveSystem.DoesSaveExist(intValue, intValue, !checkByElementIndex),
            SaveCheck.DoesProfileExist => checkByElementIndex ? HasProfileAtPosition() : Options.DoesProfileIDExist(intValue),
            SaveCheck.DoesProfileNameExist => HasNamedProfile(),
            _ => false,
        };

    /// <summary>
    /// A negative position counts as 0, and the list's scroll offset is then added: intValue 1 in a
    /// list scrolled by 3 asks for index 4. A list with a fixed profile yields null from Profile,
    /// which fails the pattern and makes the answer false. If the list is not found, the position
    /// is used unchanged and the active profile is counted.
    /// </summary>
    private bool HasProfileAtPosition()
    {
        SlotChoice choice = new(menuName, elementName, message => LogWarning(message));
        return choice.Profile(Math.Max(intValue, 0), "ProfilesList") is (int index, bool includesActive)
            && KickStarter.options.DoesProfileExist(index, includesActive);
    }

    /// <summary>
    /// A missing variable gives the same false as an unknown name; the warning is what tells them
    /// apart.
    /// </summary>
    private bool HasNamedProfile()
    {
        if (GlobalVariables.GetVariable(profileVarID) is { } variable)
            return Options.DoesProfileExist(variable.TextValue);

        LogWarning("Could not check for profile name - no variable found.");
        return false;
    }
}

public enum SaveCheck
{
    NumberOfSaveGames,
    NumberOfProfiles,
    IsSavingPossible,
    IsSlotEmpty,
    DoesProfileExist,
    DoesProfileNameExist,
}
