namespace TLW;

/// <summary>The record of a spoken line, as the speech log keeps it.</summary>
public record struct SpeechLog(string fullText, string speakerName, int lineID, string textWithRichTextTags)
{
    public void Clear()
    {
        fullText = "";
        speakerName = "";
        lineID = -1;
    }
}
