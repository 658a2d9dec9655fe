/*
 * Reports the stages of saving, loading and importing, as well as profile switches and restarts.
 * For the file operations, the caller passes a FileAccessState and a switch turns it into the
 * event for that stage; a state without a case raises nothing. What listeners receive depends on
 * the stage: sometimes the save's ID, sometimes its SaveFile. No progress is remembered here, so
 * the caller is responsible for raising the stages in order.
 */
namespace TLW;

/// <summary>Saving, loading and importing games (before, after and on failure), profiles, and restarting.</summary>
public partial class EventManager
{
    public delegate void Delegate_SaveID(int saveID);
    public delegate void Delegate_SaveFile(SaveFile? saveFile);
    public delegate void Delegate_OnSwitchProfile(int profileID);

    public static Delegate_SaveID? OnBeforeSaving;
    public static Delegate_SaveFile? OnFinishSaving;
    public static Delegate_SaveID? OnFailSaving;
    public static Delegate_SaveFile? OnPrepareSaveThread;

    public static Delegate_SaveFile? OnBeforeLoading;
    public static Delegate_SaveID? OnFinishLoading;
    public static Delegate_SaveID? OnFailLoading;

    public static Delegate_Generic? OnBeforeImporting;
    public static Delegate_Generic? OnFinishImporting;
    public static Delegate_Generic? OnFailImporting;

    public static Delegate_OnSwitchProfile? OnSwitchProfile;
    public static Delegate_Generic? OnRestartGame;

    /// <summary>
    /// The ID goes out before saving and on failure, the file after success.
    /// Call_OnSave(FileAccessState.After, 3) without a file therefore gives listeners null, and the
    /// 3 is not passed on.
    /// </summary>
    public static void Call_OnSave(FileAccessState fileAccessState, int saveID, SaveFile? saveFile = null)
    {
        switch (fileAccessState)
        {
            case FileAccessState.Before:
                OnBeforeSaving?.Invoke(saveID);
                break;
            case FileAccessState.After:
                OnFinishSaving?.Invoke(saveFile);
                break;
            case FileAccessState.Fail:
                OnFailSaving?.Invoke(saveID);
                break;
        }
    }

    /// <summary>Raised on the main thread just before a worker thread writes the save.</summary>
    public static void Call_OnPrepareSaveThread(SaveFile? saveFile) => OnPrepareSaveThread?.Invoke(saveFile);

    /// <summary>
    /// The reverse of saving: the file goes out before loading, the ID afterwards and on failure.
    /// Callers should pass the file for the Before stage, or listeners get null.
    /// </summary>
    public static void Call_OnLoad(FileAccessState fileAccessState, int saveID, SaveFile? saveFile = null)
    {
        switch (fileAccessState)
        {
            case FileAccessState.Before:
                OnBeforeLoading?.Invoke(saveFile);
                break;
            case FileAccessState.After:
                OnFinishLoading?.Invoke(saveID);
                break;
            case FileAccessState.Fail:
                OnFailLoading?.Invoke(saveID);
                break;
        }
    }

    /// <summary>
    /// Imports have no ID or file to pass on, so listeners learn the stage and nothing more.
    /// </summary>
    public static void Call_OnImport(FileAccessState fileAccessState)
    {
        switch (fileAccessState)
        {
            case FileAccessState.Before:
                OnBeforeImporting?.Invoke();
                break;
            case FileAccessState.After:
                OnFinishImporting?.Invoke();
                break;
            case FileAccessState.Fail:
                OnFailImporting?.Invoke();
                break;
        }
    }

    public static void Call_OnSwitchProfile(int profileID) => OnSwitchProfile?.Invoke(profileID);

    public static void Call_OnRestartGame() => OnRestartGame?.Invoke();
}
