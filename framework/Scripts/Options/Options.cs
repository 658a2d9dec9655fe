namespace TLW;

/// <summary>The player's options, kept from run to run.</summary>
public class Options : Component
{
    static Options() => GameRun.RegisterReset(static () => optionsData = null);

    public static OptionsData? optionsData { get; private set; }

    /// <summary>The number of the language that the player reads; 0 is the one the game was written in.</summary>
    public static int GetLanguage() => 0;

    public void OnInitPersistentEngine() =>
        optionsData = Serializer.DeserializeObject<OptionsData>(Preferences.GetText(Key), SaveSystem.OptionsFileFormatHandler)
            ?? new OptionsData();

    public void OnInitialiseScene() { }

    /// <summary>Stores the options, and with them the values of the global variables that are linked to them.</summary>
    public static void SavePrefs(bool updateVariables = true)
    {
        if (optionsData is null)
            return;
        if (updateVariables && KickStarter.Optional.runtimeVariables is not null)
        {
            GlobalVariables.DownloadAll();
            optionsData.linkedVariables = SaveSystem.CreateVariablesData(
                KickStarter.runtimeVariables.globalVars,
                isOptionsData: true,
                VariableLocation.Global
            );
        }
        Preferences.Set(Key, Serializer.SerializeObject(optionsData, addMethodName: true, SaveSystem.OptionsFileFormatHandler));
    }

    private static string Key => $"TLW_{KickStarter.settingsManager.SavePrefix.Replace(' ', '_')}_0";
}
