namespace Corvel;

/// <summary>A host without a store or console behind it: always ready, no cloud, and no reaction to notifications.</summary>
public abstract class NullGameHost : IGameHost
{
    public bool IsGamepadPrimaryInput => false;
    public bool IsCloudSavesEnabled => false;
    public abstract LastSaveStrategy LastSaveStrategy { get; }
    public bool IsInitialized => true;

    public void OnResolve() { }

    public void Init() { }

    public void ActStarted(int actNr) { }

    public void ObjectiveCompleted(string name) { }

    public void AchievementCompleted(string name) { }

    public void SavedGameLoaded() { }

    public void CloudSave() { }

    public void QuitGame() { }

    public void OnComponentEnable() { }

    public void OnComponentUpdate() { }

    public void OnComponentDestroy() { }
}
