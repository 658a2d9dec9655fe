using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>
/// Owns the saved-game state of the running game, and every save, load, import, rename and delete of a slot. A save goes through
/// the <see cref="SlotSaver"/> and a <see cref="SaveOperation"/>, a load through the <see cref="SlotLoader"/> and the next
/// <see cref="TLW.SceneStart"/>.
/// Every request ends in exactly one event: finished or failed. The static members do nothing before the framework has started.
/// </summary>
public partial class SaveSystem : Component
{
    public const string pipe = "|";
    public const string colon = ":";
    public const string mainDataDivider = "||";
    public const string mainDataDivider_Replacement = "*DOUBLEPIPE*";

    private static readonly iSaveFileHandler _defaultFileHandler = new SaveFileHandler_SystemFile();
    private static readonly iFileFormatHandler _defaultFormat = new FileFormatHandler_Binary();

    private static iSaveFileHandler? _saveFileHandlerOverride;
    private static iFileFormatHandler? _fileFormatHandlerOverride;
    private static iFileFormatHandler? _optionsFileFormatHandlerOverride;

    static SaveSystem() => GameRun.RegisterReset(ClearOverrides);

    public SaveSystem()
    {
        Saver = new SlotSaver(this);
        Loader = new SlotLoader(this);
        SceneStart = new SceneStart(this);
    }

    /// <summary>Where slots are stored; files, unless another handler is set.</summary>
    [AllowNull]
    public static iSaveFileHandler SaveFileHandler
    {
        get => _saveFileHandlerOverride ?? _defaultFileHandler;
        set => _saveFileHandlerOverride = value;
    }

    /// <summary>How records are encoded; binary, unless another handler is set.</summary>
    [AllowNull]
    public static iFileFormatHandler FileFormatHandler
    {
        get => _fileFormatHandlerOverride ?? _defaultFormat;
        set => _fileFormatHandlerOverride = value;
    }

    /// <summary>How the options are encoded; as saves are, unless another handler is set.</summary>
    [AllowNull]
    public static iFileFormatHandler OptionsFileFormatHandler
    {
        get => _optionsFileFormatHandlerOverride ?? FileFormatHandler;
        set => _optionsFileFormatHandlerOverride = value;
    }

    public static string PersistentDataPath => Storage.Folder;

    public static string SaveLabel => TranslatedLabel(0);

    public static string ImportLabel => TranslatedLabel(1);

    public static string AutosaveLabel => TranslatedLabel(2);

    /// <summary>What the next scene start must restore.</summary>
    public LoadingGame loadingGame { get; internal set; }

    /// <summary>True while a scene start is running, with or without a load.</summary>
    public bool IsInitialisingAfterLoad => SceneStart.IsRunning;

    public int CurrentPlayerID
    {
        get => Data.mainData.currentPlayerID;
        set => Data.mainData.currentPlayerID = value;
    }

    /// <summary>Between saves, this also holds the live records of the characters that are not being played.</summary>
    internal SaveData Data { get; set; } = new();

    internal bool IsRestoringSavedGame =>
        SceneStart is { IsRunning: true, Cause: LoadingGame.InSameScene or LoadingGame.InNewScene };

    /// <summary>From the request to the end of the restore; <see cref="loadingGame"/> is reset before anything is restored.</summary>
    internal bool IsLoadUnderWay => loadingGame != LoadingGame.No || SceneStart.IsFinishingLoad;

    internal SlotSaver Saver { get; }
    internal SlotLoader Loader { get; }
    internal SceneStart SceneStart { get; }
    internal ScreenshotCache Screenshots { get; } = new();

    private static SaveSystem? Instance => KickStarter.Optional.saveSystem;

    private static SettingsManager Settings => KickStarter.settingsManager;

    public override void OnEnable() => EventManager.OnAddSubScene += OnAddSubScene;

    public override void OnDisable() => EventManager.OnAddSubScene -= OnAddSubScene;

    public void SetInitialPlayerID() => CurrentPlayerID = Settings.GetDefaultPlayerID();

    public void ClearAllData() => Data = new SaveData();

    /// <summary>Starts the scene that has just opened (save ID -1), or the open one into which a slot was loaded.</summary>
    public void InitAfterLoad(int saveID)
    {
        if (!Settings.IsInLoadingScene())
            StartRoutine(SceneStart.Run(saveID));
    }

    public static string GetSaveExtension() => FileFormatHandler.GetSaveExtension();

