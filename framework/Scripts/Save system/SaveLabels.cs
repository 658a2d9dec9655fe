namespace TLW;

/// <summary>The words that save slots are shown with.</summary>
public class SaveLabels
{
    public string defaultSaveLabel = "Save";
    public int saveLabelID = -1;
    public string defaultImportLabel = "Import";
    public int importLabelID = -1;
    public string defaultAutosaveLabel = "Autosave";
    public int autosaveLabelID = -1;
}
