namespace TLW;

/// <summary>The ways to ask for a save, which the <see cref="SlotSaver"/> carries out, and the size and source of screenshots.</summary>
public partial class SaveSystem
{
    /// <summary>True for the frame that is captured as a slot's screenshot.</summary>
    public bool IsTakingSaveScreenshot => Saver.IsTakingScreenshot;

    /// <summary>True until every requested save has been written or has failed.</summary>
    public bool IsSaveUnderWay => Saver.HasPendingRequests;

    public virtual int ScreenshotWidth => ScreenshotSize(PlayableArea.Width, Screen.Width);

    public virtual int ScreenshotHeight => ScreenshotSize(PlayableArea.Height, Screen.Height);

    private static Rect PlayableArea =>
        KickStarter.mainCamera?.GetPlayableScreenArea(false) ?? new Rect(0, 0, Screen.Width, Screen.Height);

    public static void SaveAutoSave() => Instance?.SaveSaveGame(0);

    public static void SaveNewGame(bool overwriteLabel = true, string newLabel = "") =>
        Instance?.SaveNewSaveGame(overwriteLabel, newLabel);

    /// <summary>Save ID -1 makes a new slot.</summary>
    public static void SaveGame(int saveID, bool overwriteLabel = true, string newLabel = "") =>
        SaveGame(0, saveID, true, overwriteLabel, newLabel);

    public static void SaveGame(int elementSlot, int saveID, bool useSaveID, bool overwriteLabel = true, string newLabel = "")
    {
        if (!useSaveID)
            saveID = Find(Instance?.foundSaveFiles, elementSlot, saveID, false)?.saveID ?? -1;

        if (saveID == -1)
            SaveNewGame(overwriteLabel, newLabel);
        else
            Instance?.SaveSaveGame(saveID, overwriteLabel, newLabel);
    }

    public void SaveNewSaveGame(bool overwriteLabel = true, string newLabel = "") =>
        Saver.RequestNewSlot(overwriteLabel, newLabel);

    public void SaveSaveGame(int saveID, bool overwriteLabel = true, string newLabel = "") =>
        Saver.Request(saveID, overwriteLabel, newLabel);

    /// <summary>Called on the main thread when a write has ended. The operation raises the failure event itself.</summary>
    public void OnCompleteSaveOperation(SaveFile saveFile, bool wasSuccesful, SaveOperation saveOperation)
    {
        saveOperation.Destroy();
        Saver.Complete(saveFile, wasSuccesful);
    }

    /// <summary>The playable area of the last frame, scaled to the screenshot size.</summary>
    protected internal virtual Texture? GetScreenshotTexture()
    {
        if (KickStarter.mainCamera == null)
        {
            TLWDebug.LogWarning("Cannot take screenshot - no main Camera found!");
            return null;
        }

        Texture picture = Screen.Capture(PlayableArea);
        if (picture.Width != ScreenshotWidth || picture.Height != ScreenshotHeight)
        {
            Texture fullSize = picture;
            picture = fullSize.Resized(ScreenshotWidth, ScreenshotHeight);
            fullSize.Destroy();
        }
        if (Settings.linearColorTextures)
            Screenshot.MakeLinear(picture);
        return picture;
    }

    private static int ScreenshotSize(float playable, int screen) =>
        Math.Clamp((int)(playable * Settings.screenshotResolutionFactor), 1, screen);
}