    /// <summary>What follows the save prefix in a slot's name. Profile -1 is the active one.</summary>
    public static string GenerateSaveSuffix(int saveID, int profileID = -1)
    {
        string suffix = "_" + SaveText.Of(saveID);
        if (!SaveThread.Settings.useProfiles)
            return suffix;
        return $"{suffix}_{SaveText.Of(profileID == -1 ? Options.GetActiveProfileID() : profileID)}";
    }

    public static string CompressString(string text) => SlotText.Compress(text);

    /// <exception cref="InvalidDataException">The text is not a valid compressed slot.</exception>
    public static string DecompressString(string compressedText) => SlotText.Decompress(compressedText);

    public static int GetDivider(string saveFileContents) => saveFileContents.IndexOf(mainDataDivider, StringComparison.Ordinal);

    /// <summary>The main record of an uncompressed slot text; null when it has none that can be read.</summary>
    public static SaveData? ExtractMainData(string? saveFileContents) =>
        saveFileContents == null || GetDivider(saveFileContents) < 0
            ? null
            : Serializer.DeserializeObject<SaveData>(SlotText.MainPart(saveFileContents));

    /// <exception cref="InvalidDataException">The scene list is damaged.</exception>
    public static List<SingleLevelData>? ExtractSceneData(string saveFileContents)
    {
        string text = SlotText.ScenePart(saveFileContents);
        return Serializer.ReaderFor(text, FileFormatHandler).DeserializeAllRoomData(text);
    }

    /// <summary>Of the global variables, those linked to the options go into the options and the others into saved games.</summary>
    public static string CreateVariablesData(List<GVar> vars, bool isOptionsData, VariableLocation location) =>
        VariablesText.Write(vars, isOptionsData, location);

    /// <summary>Applies a variables text to the given variables, or to copies of them.</summary>
    [return: NotNullIfNotNull(nameof(existingVars))]
    public static List<GVar>? UnloadVariablesData(
        string? data,
        bool updateExistingVars,
        List<GVar>? existingVars,
        bool fromOptions = false
    )
    {
        if (existingVars == null)
            return null;

        List<GVar> variables = updateExistingVars ? existingVars : existingVars.ConvertAll(CopyVariable);
        if (!string.IsNullOrEmpty(data))
            VariablesText.Apply(data, variables, areGlobal: existingVars == GlobalVariables.GetAllVars(), fromOptions);
        return variables;
    }

    /// <summary>Applies a variables text to the running game's global variables.</summary>
    public static void AssignVariables(string? runtimeVariablesData, bool fromOptions = false)
    {
        if (runtimeVariablesData is null || KickStarter.Optional.runtimeVariables is not { } variables)
            return;

        variables.ClearSpeechLog();
        UnloadVariablesData(runtimeVariablesData, updateExistingVars: true, variables.globalVars, fromOptions);
        GlobalVariables.UploadAll();
    }

    /// <summary>Sets an object variable once the asset with that address has loaded.</summary>
    public void UnloadVariableDataFromAddressables(GVar variableToUpdate, string savedData)
    {
        if (variableToUpdate.type == VariableType.GameObject)
            StartRoutine(
                AssetLoader.LoadByAddress<GameObject>(savedData, template => variableToUpdate.GameObjectValue = template)
            );
        else if (variableToUpdate.type == VariableType.FerrowObject)
            StartRoutine(AssetLoader.LoadByAddress<FerrowObject>(savedData, asset => variableToUpdate.FerrowObjectValue = asset));
    }

    /// <summary>Logs an exception and goes on: a listener that throws must not leave a request without its final event.</summary>
    internal void Guard(System.Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }

    private static GVar CopyVariable(GVar original)
    {
        GVar copy = new(original);
        copy.CreateRuntimeTranslations();
        return copy;
    }

    private static string TranslatedLabel(int index)
    {
        if (KickStarter.Optional.runtimeLanguages is not { } languages)
            return new SaveLabels().GetTranslatableString(index);

        SaveLabels labels = Settings.saveLabels;
        return languages.GetTranslation(
            labels.GetTranslatableString(index),
            labels.GetTranslationID(index),
            Options.GetLanguage(),
            labels.GetTranslationType(index)
        );
    }

    private static void ClearOverrides()
    {
        _saveFileHandlerOverride = null;
        _fileFormatHandlerOverride = null;
        _optionsFileFormatHandlerOverride = null;
        AcceptsVariables = null;
    }
}
