namespace TLW;

/// <summary>A text of the game that can be translated or spoken.</summary>
public class SpeechLine
{
    public int lineID = -1;
}
