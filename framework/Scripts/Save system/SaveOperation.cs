namespace TLW;

/// <summary>
/// One save request from the gathering of the main record to the handler's reply. The records are always gathered on the main
/// thread; with threading on, copies of them are encoded and written on the save thread while the game goes on.
/// </summary>
public sealed class SaveOperation : Component
{
    private const int NoReply = 0;
    private const int Succeeded = 1;
    private const int Failed = 2;

    private static Thread? _lastWorker;

    private SaveFile _requestedSave = null!;
    private iSaveFileHandler _fileHandler = null!;
    private iFileFormatHandler _format = null!;
    private SavedGame _game = null!;
    private bool _compresses;
    private Thread? _worker;
    private int _mainThreadID;
    private bool _hasEnded;

    // Handed from the save thread to the main thread
    private volatile string? _textToWrite;
    private volatile int _reply;

    static SaveOperation() => GameRun.RegisterReset(static () => _lastWorker = null);

    public void BeginOperation(SaveData saveData, SaveFile saveFile)
    {
        _requestedSave = new SaveFile(saveFile);
        _fileHandler = SaveSystem.SaveFileHandler;
        _format = SaveSystem.FileFormatHandler;
        _compresses = KickStarter.settingsManager.saveCompression;
        _mainThreadID = Environment.CurrentManagedThreadId;
        Attempt(() => Start(saveData));
    }

    /// <summary>Encodes the gathered records and hands the slot text to the save-file handler.</summary>
    public void SendSaveToFile()
    {
        string text = MergeData(
            Serializer.SerializeObject(_game.Main, addMethodName: true, _format),
            _format.SerializeAllRoomData(_game.Scenes)
        );
        if (_compresses)
            text = SaveSystem.CompressString(text);

        if (SaveThread.IsCurrent && !_fileHandler.SupportsSaveThreading())
            _textToWrite = text;
        else
            _fileHandler.Save(_requestedSave, text, OnFinishSaveRequest);
    }

    /// <summary>The handler's reply, which may come on any thread.</summary>
    public void OnFinishSaveRequest(bool wasSuccesful)
    {
        if (Environment.CurrentManagedThreadId == _mainThreadID)
            End(wasSuccesful);
        else
            _reply = wasSuccesful ? Succeeded : Failed;
    }

    public bool Matches(SaveFile? saveFile) => saveFile?.IsSameSlot(_requestedSave) == true;

    public static string MergeData(string mainData, string levelData) => SlotText.Merge(mainData, levelData);

    public override void OnUpdate()
    {
        if (_textToWrite is { } text)
        {
            _textToWrite = null;
            Attempt(() => _fileHandler.Save(_requestedSave, text, OnFinishSaveRequest));
        }
        if (_reply != NoReply)
            End(_reply == Succeeded);
    }

    /// <summary>"Save and quit" must not lose the save.</summary>
    public override void OnQuit()
    {
        _worker?.Join();
        OnUpdate();
    }

    private void Start(SaveData saveData)
    {
        List<SingleLevelData> scenes = KickStarter.levelStorage.allLevelData;
        if (!KickStarter.settingsManager.saveWithThreading)
        {
            GatherMainData(saveData);
            _game = new SavedGame(saveData, scenes);
            SendSaveToFile();
            return;
        }

        EventManager.Call_OnPrepareSaveThread(_requestedSave);
        KickStarter.stateHandler.PrepareSaveBeforeThreading();
        GatherMainData(saveData);
        _game = new SavedGame(saveData.Copy(), scenes.ConvertAll(scene => scene.Copy()));
        _worker = SaveThread.Start(() => Attempt(SendSaveToFile), _lastWorker);
        _lastWorker = _worker;
    }

    private static void GatherMainData(SaveData saveData)
    {
        SettingsManager settings = KickStarter.settingsManager;
        MainData mainData = saveData.mainData;
        KickStarter.playerInput.SaveMainData(mainData);
        mainData.activeAssetLists = KickStarter.actionListAssetManager.GetSaveData();
        KickStarter.levelStorage.SavePersistentData(mainData);
        KickStarter.stateHandler.SaveMainData(mainData);
        mainData.movementMethod = (int)settings.movementMethod;
        mainData.activeInputsData = ActiveInput.CreateSaveData(settings.activeInputs);
        mainData.timersData = Timer.CreateSaveData(KickStarter.variablesManager.timers);
        mainData.currentPlayerID = KickStarter.player?.ID ?? settings.GetEmptyPlayerID();
        KickStarter.runtimeInventory.SaveMainData(mainData);
        KickStarter.runtimeVariables.SaveMainData(mainData);
        KickStarter.playerMenus.SaveMainData(mainData);
        KickStarter.runtimeLanguages.SaveMainData(mainData);
        KickStarter.sceneChanger.SaveMainData(mainData);
    }

    /// <summary>An exception must end the request with its failure event; on the save thread it would end the process.</summary>
    private void Attempt(System.Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
            OnFinishSaveRequest(false);
        }
    }

    private void End(bool wasSuccesful)
    {
        if (_hasEnded)
            return;

        _hasEnded = true;
        KickStarter.saveSystem.OnCompleteSaveOperation(_requestedSave, wasSuccesful, this);
        if (!wasSuccesful)
            EventManager.Call_OnSave(FileAccessState.Fail, _requestedSave.saveID);
    }
}
