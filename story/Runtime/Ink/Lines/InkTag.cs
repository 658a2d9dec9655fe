namespace Corvel;

/// <summary>A tag of a story line, without its "#": a name, a space and arguments separated by commas.</summary>
public abstract class InkTag : InkToken
{
    /// <summary>Whether a line of the story's source has a tag.</summary>
    public static bool IsMatch(string? line) => line is not null && line.Contains('#');

    public static new InkTag Parse(string fullText, InkPath? inkPath, InkProcessingInfo? lineInfo = null)
    {
        if (string.IsNullOrWhiteSpace(fullText))
            throw new InkParseException("Empty token text");

        string[] parts = fullText.Split(' ', 2, StringSplitOptions.TrimEntries);
        string name = parts[0].ToLowerInvariant();
        InkTag tag = name == "id" ? new LineIdTag() : throw new InkParseException($"Unrecognized tag \"{name}\"");
        tag.fullText = fullText;
        tag.inkPath = inkPath;
        tag.tokenName = name;
        tag.parameters = parts is [_, { Length: > 0 } arguments] ? arguments.Split(',', StringSplitOptions.TrimEntries) : [];
        tag.ProcessingInfo = lineInfo;
        return tag;
    }
}
