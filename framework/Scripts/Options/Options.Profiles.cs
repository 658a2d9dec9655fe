namespace TLW;

/// <summary>
/// Profiles, each with its own options and save slots. A profile has a fixed ID from 0 to 49; its index is its position among
/// the existing ones, as a menu lists them, with or without the active profile.
/// </summary>
public partial class Options
{
    public const int maxProfiles = 50;

    /// <summary>Stands for the active profile where one is renamed or deleted by index.</summary>
    public const int ActiveProfileIndex = -2;

    private static bool UsesProfiles => KickStarter.Optional.settingsManager?.useProfiles == true;

    private static IEnumerable<int> ExistingProfileIDs => Enumerable.Range(0, maxProfiles).Where(DoesProfileIDExist);

    public static int GetActiveProfileID() => UsesProfiles ? OptionsFileHandler.GetActiveProfile() : 0;

    public static void SetActiveProfileID(int profileID) => OptionsFileHandler.SetActiveProfile(profileID);

    public static bool DoesProfileIDExist(int profileID) =>
        OptionsFileHandler.DoesProfileExist(KickStarter.Optional.settingsManager is { useProfiles: false } ? 0 : profileID);

    /// <summary>-1 for an index beyond the last profile; 0 for a negative one.</summary>
    public int ProfileIndexToID(int index, bool includeActive = true)
    {
        if (index < 0)
            return 0;

        int skippedID = includeActive ? -1 : GetActiveProfileID();
        return ExistingProfileIDs.Where(profileID => profileID != skippedID).Skip(index).FirstOrDefault(-1);
    }

    /// <summary>-1 when every ID is taken.</summary>
    public static int FindFirstEmptyProfileID() =>
        Enumerable.Range(0, maxProfiles).FirstOrDefault(profileID => !DoesProfileIDExist(profileID), -1);

    /// <summary>Creates a profile from the current options and activates it. Returns its ID, or -1 when there is no room.</summary>
    public static int CreateProfile(string label = "")
    {
        int profileID = FindFirstEmptyProfileID();
        if (profileID < 0)
        {
            TLWDebug.LogWarning(
                UsesProfiles
                    ? $"Cannot create a profile - all {maxProfiles} are in use."
                    : "Cannot create a profile - profiles are not enabled."
            );
            return -1;
        }

        OptionsData profile = new(optionsData ?? GenerateDefaultOptionsData(profileID), profileID) { saveFileNames = "" };
        if (!string.IsNullOrEmpty(label))
            profile.label = label;
        Activate(profile);
        RefreshSlotsAndMenus();
        return profileID;
    }

    public bool SwitchProfile(int index, bool includeActive)
    {
        if (!UsesProfiles)
            return false;

        int profileID = ProfileIndexToID(index, includeActive);
        if (DoesProfileIDExist(profileID))
            return SwitchProfileID(profileID);

        TLWDebug.Log($"Profile switch failed - {index} doesn't exist");
        return false;
    }

    public static bool SwitchProfileID(int profileID)
    {
        if (!DoesProfileIDExist(profileID))
        {
            TLWDebug.LogWarning($"Cannot switch to profile ID {profileID}, as it has not been created.");
            return false;
        }

        SetActiveProfileID(profileID);
        LoadPrefs();
        TLWDebug.Log($"Switched to profile {profileID}: '{optionsData?.label}'");
        RefreshSlotsAndMenus();
        // Mixer groups do not listen to the volume events, and would keep the other profile's levels until the next scene.
        if (App.IsPlaying)
            KickStarter.Optional.options?.OnInitialiseScene();
        EventManager.Call_OnSwitchProfile(profileID);
        return true;
    }

    public void RenameProfile(string newProfileLabel, int profileIndex = ActiveProfileIndex, bool includeActive = true)
    {
        if (UsesProfiles && ProfileAt(profileIndex, includeActive) is >= 0 and int profileID)
            RenameProfileID(newProfileLabel, profileID);
    }

