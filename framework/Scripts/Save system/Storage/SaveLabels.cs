/*
 * Pairs each default label with a translation ID and hands out both by index through
 * ITranslatable.
 */
namespace TLW;

/// <summary>The default labels of save slots: text 0 is a save's, 1 an import's and 2 the autosave's.</summary>
public class SaveLabels : ITranslatable
{
    public string defaultSaveLabel = "Save";
    public int saveLabelID = -1;
    public string defaultImportLabel = "Import";
    public int importLabelID = -1;
    public string defaultAutosaveLabel = "Autosave";
    public int autosaveLabelID = -1;

    /// <summary>
    /// An index other than 1 or 2, even -1 or 7, gives the save label.
    /// </summary>
    public string GetTranslatableString(int index) =>
        index switch
        {
            1 => defaultImportLabel,
            2 => defaultAutosaveLabel,
            _ => defaultSaveLabel,
        };

    /// <summary>
    /// The cases must match those of GetTranslatableString, or a label would be paired with
    /// another's ID.
    /// </summary>
    public int GetTranslationID(int index) =>
        index switch
        {
            1 => importLabelID,
            2 => autosaveLabelID,
            _ => saveLabelID,
        };

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;
}
