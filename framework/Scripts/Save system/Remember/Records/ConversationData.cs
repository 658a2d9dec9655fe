namespace TLW;

/// <summary>A conversation's options; each text is a list with one entry for each option.</summary>
public class ConversationData : RememberData
{
    public string _optionStates = "";
    public string _optionLocks = "";
    public string _optionChosens = "";
    public int lastOption;
    public string _optionLabels = "";
    public string _optionLineIDs = "";
}
