namespace TLW;

/// <summary>A set of pop-up labels that several variables share.</summary>
public class PopUpLabelData : ITranslatable
{
    public int id;
    public string[] labels = [];
    public int lineID = -1;
    public bool canTranslate = true;

    public PopUpLabelData() { }

    /// <summary>A new set for a list whose sets have the given IDs. ID 0 is left out: it means a variable's own labels.</summary>
    public PopUpLabelData(int[] idArray, string[] existingLabels, int existingLineID)
    {
        id = NewID.For(idArray, lowest: 1);
        labels = [.. existingLabels];
        lineID = existingLineID;
    }

    public int ID => id;
    public string[] Labels => labels;
    public int LineID => lineID;
    public int Length => labels.Length;

    public string GetValue(int index) => labels.ElementAtOrDefault(index) ?? "";

    public string GetPopUpsString() => string.Join(']', labels);

    public bool CanTranslate() => canTranslate && GetPopUpsString().Length > 0;

    public string GetTranslatableString(int index) => GetPopUpsString();

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Variable;
}