    public static void RenameProfileID(string newProfileLabel, int profileID)
    {
        if (!UsesProfiles || string.IsNullOrEmpty(newProfileLabel))
            return;

        if (profileID == GetActiveProfileID())
        {
            optionsData?.label = newProfileLabel;
            SavePrefs();
        }
        else if (ReadProfile(profileID) is { } profile)
        {
            profile.label = newProfileLabel;
            SavePrefsToID(profileID, profile, showLog: true);
        }
        else
        {
            TLWDebug.LogWarning($"Cannot rename profile {profileID} as it does not exist!");
            return;
        }
        KickStarter.Optional.playerMenus?.RecalculateAll();
    }

    /// <summary>Index -1 is the active profile.</summary>
    public string GetProfileName(int index = -1, bool includeActive = true) =>
        index == -1 || !UsesProfiles ? ActiveProfileName() : GetProfileIDName(ProfileIndexToID(index, includeActive));

    public static string GetProfileIDName(int profileID) =>
        UsesProfiles ? TaleGame.ConvertTokens(ReadProfile(profileID)?.label ?? "") : ActiveProfileName();

    public static int GetNumProfiles() => UsesProfiles ? Math.Max(ExistingProfileIDs.Count(), 1) : 1;

    public bool DoesProfileExist(int index, bool includeActive = true) =>
        index >= 0 && DoesProfileIDExist(ProfileIndexToID(index, includeActive));

    public static bool DoesProfileExist(string label) =>
        !string.IsNullOrEmpty(label) && UsesProfiles && ExistingProfileIDs.Any(profileID => GetProfileIDName(profileID) == label);

    /// <summary>Deletes a profile's options; <see cref="SaveSystem.DeleteProfileID"/> also deletes its saves.</summary>
    public static void DeleteProfilePrefs(int profileID)
    {
        bool wasActive = profileID == GetActiveProfileID();
        OptionsFileHandler.DeleteOptions(profileID);
        if (!wasActive)
            return;

        int nextID = ExistingProfileIDs.FirstOrDefault(0);
        if (!DoesProfileIDExist(nextID))
            SavePrefsToID(nextID, GenerateDefaultOptionsData(nextID));
        SwitchProfileID(nextID);
    }

    public static void DeleteDefaultProfile() => DeleteProfilePrefs(0);

    /// <summary>A copy of an option-linked variable with the value that it has in that profile.</summary>
    public static GVar? GetProfileVariable(int profileID, int variableID)
    {
        string text = OptionsFileHandler.LoadOptions(profileID, showLog: false);
        if (string.IsNullOrEmpty(text))
            return null;

        string values = DecodeOrRebuild(text, profileID).linkedVariables;
        return SaveSystem
            .UnloadVariablesData(values, updateExistingVars: false, KickStarter.runtimeVariables.globalVars, fromOptions: true)
            .WithID(variableID);
    }

    public static void DrawStatus()
    {
        if (UsesProfiles)
            Gui.Label($"Current profile ID: {GetActiveProfileID()}");
    }

    /// <summary>The profile to rename or delete. A stray negative index must not be taken for profile 0.</summary>
    internal int ProfileAt(int index, bool includeActive) =>
        index switch
        {
            ActiveProfileIndex => GetActiveProfileID(),
            < 0 => -1,
            _ => ProfileIndexToID(index, includeActive),
        };

    private static OptionsData? ReadProfile(int profileID) =>
        DoesProfileIDExist(profileID) ? LoadPrefsFromID(profileID, showLog: false, doSave: false) : null;

    private static string ActiveProfileName()
    {
        if (optionsData == null)
            LoadPrefs();
        return TaleGame.ConvertTokens(optionsData?.label ?? "");
    }

    private static void RefreshSlotsAndMenus()
    {
        if (!App.IsPlaying)
            return;

        KickStarter.Optional.saveSystem?.GatherSaveFiles();
        KickStarter.Optional.playerMenus?.RecalculateAll();
    }
}
