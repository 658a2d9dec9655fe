namespace TLW;

/// <summary>One save slot, as found in storage or as requested. Save ID 0 is the autosave.</summary>
public class SaveFile
{
    private const int TimeBase = 200_000_000;
    private static readonly DateTime _epoch = new(2015, 1, 1);

    public int saveID;
    public int profileID;
    public string label;
    public Texture? screenShot;

    /// <summary>The slot's full path; empty in a save request.</summary>
    public string fileName;
    public string screenshotFilename;

    /// <summary>Smaller is more recent, and usually negative; 0 means that the slot has no time.</summary>
    public int updatedTime;

    /// <summary>The last argument is the time of writing in seconds since 2015, or 0.</summary>
    public SaveFile(
        int saveID,
        int profileID,
        string label,
        string fileName,
        Texture? screenShot,
        string screenshotFilename,
        int updatedTime = 0
    )
    {
        this.saveID = saveID;
        this.profileID = profileID;
        this.label = label;
        this.fileName = fileName;
        this.screenShot = screenShot;
        this.screenshotFilename = screenshotFilename;
        this.updatedTime = updatedTime > 0 ? TimeBase - updatedTime : 0;
    }

    public SaveFile(SaveFile other)
        : this(other.saveID, other.profileID, other.label, other.fileName, other.screenShot, other.screenshotFilename) =>
        updatedTime = other.updatedTime;

    public bool IsAutoSave => saveID == 0;

    /// <summary>Takes a label that may be escaped for a save text.</summary>
    public void SetLabel(string label) => this.label = TaleGame.PrepareStringForLoading(label);

    /// <summary>The label, escaped for a save text.</summary>
    public string GetSafeLabel() => TaleGame.PrepareStringForSaving(label);

    public DateTime GetUpdatedTime() => _epoch.AddSeconds((double)TimeBase - updatedTime);

    internal static int SecondsSinceEpoch(DateTime time) => (int)(time - _epoch).TotalSeconds;

    internal bool IsSameSlot(SaveFile? other) => other != null && other.saveID == saveID && other.profileID == profileID;

    internal SaveFile WithLabel(string newLabel)
    {
        SaveFile copy = new(this);
        copy.SetLabel(newLabel);
        return copy;
    }
}
