namespace TLW;

/// <summary>The ways to ask for a load, an import or a player switch, which the <see cref="SlotLoader"/> carries out.</summary>
public partial class SaveSystem
{
    /// <summary>What the next load restores; everything, unless it was set for that load.</summary>
    public SelectiveLoad activeSelectiveLoad { get; private set; } = new();

    /// <summary>
    /// Lets the game refuse a slot by the text of its global variables. It is asked before anything in the running game changes.
    /// </summary>
    public static Predicate<string>? AcceptsVariables { get; set; }

    public void SetSelectiveLoadOptions(SelectiveLoad selectiveLoad) => activeSelectiveLoad = selectiveLoad;

    public static void LoadAutoSave()
    {
        if (DoesSaveExist(0))
            LoadGame(0);
        else if (Instance != null)
            TLWDebug.LogWarning("Could not load autosave - file does not exist.");
    }

    /// <summary>Loads the slot that was saved last. False when there is none.</summary>
    public static bool ContinueGame() => Options.optionsData is { lastSaveID: >= 0 } options && LoadGame(options.lastSaveID);

    public static void LoadGame(SaveFile? saveFile) => Instance?.LoadSaveGame(saveFile);

    public static bool LoadGame(int saveID) => LoadGame(0, saveID, true);

    /// <summary>False when there is no such slot. Otherwise the load events report the outcome.</summary>
    public static bool LoadGame(int elementSlot, int saveID, bool useSaveID)
    {
        if (Instance is not { } system)
            return false;

        SaveFile? file = Find(system.foundSaveFiles, elementSlot, saveID, useSaveID);
        if (file == null && !useSaveID)
        {
            TLWDebug.LogWarning(
                $"Can't select save slot {elementSlot} because only {system.foundSaveFiles.Count} have been found!"
            );
            file = system.GetSaveFile(saveID);
        }
        else if (file == null && saveID < 0)
        {
            // Negative IDs are never listed, but a handler may know them.
            file = SaveFileHandler.GetSaveFile(saveID, Options.GetActiveProfileID());
        }

        if (file == null)
            TLWDebug.LogWarning($"Could not load game: file with ID {saveID} does not exist.");
        system.LoadSaveGame(file);
        return file != null;
    }

    public void LoadSaveGame(SaveFile? saveFile)
    {
        if (saveFile != null)
            Loader.RequestLoad(saveFile);
    }

    /// <summary>The save-file handler's reply. One for a slot that is not awaited is ignored.</summary>
    public void ReceiveDataToLoad(SaveFile saveFile, string fileData) => Loader.ReceiveLoad(saveFile, fileData);

    public static void ImportGame(int elementSlot, int saveID, bool useSaveID)
    {
        if (!useSaveID)
            saveID = Find(Instance?.foundImportFiles, elementSlot, saveID, false)?.saveID ?? saveID;
        if (saveID >= 0)
            Instance?.ImportSaveGame(saveID);
    }

    /// <summary>Takes over the global variables of a slot in the import list; the game itself is not loaded.</summary>
    public void ImportSaveGame(int saveID)
    {
        if (GetImportFile(saveID) is { } file)
            Loader.RequestImport(file);
    }

    public void ReceiveDataToImport(SaveFile saveFile, string fileData) => Loader.ReceiveImport(saveFile, fileData);

    /// <summary>Whether the stored slot has the boolean variable <paramref name="boolID"/> set.</summary>
    public bool DoImportCheck(string fileData, int boolID) =>
        ReadVariablesText(fileData)?.Split(pipe).Contains($"{SaveText.Of(boolID)}{colon}1") == true;

    /// <summary>Reads a slot's global variables into copies, without loading it. The callback gets null for an unreadable slot.</summary>
    public static void ExtractSaveFileVariables(SaveFile? saveFile, Action<List<GVar>?> callback)
    {
        if (saveFile == null || Instance == null)
            return;

        SaveFileHandler.Load(saveFile, false, (file, fileData) =>
        {
            if (ReadVariablesText(fileData) is { } text)
            {
                callback(UnloadVariablesData(text, updateExistingVars: false, KickStarter.runtimeVariables.globalVars));
                return;
            }
            callback(null);
            TLWDebug.LogWarning($"Cannot extract variable data from save file ID = {file.saveID}");
        });
    }

    /// <summary>Opens the scene that another playable character is in, and passes control to that character there.</summary>
    public void SwitchToPlayerInDifferentScene(int playerID, int sceneIndex, bool doOverlay) =>
        Loader.SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneIndex, true, false, doOverlay));

    public void SwitchToPlayerInDifferentScene(int playerID, string sceneName, bool doOverlay) =>
        Loader.SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneName, true, false, doOverlay));

    /// <summary>Null for an unreadable slot, which the callers report in their own terms.</summary>
    private static string? ReadVariablesText(string fileData)
    {
        try
        {
            string text = Settings.saveCompression ? DecompressString(fileData) : fileData;
            return ExtractMainData(text)?.mainData?.runtimeVariablesData;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
