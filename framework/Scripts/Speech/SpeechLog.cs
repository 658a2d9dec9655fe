namespace TLW;

/// <summary>A line that has been spoken.</summary>
public record struct SpeechLog(string fullText, string speakerName, int lineID, string textWithRichTextTags);
