namespace TLW;

/// <summary>The label shared by all objectives in one type of state.</summary>
public class ObjectiveStateLabel : ITranslatable
{
    public string label = "";
    public int lineID = -1;

    public string GetTranslatableString(int index) => label;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Objective;
}
