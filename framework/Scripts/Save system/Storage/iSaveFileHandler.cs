namespace TLW;

/// <summary>Stores slot texts and screenshots and lists the slots. Storage errors are reported through the replies.</summary>
public interface iSaveFileHandler
{
    string GetDefaultSaveLabel(int saveID);

    void DeleteAll(int profileID);

    void Delete(SaveFile saveFile, Action<bool>? callback);

    /// <summary>Whether <see cref="Save"/> may be called on the save thread.</summary>
    bool SupportsSaveThreading();

    void Save(SaveFile saveFile, string dataToSave, Action<bool> callback);

    /// <summary>Replies with the empty text when the slot cannot be read.</summary>
    void Load(SaveFile saveFile, bool doLog, Action<SaveFile, string> callback);

    List<SaveFile> GatherSaveFiles(int profileID);

    SaveFile? GetSaveFile(int saveID, int profileID);

    List<SaveFile>? GatherImportFiles(int profileID, int boolID, string separateProductName, string separateFilePrefix);

    void SaveScreenshot(SaveFile saveFile);
}
