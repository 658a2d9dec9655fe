namespace TLW;

/// <summary>
/// The running game's global variables, custom text tokens and speech log. The variables are copies, so play never changes their
/// definitions.
/// </summary>
public partial class RuntimeVariables : Component
{
    public List<GVar> globalVars = [];

    private readonly List<SpeechLog> _speechLines = [];

    /// <summary>Resets all globals to their definitions.</summary>
    public void TransferFromManager()
    {
        if (KickStarter.Optional.variablesManager is not { } manager)
            return;

        globalVars.Clear();
        foreach (GVar definition in manager.vars)
        {
            GVar variable = new(definition);
            variable.CreateRuntimeTranslations();
            globalVars.Add(variable);
        }
    }

    /// <summary>Synchronises the globals with their links, once the player's options are loaded.</summary>
    public void OnInitPersistentEngine()
    {
        AssignOptionsLinkedVariables();
        LinkAllValues();
    }

    /// <summary>Reads the options-linked variables from the active profile.</summary>
    public void AssignOptionsLinkedVariables()
    {
        if (KickStarter.Optional.variablesManager is null)
            return;
        if (Options.optionsData is not { linkedVariables: { Length: > 0 } values } options)
            return;
        SaveSystem.AssignVariables(values, fromOptions: true);
        // A listener to the first change may have stored the options while the other variables had their old values.
        if (options.linkedVariables != values)
            Options.SavePrefs();
    }

    public void LinkAllValues()
    {
        foreach (GVar variable in globalVars)
            if (variable.link is VarLink.PlaymakerVariable or VarLink.CustomScript)
                variable.SynchroniseOnStart(VariableLocation.Global);
    }

    public void AssignFromPreset(VarPreset varPreset, bool ignoreOptionLinked = false)
    {
        foreach (GVar variable in globalVars)
        {
            if (ignoreOptionLinked && variable.link == VarLink.OptionsData)
                continue;
            foreach (PresetValue value in varPreset.presetValues)
            {
                if (value.id != variable.id)
                    continue;
                variable.AssignPreset(value);
                variable.Upload();
            }
        }
    }

    public void AssignFromPreset(int varPresetID, bool ignoreOptionLinked = false)
    {
        if (GetPreset(varPresetID) is { } preset)
            AssignFromPreset(preset, ignoreOptionLinked);
    }

    public VarPreset? GetPreset(int varPresetID) => KickStarter.Optional.variablesManager?.varPresets.WithID(varPresetID);

    /// <summary>A line that is spoken again moves to the end of the log; lines without an ID all stay.</summary>
    public void AddToSpeechLog(SpeechLog line)
    {
        int earlier = line.lineID < 0 ? -1 : _speechLines.FindIndex(logged => logged.lineID == line.lineID);
        if (earlier >= 0)
            _speechLines.RemoveAt(earlier);
        _speechLines.Add(line);
    }

    /// <summary>The lines spoken so far, oldest first.</summary>
    public SpeechLog[] GetSpeechLog() => [.. _speechLines];

    public void ClearSpeechLog() => _speechLines.Clear();

    public MainData SaveMainData(MainData mainData)
    {
        GlobalVariables.DownloadAll();
        mainData.runtimeVariablesData = SaveSystem.CreateVariablesData(globalVars, isOptionsData: false, VariableLocation.Global);
        mainData.customTokenData = GetCustomTokensAsString();
        return mainData;
    }
}
