namespace Corvel;

/// <summary>The store or console that the game runs on: it answers a few questions and is told what happens.</summary>
public interface IGameHost
{
    bool IsGamepadPrimaryInput { get; }
    bool IsCloudSavesEnabled { get; }
    LastSaveStrategy LastSaveStrategy { get; }
    bool IsInitialized { get; }

    /// <summary>Called once, right after the host was chosen.</summary>
    void OnResolve();

    /// <summary>Called once, when the first scene is initialised.</summary>
    void Init();
    void ActStarted(int actNr);
    void ObjectiveCompleted(string name);
    void AchievementCompleted(string name);
    void SavedGameLoaded();
    void CloudSave();
    void QuitGame();
    void OnComponentEnable();
    void OnComponentUpdate();
    void OnComponentDestroy();
}

/// <summary>How the most recent save is found.</summary>
public enum LastSaveStrategy
{
    FileSystemModifiedDate,
    OptionsLastSave,
    SaveSystemUpdatedTime,
}
